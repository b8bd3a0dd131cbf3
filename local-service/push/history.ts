/*
 * Answers requests for chat history. Either the request names chats, and those the person may read
 * are returned, or it names none and gets the person's chats with news since a given time. For
 * each chat a window of messages is cut out by time, offset and limit, never reaching back before
 * the point where the person cleared the chat.
 */
import type { Chat } from "#service/model/chat.ts";
import type { Message } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import { ResponseRefusal } from "#service/refusal.ts";
import { toChatHistory } from "#service/wire/wire-chat.ts";
import type { HistoryAnswer, HistoryRequest } from "#shared/protocol/history.ts";
import { ResponseStatus } from "#shared/protocol/status.ts";

const maxPage = 500;
const defaultPage = 40;

export function history(world: World, guid: string, request: HistoryRequest): HistoryAnswer {
  const named = request.ChatId ? [request.ChatId] : request.ChatIds;
  const chats = named ? readableChats(world, guid, named) : changedChats(world, guid, request);
  // Named chats come with 40 messages by default, a list of changed chats with just one each. A
  // limit of 0 is kept, and gives the chats without messages.
  const limit = Math.min(request.Limit ?? (named ? defaultPage : 1), maxPage);
  return {
    Status: ResponseStatus.SUCCESS,
    Chats: chats.map(chat => {
      const messages = limit > 0 ? page(chat, chat.clearedUntil.get(guid) ?? 0, limit, request) : [];
      return toChatHistory(world, chat, guid, messages, request);
    }),
  };
}

/** A single chat that may not be read is an error; among several it is left out. */
function readableChats(world: World, guid: string, ids: readonly string[]): Chat[] {
  const chats = ids.flatMap(id => {
    const chat = world.chats.get(id);
    return chat && world.may(chat, guid, "read") ? [chat] : [];
  });
  // Only a request for exactly one id can fail. The status then tells a chat that exists but is
  // closed to this person from one that does not exist.
  if (chats.length === 0 && ids.length === 1) {
    const known = world.chats.has(ids[0] ?? "");
    throw new ResponseRefusal(known ? ResponseStatus.ACCESS_DENIED : ResponseStatus.ENTITY_NOT_FOUND, "No such chat");
  }
  return chats;
}

/**
 * With a single id the refusal is already thrown by readableChats; the check here narrows the
 * type.
 */
export function findReadable(world: World, guid: string, chatId?: string): Chat {
  const [chat] = readableChats(world, guid, [chatId ?? ""]);
  if (!chat) throw new ResponseRefusal(ResponseStatus.ENTITY_NOT_FOUND, "No such chat");
  return chat;
}

function changedChats(world: World, guid: string, request: HistoryRequest): Chat[] {
  // A chat without messages counts as time 0, so -1 lets it through when no time is given, while a
  // given 0 leaves it out.
  const since = request.MinTimestamp ?? -1;
  return [...world.chatsOf(guid)].filter(
    chat => (chat.thread !== undefined) === (request.Threads ?? false) && (chat.last?.timestamp ?? 0) > since,
  );
}

/**
 * The window ends Offset messages after the place of MaxTimestamp and reaches back by the limit.
 * With 100 messages, that place at 60, an offset of 10 and a limit of 40, it runs from 30 up to
 * but not including 70.
 */
function page(chat: Chat, clearedUntil: number, limit: number, request: HistoryRequest): Message[] {
  const { MaxTimestamp, MinTimestamp = 0, Offset = 0 } = request;
  const { messages } = chat;
  const middle = MaxTimestamp === undefined ? messages.length : chat.indexFrom(MaxTimestamp);
  const end = Math.min(middle + Math.min(Offset, limit), messages.length);
  // The later of the two lower bounds wins, even if fewer messages than the limit remain. If it
  // lies beyond the end, the slice is empty.
  const start = Math.max(end - limit, chat.indexFrom(Math.max(MinTimestamp, clearedUntil) + 1), 0);
  return messages.slice(start, end);
}
