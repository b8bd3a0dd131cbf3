import { randomFrom } from "#service/pictures/random.ts";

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
    return sessions === undefined
      ? randomFrom(`${guid} ${Math.floor(Date.now() / quarterHour)}`)() < 0.5
      : sessions > 0;
  }
}
