/*
 * Brings single messages into a chat's RegistryContext and takes them out again. mergeMessage
 * finds the copy already held, stops if the comparison shows nothing new, merges the fields, ties
 * the result into the chain of neighbours and stores it. A message with a version then settles its
 * pending local copy, while one without joins the send queue. The cache, holes and queue change in
 * the context, and what the rest of the app must hear about is collected in `$feedback`, so
 * nothing is announced from here directly.
 */
import { getContentKind } from "#www/chats/model/match-message-content.ts";
import { isForwardOnly, isOwnMessageBy } from "#www/chats/model/message-kinds.ts";
import { hasMissingUserReactions } from "#www/chats/model/message-reactions.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { importanceChangedSignal } from "#www/state/importance-changes.ts";
import type { Feedback } from "#www/state/toolkit/feedback.ts";
import type { StoreMeta } from "#www/state/toolkit/store-meta.ts";
import { compareMessages, type MessageDifference } from "./compare-messages.ts";
import type { RegistryContext } from "./registry-update.ts";

interface SideChannels {
  $feedback: Feedback;
  $meta: StoreMeta;
  preventImportanceChangeEvent?: boolean | undefined;
}

export interface MergeOptions extends SideChannels {
  context: RegistryContext;
  message: MessageRecord;
  authId: string;
  /** Stores the message even when it brings nothing new. */
  force?: boolean | undefined;
  source?: string | undefined;
}

/** Kinds whose edited text is shown before the backend confirms it. */
export function isEditedLocally(message: MessageRecord): boolean {
  const kind = getContentKind(message);
  return kind === "text" || kind === "gallery" || isForwardOnly(message);
}

/**
 * Forwarded parts are matched by their index. If the held poll results have version 5 and the
 * incoming ones 3, the whole held part stays; with equal versions the incoming part wins. An
 * incoming message with no forwarded parts keeps the held ones.
 */
function mergeForwarded(old: MessageRecord | undefined, message: MessageRecord): MessageRecord["forwarded"] {
  const known = old?.forwarded;
  if (!message.forwarded?.length) return known;
  return message.forwarded.map((forwarded, index) => {
    const results = known?.[index]?.data?.poll?.results;
    const poll = forwarded.data?.poll;
    return poll && results && results.version > (poll.results?.version ?? 0) ? (known[index] ?? forwarded) : forwarded;
  });
}

export function mergeMessageFields({
  oldMessage,
  newMessage,
  diff,
  $feedback,
  $meta,
  preventImportanceChangeEvent,
}: SideChannels & {
  oldMessage: MessageRecord | undefined;
  newMessage: MessageRecord;
  diff: MessageDifference;
}): MessageRecord {
  const { chatId, timestamp, important = false } = newMessage;
  // The change is recorded only while somebody listens, which spares building maps for nobody. A
  // missing flag counts as not important, so undefined against false is no change.
  if (!preventImportanceChangeEvent && important !== (oldMessage?.important ?? false)) {
    if (importanceChangedSignal.hasListeners()) {
      const changes = $feedback.importanceMessagesChanged.get(chatId) ?? new Map<number, boolean>();
      $feedback.importanceMessagesChanged.set(chatId, changes.set(timestamp, important));
    }
  }
  // A deletion made ahead of the backend wins over an incoming copy that does not know of it yet;
  // otherwise the message would reappear.
  const isDeleted = Boolean(newMessage.deleted || $meta.proactiveDeletions.get(chatId)?.has(timestamp));
  // Most messages are new ones: they are stored as they came.
  if (!oldMessage)
    return isDeleted === Boolean(newMessage.deleted) ? newMessage : { ...newMessage, deleted: isDeleted };
  // Fields that an answer may omit fall back to the held ones. `nextTimestamp` uses `||`, so 0
  // counts as missing too, whereas `views` uses `??` and accepts a real 0. Reactions, thread state
  // and translations come from the comparison, not from the incoming message.
  return {
    ...newMessage,
    deleted: isDeleted,
    nextTimestamp: newMessage.nextTimestamp || oldMessage?.nextTimestamp,
    views: newMessage.views ?? oldMessage?.views,
    revealed: newMessage.revealed ?? oldMessage?.revealed,
    myReaction: newMessage.myReaction ?? oldMessage?.myReaction,
    reactions: diff.reactions,
    threadState: diff.threadState,
    translations: diff.translations,
    forwarded: mergeForwarded(oldMessage, newMessage),
  };
}

/**
 * Fractions are cut off: from 2.3 to 2.7 the whole version stays 2 and nothing counts as
 * committed, while from 2.7 to 3 it rises by 1.
 */
const wholeVersion = (message: MessageRecord | undefined) => Math.floor(message?.version ?? 0);

/** A higher whole version: the backend has committed an edit, not just this client's guess at it. */
const isCommittedEdit = (message: MessageRecord, since: number) => wholeVersion(message) - Math.floor(since) >= 1;

/**
 * Two cases count as confirmed: an edit noted in `proactiveEditions` that the backend has now
 * committed, or a committed edit of a stored message that isOwnMessageBy does not attribute to
 * `authId`. The second case leaves out deleted messages and needs a stored version to compare
 * with, so a message seen for the first time is never reported as edited by it.
 */
function isEditConfirmed(message: MessageRecord, stored: MessageRecord | undefined, authId: string, meta: StoreMeta) {
  if (!message.version) return false;
  const ownEdit = meta.proactiveEditions.get(message.chatId)?.get(message.timestamp);
  if (ownEdit && isEditedLocally(message) && isCommittedEdit(message, ownEdit.version)) return true;
  return (
    Boolean(stored?.version) &&
    !isOwnMessageBy(message, authId) &&
    isCommittedEdit(message, stored?.version ?? 0) &&
    !message.deleted
  );
}

/** Ties the message to its neighbours, and leaves a hole where the one before it is missing. */
function chainMessage(context: RegistryContext, message: MessageRecord): MessageRecord {
  const { timestamp, prevTimestamp } = message;
  // Holes map a missing timestamp to the message right after it. With 1000 and 3000 held and the
  // hole 2000 to 3000, the arrival of 2000 removes the hole, links 1000 to 2000 and gives 2000 the
  // next timestamp 3000.
  const next = context.fields.holes.get(timestamp);
  if (next !== undefined) context.fields.holes = context.fields.holes.delete(timestamp);
  // At or before the start of the history nothing can be missing, so no hole is made there.
  if (prevTimestamp && prevTimestamp > context.fields.historyStartTs) {
    const previous = context.getMessage(prevTimestamp);
    if (!previous) context.addHole(prevTimestamp, timestamp);
    else if (previous.nextTimestamp !== timestamp) context.setMessage({ ...previous, nextTimestamp: timestamp });
  }
  return next === undefined ? message : { ...message, nextTimestamp: next };
}

interface Confirmation {
  context: RegistryContext;
  message: MessageRecord;
  stored: MessageRecord | undefined;
  hadLastKnown: boolean;
  isOwn: boolean;
  feedback: Feedback;
}

function confirmMessage({ context, message, stored, hadLastKnown, isOwn, feedback }: Confirmation): void {
  const { chatId, timestamp, messageId } = message;
  // The message id is what ties the committed message to its local copy, as the two usually have
  // different timestamps.
  const pendingTimestamp = context.fields.pendingIds.get(messageId);
  if (pendingTimestamp !== undefined) {
    const local = context.getMessage(pendingTimestamp);
    if (local) feedback.settledMessages.add(local);
    context.removePending(messageId, pendingTimestamp);
    // Lists may still refer to the local timestamp, so it is published as invalidated.
    context.note("invalidatedTs", pendingTimestamp);
  }
  context.fields.lastTimestamp = Math.max(timestamp, context.fields.lastTimestamp);
  context.updateLastKnownTimestamp(timestamp, feedback);
  if (!stored) {
    context.note("newTs", timestamp);
    // Reported only when the newest known message was not in the cache before this merge and has
    // now arrived.
    if (timestamp === context.fields.lastKnownTimestamp && !hadLastKnown)
      feedback.loadedLastMessageChatIds.push(chatId);
  }
  // A deletion of someone else's message is reported once; a repeated one for an own message is
  // reported again.
  if (message.deleted && !(stored?.deleted && !isOwn)) {
    context.note("deletedTs", timestamp);
    feedback.deletedMessages.add({ chatId, timestamp });
  }
}

/** Brings one message into its chat's registry, wherever it came from. */
export function mergeMessage(options: MergeOptions): void {
  const { context, message, authId, force = false, $feedback, $meta, source } = options;
  const { chatId, timestamp, messageId } = message;
  const stored = context.getMessage(timestamp);
  const pendingTimestamp = context.fields.pendingIds.get(messageId);
  // A message just committed has no stored copy under its new timestamp, so the local copy with
  // the same id serves as the old one and its fields carry over.
  const old = stored ?? (pendingTimestamp === undefined ? undefined : context.getMessage(pendingTimestamp));
  // Must be read before the message is stored and `lastKnownTimestamp` moves; afterwards it would
  // be true for the very message that arrives.
  const hadLastKnown = context.cache.has(context.fields.lastKnownTimestamp);

  const diff = compareMessages(old, message);
  if (old && hasMissingUserReactions(old.reactions, message.reactions)) {
    const listTimestamps = (record: MessageRecord | undefined) =>
      record?.reactions?.userReactions.map(reaction => reaction.timestamp) ?? [];
    const [reactions, oldReactions] = [listTimestamps(message), listTimestamps(old)];
    $feedback.missingReactions.add({ chatId, timestamp, source, reactions, oldReactions });
  }
  // Leaving before any write keeps the context not updated, so a repeated message does not replace
  // the registry's cache.
  if (!force && !diff.shouldUpdate) return;

  // An answer that was on its way while an edit came in must not bring the old text back.
  const isStale = !force && old !== undefined && (old.version ?? 0) > (message.version ?? 0);
  // With version 3 held and 2 arriving, the held message stays and takes only the views. What the
  // comparison chose, such as reactions, is still merged in below.
  const newMessage = isStale ? { ...old, views: message.views } : message;
  const { preventImportanceChangeEvent } = options;
  const fields = { oldMessage: old, newMessage, diff, $feedback, $meta, preventImportanceChangeEvent };
  let merged = mergeMessageFields(fields);
  // Applied after the merge so that the forced content replaces both the held and the incoming
  // one.
  const forcedData = $meta.forcedTextMessages.get(messageId);
  if (forcedData) merged = { ...merged, data: forcedData };
  if (isEditConfirmed(merged, stored, authId, $meta)) $feedback.editedMessages.add({ chatId, timestamp });

  // Chaining comes before storing, because it may give the message the next timestamp taken from a
  // hole.
  merged = chainMessage(context, merged);
  context.setMessage(merged);
  if (merged.version) {
    const isOwn = isOwnMessageBy(merged, authId);
    confirmMessage({ context, message: merged, stored, hadLastKnown, isOwn, feedback: $feedback });
  } else if (!context.fields.pendingIds.has(messageId)) {
    context.addPending(messageId, timestamp);
    $feedback.queuedMessages.add(merged);
  }
}

/** A confirmed message stays as a deleted one unless it is to leave the cache. */
export function removeMessage(context: RegistryContext, message: MessageRecord, removeFromCache: boolean): void {
  const { timestamp, messageId, version, nextTimestamp = 0, prevTimestamp = 0 } = message;
  // The id may be pending under another timestamp; that entry must survive the removal of this
  // message.
  if (context.fields.pendingIds.get(messageId) === timestamp) context.removePending(messageId, timestamp);
  if (!version || removeFromCache) {
    context.deleteMessage(timestamp);
    // Of a run that leaves, only the last hole lies before a message that is still here.
    if (context.fields.holes.get(prevTimestamp) === timestamp) {
      context.fields.holes = context.fields.holes.delete(prevTimestamp);
    }
    // A hole is left only where the following message is held, as a hole must point to a message
    // that exists. Removing 1000 before a held 2000 leaves the hole 1000 to 2000.
    const isBeforeKnown = context.cache.has(nextTimestamp) && timestamp > context.fields.historyStartTs;
    if (version && isBeforeKnown) context.addHole(timestamp, nextTimestamp);
  } else {
    // The record keeps its links, so the chain still runs through the deleted message.
    context.setMessage({ ...message, deleted: true });
  }
  context.note("deletedTs", timestamp);
}
