import type { Chat } from "#service/model/chat.ts";
import type { Message } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import { CommitRefusal } from "#service/refusal.ts";
import type { WireMessageRef } from "#shared/protocol/client-message.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import { findChat, findMessage } from "./find-chat.ts";

interface PollPlace extends WireMessageRef {
  /** The poll itself, when the message at the place only passes it on. */
  ForwardedMessageRef?: WireMessageRef | undefined;
}

/** Who may read the message that passes a poll on may also answer the poll. */
export function findPoll(world: World, guid: string, place: PollPlace): { chat: Chat; message: Message } {
  const chat = findChat(world, guid, place.ChatId, "read");
  const message = findMessage(chat, place);
  const source = place.ForwardedMessageRef;
  if (!source) return { chat, message };
  const isPassedOn = message.forwarded?.some(
    ({ Payload, ServerMessageInfo }) =>
      Payload?.ChatId === source.ChatId && ServerMessageInfo?.Timestamp === source.Timestamp,
  );
  const origin = world.chats.get(source.ChatId ?? "");
  if (!isPassedOn || !origin) throw new CommitRefusal(CommitStatus.MESSAGE_NOT_FOUND, "No such poll");
  return { chat: origin, message: findMessage(origin, source) };
}
