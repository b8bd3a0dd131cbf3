/** Starts callbacks in a fresh turn. Unlike nested timers, messages are not slowed down. */
export class MacrotaskRunner {
  readonly #callbacks: (() => void)[] = [];
  readonly #channel = typeof MessageChannel === "undefined" ? undefined : new MessageChannel();

  constructor() {
    if (this.#channel) this.#channel.port2.onmessage = () => this.#callbacks.shift()?.();
  }

  run(callback: () => void): void {
    if (!this.#channel) {
      setTimeout(callback, 0);
      return;
    }
    this.#callbacks.push(callback);
    this.#channel.port1.postMessage(undefined);
  }
}
