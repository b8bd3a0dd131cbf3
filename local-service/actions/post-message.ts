/*
 * Stores new messages, edits, deletions and translations and delivers them to the members of the
 * chat. What a person sends passes the checks of `postMessage` and goes on to `addMessage`, which
 * stores it through `appendMessage`, delivers it and then calls the listeners. System messages and
 * the answers of robots enter at `addMessage` and skip those checks. Edits and deletions change
 * the stored message and go out through `renewMessage`.
 */
import type { Chat } from "#service/model/chat.ts";
import type { Message } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import { CommitRefusal } from "#service/refusal.ts";
import { toForwarded, toServerMessage } from "#service/wire/wire-message.ts";
import type { WireMessageRef, WirePlainMessage, WireSystemMessage } from "#shared/protocol/client-message.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import type { WireSuggestButton } from "#shared/protocol/wire-buttons.ts";
import type { WireTranslation } from "#shared/protocol/wire-translation.ts";
import { checkContent } from "./check-content.ts";
import { findChat, findMessage } from "./find-chat.ts";
import { checkFiles, shareFiles } from "./share-files.ts";
import { followThread, openThread } from "./threads.ts";

export interface Posted {
  message: Message;
  /** The same client sent it before. */
  repeated?: boolean;
}

/** A new message of a person, or with a `Timestamp` the new text of an old one. */
export function postMessage(world: World, from: string, plain: WirePlainMessage): Posted {
  // Must run before `findChat`, which refuses an unknown id: the first answer to a message creates
  // its thread here.
  openThread(world, from, plain.ChatId);
  const chat = findChat(world, from, plain.ChatId, "write");
  checkContent(plain);
  checkFiles(world, from, plain);
  // An edit leaves here, so the checks for repetition and blocking below concern new messages
  // only.
  if (plain.Timestamp) return { message: editMessage(world, from, chat, plain) };
  // A client that sends again with the same `PayloadId` gets the stored message back and nothing
  // is posted twice. Without an id there is no such check.
  const known = plain.PayloadId && chat.findByPayload(from, plain.PayloadId);
  if (known) return { message: known, repeated: true };
  // In a chat with oneself there is no other member, so no block is looked up.
  const partner = chat.isPrivate && chat.memberGuids.find(guid => guid !== from);
  if (partner && world.buckets.isBlocked(from, partner)) {
    throw new CommitRefusal(CommitStatus.BLACKLISTED, "The other user does not want your messages");
  }
  // Passing a message on needs the right to read it in its own chat. The source is saved because
  // it counts how often it was forwarded.
  const forwarded = plain.ForwardedMessageRefs?.map(reference => {
    const message = findMessage(findChat(world, from, reference.ChatId, "read"), reference);
    message.forwards = (message.forwards ?? 0) + 1;
    world.saveMessage(message);
    return toForwarded(world, message);
  });
  // The references have been turned into `forwarded` and are left out of the stored content.
  const { ForwardedMessageRefs: _, ...content } = plain;
  // Who writes in a thread or is named there wants to know how it goes on.
  if (chat.thread) for (const guid of [from, ...(plain.MentionedUserIds ?? [])]) followThread(world, chat, guid);
  return { message: addMessage(world, chat, from, { plain: content, ...(forwarded?.length && { forwarded }) }) };
}

export function postSystemMessage(world: World, chat: Chat, from: string, system: WireSystemMessage): Message {
  return addMessage(world, chat, from, { system: { ChatId: chat.id, ...system } });
}

type Body = Pick<Message, "plain" | "system" | "forwarded"> & { buttons?: WireSuggestButton[] };

/** Puts a message at the end of its chat and says nothing to anybody. */
export function appendMessage(world: World, chat: Chat, from: string, body: Body, timestamp: number): Message {
  // Numbers start at 1 and follow the last message: after 7 comes 8. `previous` holds the
  // timestamp of the message before, or 0 for the first, so both must be taken before `append`
  // makes the new message the last.
  const seqNo = (chat.last?.seqNo ?? 0) + 1;
  const previous = chat.last?.timestamp ?? 0;
  const message: Message = { chatId: chat.id, timestamp, seqNo, previous, from, version: 1, ...body };
  chat.append(message);
  world.saveMessage(message);
  shareFiles(world, chat, message);
  // Who writes has read the chat up to their own message. The version is carried over, because
  // `readMessages` compares it with that of the next marker.
  const version = chat.read.get(from)?.version ?? 0;
  world.saveRead(chat, from, { timestamp, seqNo, version, at: timestamp });
  return message;
}

/**
 * Listeners run last, when the message is already stored and delivered, so a message that one of
 * them posts in reply comes after it.
 */
export function addMessage(world: World, chat: Chat, from: string, body: Body): Message {
  const message = appendMessage(world, chat, from, body, world.clock.next());
  world.deliver(chat.memberGuids, toServerMessage(world, message), chat.id);
  for (const listener of world.onMessage) listener(message, chat);
  return message;
}

function editMessage(world: World, from: string, chat: Chat, plain: WirePlainMessage): Message {
  const message = findMessage(chat, plain);
  // A system message has no `plain` and cannot be edited, even by the person it is from.
  if (message.from !== from || !message.plain) throw new CommitRefusal(CommitStatus.NO_PERMISSION, "Not your message");
  const { Timestamp: _, ForwardedMessageRefs: __, PayloadId: ___, ...content } = plain;
  // The content is replaced as a whole, so a part that the edit leaves out is gone. The message
  // keeps the `PayloadId` it was first sent with, and `forwarded` lies outside `plain` and stays
  // too.
  message.plain = { ...content, PayloadId: message.plain.PayloadId };
  renewMessage(world, chat, message);
  return message;
}

export function deleteMessage(world: World, guid: string, reference: WireMessageRef): Message {
  const chat = findChat(world, guid, reference.ChatId, "read");
  const message = findMessage(chat, reference);
  // One's own message needs only the right to read the chat; that of somebody else needs
  // `delete_message`.
  if (message.from !== guid && !world.may(chat, guid, "delete_message")) {
    throw new CommitRefusal(CommitStatus.NO_PERMISSION, "Not your message");
  }
  // The message is marked and kept, so the numbers of the others do not shift.
  message.deleted = true;
  renewMessage(world, chat, message);
  return message;
}

/** Tells everybody that a message has changed. */
export function renewMessage(world: World, chat: Chat, message: Message): void {
  // Version and edit time are set before saving and delivering, so that the store and the clients
  // get the same state.
  message.version += 1;
  message.editedAt = world.clock.next();
  chat.lastEdit = message.editedAt;
  world.saveMessage(message);
  world.deliver(chat.memberGuids, toServerMessage(world, message), chat.id);
}

/** Keeps the translation and tells whoever reads the chat in that language. */
export function translateMessage(world: World, chat: Chat, message: Message, translation: WireTranslation): void {
  // There is one translation for each language: a new one replaces the old and goes to the end.
  // The version of the message does not rise.
  const others = message.translations?.filter(({ LanguageCode }) => LanguageCode !== translation.LanguageCode) ?? [];
  message.translations = [...others, translation];
  world.saveMessage(message);
  const { id: ChatId } = chat;
  const news = { ChatId, Timestamp: message.timestamp, Translation: translation };
  world.deliver(chat.memberGuids, { ClientMessage: { TranslationMessage: news } }, ChatId);
}
