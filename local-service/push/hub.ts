/*
 * Keeps the open sessions by person and sends messages to them. Receivers are collected first, by
 * person and by what a session watches, and then served together once the store has committed. The
 * payload is encoded once for all, and the frame around it once for each service name.
 */
import type { Store } from "#service/store.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { encodePayload, encodePush } from "./frames.ts";
import type { Session } from "./session.ts";

/** All open sessions. A person may have several. */
export class Hub {
  readonly #store: Store;
  readonly #sessions = new Map<string, Set<Session>>();

  constructor(store: Store) {
    this.#store = store;
  }

  add(session: Session): void {
    const sessions = this.#sessions.get(session.guid) ?? new Set();
    this.#sessions.set(session.guid, sessions.add(session));
  }

  remove(session: Session): void {
    const sessions = this.#sessions.get(session.guid);
    sessions?.delete(session);
    // Empty sets are taken out, or the map would keep an entry for everyone who was ever
    // connected.
    if (sessions?.size === 0) this.#sessions.delete(session.guid);
  }

  *sessions(guid?: string): Iterable<Session> {
    if (guid) yield* this.#sessions.get(guid) ?? [];
    else for (const sessions of this.#sessions.values()) yield* sessions;
  }

  /**
   * An arrow function held in a field keeps its this when handed on as a plain callback. The set
   * makes sure that a session found both by its person and by watching gets the message once.
   */
  readonly deliver = (guids: Iterable<string>, message: ServerMessage, watched?: string): void => {
    const receivers = new Set<Session>();
    for (const guid of guids) for (const session of this.#sessions.get(guid) ?? []) receivers.add(session);
    if (watched) for (const session of this.sessions()) if (session.watches(watched)) receivers.add(session);
    this.sendTo(receivers, message);
  };

  /** Nobody sees a message that a crash could still take back. */
  sendTo(receivers: ReadonlySet<Session>, message: ServerMessage): void {
    if (receivers.size === 0) return;
    // Encoded before the wait for the commit, so later changes to the message object do not reach
    // the receivers.
    const payload = encodePayload(message);
    this.#store.afterCommit(() => {
      // Sessions that share a service name get the very same buffer, so sending must not alter it.
      const frames = new Map<string, Buffer>();
      for (const session of receivers) {
        for (const service of session.services) {
          const frame = frames.get(service) ?? encodePush(service, payload);
          frames.set(service, frame);
          session.send(frame);
        }
      }
    });
  }
}
