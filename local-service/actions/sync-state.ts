import type { World } from "#service/model/world.ts";
import { toWireAuthor } from "#service/wire/wire-person.ts";
import type { StateSyncPayload } from "#shared/protocol/state-sync.ts";

/** Tells clients that something other than a message has changed, and by whom. */
export function syncState(world: World, guids: Iterable<string>, payload: StateSyncPayload, by?: string): void {
  const author = by && world.people.get(by);
  world.deliver(guids, {
    ClientMessage: { StateSync: { Payload: JSON.stringify(payload) } },
    ServerMessageInfo: { From: author ? toWireAuthor(author) : undefined, Timestamp: world.clock.next() },
  });
}
