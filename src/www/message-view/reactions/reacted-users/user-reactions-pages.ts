import { CountersFilter } from "#shared/protocol/wire-enums.ts";
import type { UserReaction, UserRead } from "#www/chats/model/message-record.ts";

export interface UserReactionsPage {
  readonly userReactions: readonly UserReaction[];
  readonly userReads: readonly UserRead[];
}

/** Where the next page begins. */
export interface PagePosition {
  readonly cursor?: number;
  readonly mode: CountersFilter;
}

interface Totals {
  /** Reactions and reads together. */
  readonly total: number;
  readonly withReads: boolean;
}

export const getFirstPosition = (withReads: boolean): PagePosition => ({
  mode: withReads ? CountersFilter.ALL : CountersFilter.ONLY_REACTIONS,
});

/** Nothing when all are there. Who reacted comes first, and who only read after that. */
export function getNextPosition(
  pages: readonly UserReactionsPage[],
  { total, withReads }: Totals,
): PagePosition | undefined {
  const last = pages.at(-1);
  const loaded = pages.reduce((sum, page) => sum + page.userReactions.length + page.userReads.length, 0);
  if (!last || loaded >= total) return undefined;
  const lastRead = withReads ? last.userReads.at(-1) : undefined;
  if (lastRead) return { cursor: lastRead.timestamp, mode: CountersFilter.ONLY_READ_TIMESTAMPS };
  const lastReaction = last.userReactions.at(-1);
  return lastReaction && { cursor: lastReaction.timestamp, ...getFirstPosition(withReads) };
}

export const getListedUsers = (pages: readonly UserReactionsPage[]): (UserReaction | UserRead)[] => [
  ...pages.flatMap(page => page.userReactions),
  ...pages.flatMap(page => page.userReads),
];
