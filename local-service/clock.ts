/** Server time in microseconds, never the same value twice. */
export class Clock {
  #last = 0;

  next(): number {
    this.#last = skipLocal(Math.max(Date.now() * 1000, this.#last + 1));
    return this.#last;
  }

  /** Keeps rising after a restart, also when the system clock was set back. */
  startAfter(timestamp: number): void {
    this.#last = Math.max(this.#last, timestamp);
  }
}

/** Endings 998 and 999 mark messages that a client has not sent yet. */
export function skipLocal(timestamp: number): number {
  const rest = timestamp % 1000;
  return rest < 998 ? timestamp : timestamp + 1000 - rest;
}
