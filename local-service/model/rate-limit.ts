/** Lets everybody send so many messages in a period, and tells how long the others have to wait. */
export class RateLimit {
  /** 0 for no limit. */
  count: number;
  readonly seconds = 10;
  readonly #periods = new Map<string, { ends: number; used: number }>();

  constructor(count: number) {
    this.count = count;
  }

  /** Seconds until the next message, 0 when it may go now. */
  take(guid: string): number {
    if (this.count === 0) return 0;
    const now = Date.now();
    let period = this.#periods.get(guid);
    if (!period || period.ends <= now) {
      period = { ends: now + this.seconds * 1000, used: 0 };
      this.#periods.set(guid, period);
    }
    period.used += 1;
    return period.used <= this.count ? 0 : Math.ceil((period.ends - now) / 1000);
  }
}
