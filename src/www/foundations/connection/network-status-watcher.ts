/**
 * Reports the browser's online and offline events, either to a pair of handlers between `start`
 * and `stop` or once through a promise.
 */
export interface NetworkStatusHandlers {
  onOnline: () => void;
  onOffline: () => void;
}

export const isOnline = (): boolean => navigator.onLine;

export const waitUntilOnline = (): Promise<void> =>
  new Promise(resolve => {
    window.addEventListener("online", () => resolve(), { once: true });
    // If already online, the listener stays until the next event, where resolving again has no
    // effect.
    if (isOnline()) resolve();
  });

export class NetworkStatusWatcher {
  static readonly waitUntilOnline = waitUntilOnline;
  readonly #handlers: NetworkStatusHandlers;
  #stop: AbortController | undefined;

  constructor(handlers: NetworkStatusHandlers) {
    this.#handlers = handlers;
  }

  get isOnline(): boolean {
    return isOnline();
  }

  start(): void {
    if (this.#stop) return;
    this.#stop = new AbortController();
    const { signal } = this.#stop;
    window.addEventListener("online", () => this.#handlers.onOnline(), { signal });
    window.addEventListener("offline", () => this.#handlers.onOffline(), { signal });
  }

  stop(): void {
    this.#stop?.abort();
    // An aborted signal takes no new listeners, so the next `start` needs a fresh controller.
    this.#stop = undefined;
  }
}
