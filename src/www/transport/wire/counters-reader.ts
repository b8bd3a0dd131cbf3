/*
 * Collects the changing numbers of messages: views, reads, reactions, poll results, translations
 * and thread positions. normalizeCounters walks the chats of an answer and fills one
 * CountersUpdate, which addMessageCounters also writes into. Each message is visited twice, first
 * for its counters and then for its reactions, and the two passes admit different messages. The
 * exported readers for a single message serve both passes.
 */
import type { HistoryAnswer, WireHistoryEntry } from "#shared/protocol/history.ts";
import { makeThreadId } from "#www/chats/model/chat-id.ts";
import type {
  CountersUpdate,
  MessageCounters,
  PollCounters,
  ReactionsRecord,
} from "#www/chats/model/message-counters.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { deserializePollResults } from "./content-reader.ts";
import { deserializeTranslation } from "./message-state-readers.ts";
import { omitAbsent } from "./omit-absent.ts";
import { deserializeReactions, deserializeUserRead } from "./reaction-readers.ts";

/**
 * Needs results: without them the poll is left undefined, even when MyChoices is present.
 */
function readPollCounters({ ServerMessage }: WireHistoryEntry): PollCounters | undefined {
  const poll = ServerMessage?.ClientMessage?.Plain?.Poll;
  return poll?.Results && omitAbsent({ results: deserializePollResults(poll.Results), myChoices: poll.MyChoices });
}

export function deserializeMessageCounters(chatId: string, entry: WireHistoryEntry): MessageCounters {
  // Splits the message in two: info holds views, forwards and the thread, while the read counters
  // sit on the envelope around it.
  const { ServerMessageInfo: info = {}, ...envelope } = entry.ServerMessage ?? {};
  // A message without a thread gets 0 for its thread numbers and an empty mention list. For the
  // seen version, LastSeenByMeVersion2 goes before LastSeenByMeVersion.
  const thread = info.ThreadState ?? {};
  return omitAbsent<MessageCounters>({
    chatId,
    timestamp: info.Timestamp ?? 0,
    views: info.Views ?? 0,
    forwardCount: info.ForwardCount ?? 0,
    poll: readPollCounters(entry),
    threadMessageCount: thread.LastSeqNo ?? 0,
    lastSeenByMeThreadMessageSeqNo: thread.LastSeenByMeSeqNo ?? 0,
    lastSeenByMeThreadMessageTimestamp: thread.LastSeenByMeTsMcs ?? 0,
    lastSeenByMeThreadMessageVersion: thread.LastSeenByMeVersion2 ?? thread.LastSeenByMeVersion ?? 0,
    lastThreadMessageTimestamp: thread.LastTsMcs ?? 0,
    threadMentionTimestamps: thread.MentionTsMcs ?? [],
    threadHistoryStartTimestamp: thread.HistoryStartTsMcs ?? 0,
    readsCount: envelope.ReadsCount ?? 0,
    readsVersion: envelope.ReadsVersion ?? 0,
    showReadsCount: envelope.ShowReadsCount ?? false,
    seenByPartnerMcs: envelope.SeenByPartnerMcs ?? 0,
  });
}

export function deserializeReactionsRecord(key: MessageKey, entry: WireHistoryEntry): ReactionsRecord {
  const envelope = entry.ServerMessage ?? {};
  // The order of the spreads matters. The empty lists come first so that deserializeReactions can
  // replace them, and the key comes after it so that the caller's chat and timestamp win.
  return omitAbsent<ReactionsRecord>({
    reactions: [],
    userReactions: [],
    ...deserializeReactions(envelope),
    ...key,
    myReaction: envelope.MyReaction,
    readsCount: envelope.ReadsCount,
    readsVersion: envelope.ReadsVersion ?? 0,
    showReadsCount: envelope.ShowReadsCount ?? false,
    seenByPartnerMcs: envelope.SeenByPartnerMcs ?? 0,
    recentUserReads: (envelope.RecentUserReads ?? []).map(deserializeUserRead),
  });
}

/**
 * Adds to the lists of the given update and returns nothing.
 */
function addMessageCounters(update: CountersUpdate, chatId: string, entry: WireHistoryEntry): void {
  const { ClientMessage, ServerMessageInfo: info } = entry.ServerMessage ?? {};
  // System messages get no counters here, though the second pass of normalizeCounters can still
  // record their reactions.
  if (!entry.ServerMessage || ClientMessage?.SystemMessage) return;
  update.messages.push(deserializeMessageCounters(chatId, entry));
  const timestamp = info?.Timestamp;
  // Translations and threads are found by timestamp, so without one the message adds its counters
  // and nothing more.
  if (!timestamp) return;
  const translations = deserializeTranslation(info.Translation);
  if (translations) update.translations.push({ chatId, timestamp, translations });
  if (!info.ThreadState) return;
  const { LastSeqNo: last_seqno = 0, LastTsMcs: last_timestamp = 0 } = info.ThreadState;
  // A thread counts as a conversation of its own, with an id made from the parent message's chat
  // and timestamp.
  update.conversations.push({ chat_id: makeThreadId({ chatId, timestamp }), last_seqno, last_timestamp });
}

/** Numbers of messages and chats from a history answer without contents. */
export function normalizeCounters({ Chats = [] }: HistoryAnswer): CountersUpdate {
  const update: CountersUpdate = { messages: [], chats: [], reactions: [], conversations: [], translations: [] };
  for (const { ChatId: chatId, ChatInfo, LastSeqNo = 0, LastTsMcs = 0, Messages = [] } of Chats) {
    // The entries below are keyed by chat, so one without an id is skipped whole.
    if (!chatId) continue;
    for (const entry of Messages) addMessageCounters(update, chatId, entry);
    if (ChatInfo) update.chats.push({ chat_id: chatId, members_count: ChatInfo.MemberCount });
    // Pushed even without ChatInfo, and after the threads of the same chat. A chat with a plain
    // message that has a ThreadState at 1000 and a system message at 2000 yields one messages
    // entry, two conversations and two reactions.
    update.conversations.push({ chat_id: chatId, last_seqno: LastSeqNo, last_timestamp: LastTsMcs });
    for (const entry of Messages) {
      const timestamp = entry.ServerMessage?.ServerMessageInfo?.Timestamp;
      // A zero or missing timestamp cannot name a message, so its reactions are left out.
      if (timestamp) update.reactions.push(deserializeReactionsRecord({ chatId, timestamp }, entry));
    }
  }
  return update;
}
