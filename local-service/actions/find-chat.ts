/*
 * Looks up chats and messages for the other actions and throws a refusal with a fitting status
 * when it fails. `findChat` also checks one right of the person; `findMessage` checks none and
 * relies on how its caller came by the chat.
 */
import type { Chat } from "#service/model/chat.ts";
import type { Message } from "#service/model/message.ts";
import type { ChatRight } from "#service/model/rights.ts";
import type { World } from "#service/model/world.ts";
import { CommitRefusal } from "#service/refusal.ts";
import type { WireMessageRef } from "#shared/protocol/client-message.ts";
import { CommitStatus } from "#shared/protocol/status.ts";

/** The chat in which the person may do this. */
export function findChat(world: World, guid: string, chatId: unknown, right: ChatRight): Chat {
  if (typeof chatId !== "string") throw new CommitRefusal(CommitStatus.BAD_REQUEST, "ChatId is missing");
  const chat = world.chats.get(chatId);
  if (!chat) throw new CommitRefusal(CommitStatus.NO_SUCH_CHAT, "No such chat");
  const rights = world.rightsOf(chat, guid);
  if (rights.includes(right)) return chat;
  // Who can read the chat learns that the right is missing; anybody else is told that they are not
  // in the chat.
  const known = rights.includes("read");
  throw new CommitRefusal(known ? CommitStatus.NO_PERMISSION : CommitStatus.SENDER_NOT_IN_CHAT, `Needs ${right}`);
}

export function findMessage(chat: Chat, { Timestamp }: WireMessageRef): Message {
  const message = typeof Timestamp === "number" ? chat.find(Timestamp) : undefined;
  // A deleted message counts as missing, so it cannot be edited or deleted again.
  if (!message || message.deleted) throw new CommitRefusal(CommitStatus.MESSAGE_NOT_FOUND, "No such message");
  return message;
}
