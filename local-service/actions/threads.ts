/*
 * Opens threads, which are chats of their own, and keeps track of who follows them. Followers are
 * the members of the thread's chat, so its messages are delivered to them. Each change of
 * membership is saved first and then announced to that person alone.
 */
import type { Chat } from "#service/model/chat.ts";
import { parseThreadId } from "#service/model/ids.ts";
import type { World } from "#service/model/world.ts";
import { toChatMember } from "#service/wire/wire-chat.ts";
import { syncState } from "./sync-state.ts";

/** A thread exists from its first answer on. */
export function openThread(world: World, guid: string, chatId: string | undefined): void {
  const place = parseThreadId(chatId ?? "");
  // Returns without a refusal, also for ordinary chats and open threads: `findChat` runs next in
  // `postMessage` and refuses an id that still names no chat.
  if (!chatId || !place || world.chats.has(chatId)) return;
  const parent = world.chats.get(place.chatId);
  const message = parent?.find(place.timestamp);
  if (!parent || !message || message.deleted || !world.may(parent, guid, "write_to_thread")) return;
  const thread = world.addChat({ id: chatId, version: 1, name: "", description: "", members: {} });
  // The author of the message being answered follows the thread from the start, but a robot does
  // not.
  if (world.people.get(message.from)?.robot === undefined) followThread(world, thread, message.from);
}

export function followThread(world: World, thread: Chat, guid: string): void {
  // Following twice changes nothing and sends no second notice.
  if (thread.record.members[guid] || !world.may(thread, guid, "read")) return;
  world.setMember(thread, guid, { role: "member", version: 1 });
  world.saveChat(thread);
  const chat_member = toChatMember(world, thread, guid);
  syncState(world, [guid], { type: "you_added_to_thread", data: { thread_id: thread.id, chat_member } }, guid);
}

export function leaveThread(world: World, thread: Chat, guid: string): void {
  world.setMember(thread, guid, undefined);
  world.saveChat(thread);
  const chat_member = toChatMember(world, thread, guid);
  syncState(world, [guid], { type: "you_removed_from_thread", data: { thread_id: thread.id, chat_member } }, guid);
}
