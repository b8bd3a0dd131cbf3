import { CountersFilter } from "#shared/protocol/wire-enums.ts";
import type { UserReaction, UserRead } from "#www/chats/model/message-record.ts";

export interface UserReactionsPage {
  readonly userReactions: readonly UserReaction[];
  readonly userReads: readonly UserRead[];
}

/** Where the next page begins. */
export interface PagePosition {
  readonly cursor?: number | undefined;
  readonly mode: CountersFilter;
}

/** How many there are of each, as the message itself tells. */
interface Totals {
  readonly reactions: number;
  readonly reads: number;
}

/**
 * Nothing when all are there. First come all who reacted, then all who read: one cursor for both would leave out
 * whoever read the message after the last reaction to it.
 */
export function getNextPosition(
  pages: readonly UserReactionsPage[],
  asked: CountersFilter,
  { reactions, reads }: Totals,
): PagePosition | undefined {
  const listed = pages.flatMap(page => page.userReactions);
  const readers = pages.flatMap(page => page.userReads);
  const last = pages.at(-1);
  // The totals may be older than the list: an empty page is its end, whatever they say.
  const isEnd = !last?.userReactions.length && !last?.userReads.length;
  if (listed.length < reactions && !(isEnd && asked === CountersFilter.ONLY_REACTIONS)) {
    return { cursor: listed.at(-1)?.timestamp, mode: CountersFilter.ONLY_REACTIONS };
  }
  if (readers.length < reads && !(isEnd && asked !== CountersFilter.ONLY_REACTIONS)) {
    return { cursor: readers.at(-1)?.timestamp, mode: CountersFilter.ONLY_READ_TIMESTAMPS };
  }
  return undefined;
}

export const getListedUsers = (pages: readonly UserReactionsPage[]): (UserReaction | UserRead)[] => [
  ...pages.flatMap(page => page.userReactions),
  ...pages.flatMap(page => page.userReads),
];
