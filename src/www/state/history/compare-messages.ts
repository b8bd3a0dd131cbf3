/*
 * Finds out whether a received copy of a message is news compared with the one held.
 * `compareMessages` judges content, thread state, reactions and translations separately, and hands
 * back for each of the last three the value to keep, so a copy with old content can still bring
 * new reactions.
 */
import isEqual from "fast-deep-equal";
import type { MessageReactions, MessageRecord, ThreadState } from "#www/chats/model/message-record.ts";

export interface MessageDifference {
  content: boolean;
  threadState: ThreadState | undefined;
  reactions: MessageReactions | undefined;
  translations: MessageRecord["translations"];
  shouldUpdate: boolean;
}

/** A present value is higher than an absent one. */
const isHigher = (value: number | undefined, than: number | undefined): boolean =>
  value !== undefined && (than === undefined || value > than);

function isContentChanged(old: MessageRecord | undefined, message: MessageRecord): boolean {
  // A message without a version that now comes with one counts as changed, as does any higher
  // version.
  if (!old || (!old.version && message.version) || isHigher(message.version, old.version)) return true;
  if (message.version === old.version && message.ack !== undefined && message.ack !== old.ack) return true;
  // These numbers only count when they rise: 12 views after 10 are a change, 10 after 12 are not.
  if (isHigher(message.views, old.views) || isHigher(message.editTimestamp, old.editTimestamp)) return true;
  const poll = message.data?.poll;
  return poll !== undefined && (poll.results?.version ?? 0) > (old.data?.poll?.results?.version ?? 0);
}

function hasNewerReactions(old: MessageReactions | undefined, next: MessageReactions | undefined): boolean {
  if (!next) return false;
  if (!old || isHigher(next.version, old.version)) return true;
  // At the same version the copy with more of the user's reactions wins; one with fewer does not
  // take any away.
  return next.version === old.version && next.userReactions.length > old.userReactions.length;
}

/** What a copy of a message brings that the one held lacks. An answer may leave parts out: they count as known. */
export function compareMessages(old: MessageRecord | undefined, message: MessageRecord): MessageDifference {
  const content = isContentChanged(old, message);
  const newThreadState = message.threadState && !isEqual(message.threadState, old?.threadState);
  const newReactions = hasNewerReactions(old?.reactions, message.reactions);
  // Compared after merging: if `en` is held and the same `en` arrives, nothing is new, while an
  // added `de` is, and `en` is kept beside it.
  const newTranslations =
    message.translations !== undefined &&
    !isEqual({ ...old?.translations, ...message.translations }, old?.translations);
  // A part without news keeps the object already held, so its reference does not change.
  return {
    content,
    threadState: newThreadState ? message.threadState : old?.threadState,
    reactions: newReactions ? message.reactions : old?.reactions,
    translations: newTranslations ? { ...old?.translations, ...message.translations } : old?.translations,
    shouldUpdate: Boolean(content || newThreadState || newReactions || newTranslations),
  };
}
