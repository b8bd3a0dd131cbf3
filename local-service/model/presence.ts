const quarterHour = 900_000;

/** Who is online. People as whom nobody has signed in yet come and go by themselves, so that the place looks alive. */
export class Presence {
  readonly #sessions = new Map<string, number>();

  enter(guid: string): void {
    this.#sessions.set(guid, (this.#sessions.get(guid) ?? 0) + 1);
  }

  leave(guid: string): void {
    this.#sessions.set(guid, (this.#sessions.get(guid) ?? 1) - 1);
  }

  isOnline(guid: string): boolean {
    const sessions = this.#sessions.get(guid);
    return sessions === undefined ? isAround(guid) : sessions > 0;
  }
}

/** Half of the people, others every quarter of an hour. */
function isAround(guid: string): boolean {
  const quarter = Math.floor(Date.now() / quarterHour);
  return Math.imul(Number.parseInt(guid.slice(0, 8), 16) + quarter, 0x9e3779b1) >>> 31 === 1;
}
