/*
 * Computes rows whose time differs from the chat's last message and merges them into the sorted
 * list. The first function collects them by chat id, and the second drops those that change
 * nothing and weaves in the rest.
 */
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import type { RootState } from "#www/state/types.ts";
import type { ChatListItem } from "./chat-list-item.ts";
import type { ChatListOptions } from "./chat-list-options.ts";
import { makeChatRow } from "./listed-chats.ts";
import { createListedTest } from "./listed-test.ts";

type RowsById = ReadonlyMap<string, ChatListItem>;

/** Chats that may stand elsewhere than their last message says: the open one and those with a draft. */
export function getSpecialRows(state: RootState, options: ChatListOptions): RowsById {
  const { selectedChatId, compact = false, withMarkers = false } = options;
  const isListed = createListedTest(state);
  const rows = new Map<string, ChatListItem>();
  const add = (chatId: string, getTime: (last: number) => number) => {
    const chat = getChat(state, chatId);
    // Threads get no row here, and the listing test applies to the open chat too.
    if (chat && !chat.threadData && isListed(chat)) {
      const last = state.metastore.order.times.get(chatId) ?? 0;
      rows.set(chatId, makeChatRow(state, chatId, getTime(last), { compact, withMarkers }));
    }
  };
  if (selectedChatId) {
    // An open chat without a known time goes to the very top.
    add(selectedChatId, last => last || Number.POSITIVE_INFINITY);
  }
  // Drafts come after the open chat, so a committed draft in that chat replaces its row, and with
  // it the infinite time.
  for (const [chatId, { draftDate, draftCommited }] of state.compose) {
    if (draftDate && draftCommited) {
      // Draft dates are in seconds, row times in milliseconds: a draft at 1,700 gives 1,700,000
      // and loses to a last message at 1,800,000.
      add(chatId, last => Math.max(draftDate * 1000, last));
    }
  }
  return rows;
}

/** Puts special rows in the place of the chats' own; both lists are sorted by time, the latest first. */
export function mergeSpecialRows(items: readonly ChatListItem[], special: RowsById): readonly ChatListItem[] {
  const moved = new Map(special);
  for (const item of items) {
    if (moved.size === 0) {
      return items;
    }
    // A special row with the same time would stand where the chat's own row already is, so the own
    // row stays.
    if (moved.get(item.id)?.time === item.time) {
      moved.delete(item.id);
    }
  }
  // When nothing moves, callers get the same array back instead of a copy.
  if (moved.size === 0) {
    return items;
  }
  const merged: ChatListItem[] = [];
  // Oldest first, so that the latest waiting row can be taken from the end.
  const waiting = [...moved.values()].sort((a, b) => a.time - b.time);
  for (const item of items) {
    if (moved.has(item.id)) {
      continue;
    }
    // With own rows at 90 and 50 and a special one at 70, the result is 90, 70, 50. On equal times
    // the chat's own row goes first.
    while ((waiting.at(-1)?.time ?? 0) > item.time) {
      merged.push(...waiting.splice(-1));
    }
    merged.push(item);
  }
  // What still waits is no later than the last row, and is turned round to be latest first.
  return [...merged, ...waiting.reverse()];
}
