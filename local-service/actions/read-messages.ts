/*
 * Moves a person's read position in a chat, saves it and announces it. A later timestamp moves it
 * forward; a marker with a higher version may move it anywhere, also back.
 */
import type { ReadPosition } from "#service/model/chat.ts";
import type { World } from "#service/model/world.ts";
import { CommitRefusal } from "#service/refusal.ts";
import { toWireAuthor } from "#service/wire/wire-person.ts";
import type { WireSeenMarker } from "#shared/protocol/client-message.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import { findChat } from "./find-chat.ts";

export function readMessages(world: World, guid: string, marker: WireSeenMarker): void {
  const chat = findChat(world, guid, marker.ChatId, "read");
  // The latest of all the timestamps given counts, and 0 if there are none.
  const timestamp = Math.max(marker.Timestamp ?? 0, ...(marker.Messages ?? []));
  if (!Number.isFinite(timestamp)) throw new CommitRefusal(CommitStatus.BAD_REQUEST, "Timestamp is missing");
  const old = chat.read.get(guid) ?? { timestamp: 0, seqNo: 0, version: 0, at: 0 };
  // With version 2 stored, a marker with version 3 may go back, while one with 2 or none can only
  // go forward.
  const goesBack = (marker.Version ?? 0) > old.version;
  if (timestamp <= old.timestamp && !goesBack) return;
  // Steps one back from where later messages begin, so that the position rests on a stored
  // message. If there is none, it becomes 0.
  const last = chat.messages[chat.indexFrom(timestamp + 1) - 1];
  const at = world.clock.next();
  const position: ReadPosition = {
    timestamp: last?.timestamp ?? 0,
    seqNo: last?.seqNo ?? 0,
    version: goesBack ? (marker.Version ?? 0) : old.version,
    at,
  };
  world.saveRead(chat, guid, position);
  const person = world.people.get(guid);
  // Readers of a channel do not see each other.
  world.deliver(chat.isChannel ? [guid] : chat.memberGuids, {
    ClientMessage: {
      SeenMarker: {
        ChatId: chat.id,
        Timestamp: position.timestamp,
        SeqNo: position.seqNo,
        Version: position.version,
        Messages: marker.Messages,
      },
    },
    ServerMessageInfo: { From: person && toWireAuthor(person), Timestamp: at },
  });
}
