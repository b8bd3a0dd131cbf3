/*
 * Applies batches of counters, reactions and translations to messages that are already held. Each
 * entry is looked up by chat and timestamp and skipped when either is unknown. Most changes are
 * laid over the held message and go through mergeMessage, which compares and stores them; reads go
 * straight into the context after their own version check. For counters and reactions the reads
 * come second and look the message up again, so they build on the merged result.
 */
import type { CountersUpdate, MessageCounters } from "#www/chats/model/message-counters.ts";
import type { MessageKey, MessageRecord, ThreadState } from "#www/chats/model/message-record.ts";
import type { Feedback } from "#www/state/toolkit/feedback.ts";
import type { StoreMeta } from "#www/state/toolkit/store-meta.ts";
import { mergeMessage } from "./merge-message.ts";
import type { RegistryContext } from "./registry-update.ts";

interface CountersOptions {
  getKnownChat: (chatId: string) => RegistryContext | undefined;
  source: string | undefined;
  $feedback: Feedback;
  $meta: StoreMeta;
}

const emptyThreadState: ThreadState = {
  lastSeqNo: 0,
  lastTsMcs: 0,
  lastSeenByMeSeqNo: 0,
  lastSeenByMeTsMcs: 0,
  lastSeenByMeVersion: 0,
  mentionTsMcs: [],
  historyStartTsMcs: 0,
};

/**
 * A missing or zero count says nothing, and a lower one is out of date: 7 against a known 10
 * leaves the state as it is. An equal count passes, so the seen marks can move without a new
 * message. Fields left out keep their known values.
 */
function toThreadState(known: ThreadState | undefined, counters: Partial<MessageCounters>): ThreadState | undefined {
  if (!counters.threadMessageCount) return known;
  const old = known ?? emptyThreadState;
  if (counters.threadMessageCount < old.lastSeqNo) return known;
  return {
    lastSeqNo: counters.threadMessageCount,
    lastTsMcs: counters.lastThreadMessageTimestamp ?? old.lastTsMcs,
    lastSeenByMeSeqNo: counters.lastSeenByMeThreadMessageSeqNo ?? old.lastSeenByMeSeqNo,
    lastSeenByMeTsMcs: counters.lastSeenByMeThreadMessageTimestamp ?? old.lastSeenByMeTsMcs,
    lastSeenByMeVersion: counters.lastSeenByMeThreadMessageVersion ?? old.lastSeenByMeVersion,
    mentionTsMcs: counters.threadMentionTimestamps ?? old.mentionTsMcs,
    historyStartTsMcs: counters.threadHistoryStartTimestamp ?? old.historyStartTsMcs,
  };
}

type ReadCounters = Pick<MessageCounters, "readsCount" | "readsVersion" | "showReadsCount" | "seenByPartnerMcs">;

/** Reads have a version of their own; undefined when the message knows them already. */
function getNewerReads(
  message: MessageRecord,
  {
    readsCount,
    readsVersion = 0,
    showReadsCount,
    seenByPartnerMcs = 0,
  }: { [Name in keyof ReadCounters]?: ReadCounters[Name] | undefined },
): Partial<MessageRecord> | undefined {
  // The partner's mark only moves forward and does not depend on the version. With both versions
  // at 4 and marks of 500 against 300, only the mark of 500 is returned and the read count stays.
  const seenByPartner = Math.max(seenByPartnerMcs, message.seenByPartnerMcs ?? 0);
  const isNewer = readsCount !== undefined && readsVersion > (message.readsVersion ?? 0);
  if (!isNewer && seenByPartner === (message.seenByPartnerMcs ?? 0)) return undefined;
  return {
    seenByPartnerMcs: seenByPartner,
    ...(isNewer && { readsCount, readsVersion, showReadsCount: showReadsCount ?? message.showReadsCount }),
  };
}

/** Numbers change only messages that are held: they never bring one in. */
export function applyCounters(update: CountersUpdate, { getKnownChat, ...options }: CountersOptions): void {
  const patch = ({ chatId, timestamp }: MessageKey, change: (message: MessageRecord) => Partial<MessageRecord>) => {
    const context = getKnownChat(chatId);
    const known = context?.getMessage(timestamp);
    // The copy keeps the held version, so mergeMessage does not take it for a stale answer and
    // discard the new numbers.
    if (context && known) mergeMessage({ ...options, context, authId: "", message: { ...known, ...change(known) } });
  };
  const patchReads = (key: MessageKey, counters: { [Name in keyof ReadCounters]?: ReadCounters[Name] | undefined }) => {
    const context = getKnownChat(key.chatId);
    const known = context?.getMessage(key.timestamp);
    const reads = known && getNewerReads(known, counters);
    // This write skips the comparison in mergeMessage; getNewerReads alone decides whether
    // anything changes.
    if (context && reads) context.setMessage({ ...known, ...reads });
  };

  for (const counters of update.messages) {
    // Views and forwards never go down: 12 held and 9 received stay 12. If both are zero or
    // missing, the result is undefined rather than 0.
    patch(counters, message => ({
      views: Math.max(message.views ?? 0, counters.views ?? 0) || undefined,
      forwardCount: Math.max(message.forwardCount ?? 0, counters.forwardCount ?? 0) || undefined,
      threadState: toThreadState(message.threadState, counters),
    }));
    patchReads(counters, counters);
  }
  for (const record of update.reactions) {
    // `version` belongs to the reactions and is nested with them, so it does not touch the version
    // of the message.
    const { reactions, userReactions, version, myReaction, recentUserReads } = record;
    patch(record, message => ({
      reactions: { reactions, userReactions, version },
      myReaction: myReaction ?? message.myReaction,
      recentUserReads: recentUserReads ?? message.recentUserReads,
    }));
    patchReads(record, record);
  }
  for (const { translations, ...key } of update.translations) patch(key, () => ({ translations }));
}
