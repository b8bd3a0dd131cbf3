import type { ChatListItem } from "#www/chats/list/chat-list-item.ts";

type Items = readonly Pick<ChatListItem, "id" | "time">[];

const pageSize = 50;

/** Where the threads begin that are older than the given time; -1 after the last one. */
const findPageStart = (items: Items, time: number): number => items.findIndex(item => item.time < time);

/** What is loaded next, after everything down to the given time. */
export function getNextPage(items: Items, time: number): Items {
  const start = findPageStart(items, time);
  return start < 0 ? [] : items.slice(start, start + pageSize);
}

/** News come in on top, so a page is remembered by the time of its last thread. */
export const getLoadedItems = <Item extends Items[number]>(
  items: readonly Item[],
  time: number | undefined,
): readonly Item[] => {
  const end = time === undefined ? 0 : findPageStart(items, time);
  return end < 0 ? items : items.slice(0, end);
};

/** The time down to which nothing is missing; nothing when the very first thread is. */
export function findKnownEnd(items: Items, isKnown: (id: string) => boolean): number | undefined {
  const firstMissing = items.findIndex(({ id }) => !isKnown(id));
  const count = firstMissing < 0 ? items.length : firstMissing;
  return items[count - 1]?.time;
}
