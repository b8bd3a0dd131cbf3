/*
 * Reads reactions and read marks off a message with defaults for what is absent, and orders,
 * compares and formats them. The getters bottom out in one shared empty list or 0, and the has and
 * total helpers build on those getters.
 */
import type { MessageReactions, MessageRecord, ReactionItem, UserReaction } from "./message-record.ts";

/**
 * One shared array, so repeated reads of a message without reactions return the same reference and
 * comparisons by identity see no change.
 */
export const EMPTY_REACTIONS: readonly never[] = [];

/** Most frequent first; a limit of 0 keeps all. */
export function sortReactions(reactions: readonly ReactionItem[] | undefined, limit?: number): ReactionItem[] {
  // Copies first because sort works in place and would reorder the record. On equal counts the
  // higher type comes first: types 1 and 4 with 3 each and type 9 with 1 give 4, 1, 9.
  const sorted = [...(reactions ?? [])].sort((a, b) => b.count - a.count || b.type - a.type);
  return limit ? sorted.slice(0, limit) : sorted;
}

type MaybeMessage = MessageRecord | undefined;

export const getMessageReactions = (message: MaybeMessage): readonly ReactionItem[] =>
  message?.reactions?.reactions ?? EMPTY_REACTIONS;
export const getMessageUserReactions = (message: MaybeMessage): readonly UserReaction[] =>
  message?.reactions?.userReactions ?? EMPTY_REACTIONS;
export const getReactionsTotal = (message: MaybeMessage): number =>
  getMessageReactions(message).reduce((total, { count }) => total + count, 0);
export const getReadsCount = (message: MaybeMessage): number => message?.readsCount ?? 0;
export const getRecentUserReads = (message: MaybeMessage) => message?.recentUserReads ?? EMPTY_REACTIONS;
export const hasReactions = (message: MaybeMessage): boolean => getMessageReactions(message).length > 0;
export const hasUserReactions = (message: MaybeMessage): boolean => getMessageUserReactions(message).length > 0;
export const isReactionItem = (item: object): item is ReactionItem => "type" in item;

/** A newer record that lists fewer people than the old one has lost some. */
export function hasMissingUserReactions(before: MessageReactions | undefined, after: MessageReactions | undefined) {
  const [old, next] = [before?.userReactions?.length ?? 0, after?.userReactions?.length ?? 0];
  // A missing version counts as 0, and an equal version still qualifies: 3 people before and 2
  // after gives true, unless after has the lower version.
  return !!before && !!after && (after.version ?? 0) >= (before.version ?? 0) && old > next;
}

export function formatReactionsCounter({ reactionsCount = 0, readsCount = 0 }): string {
  if (reactionsCount && readsCount) {
    // With 2 reactions and 5 reads this gives "2/7": the second number is the sum, not the reads.
    // A single nonzero count stands alone below, and two zeros give an empty text.
    return `${reactionsCount}/${reactionsCount + readsCount}`;
  }
  return String(reactionsCount || readsCount || "");
}
