/**
 * Starts its timer on construction; cancel() stops it before it fires.
 */
export class OneShotTimer {
  readonly #handle: ReturnType<typeof setTimeout>;

  constructor(callback: () => void, delay: number) {
    this.#handle = setTimeout(callback, delay);
  }

  cancel(): void {
    clearTimeout(this.#handle);
  }
}
