/*
 * Holds one record per chat and folds into it what histories, messages, counters, read markers and
 * approvals bring. These cases build a candidate from the known record and hand it to store, which
 * counts the unread messages, keeps the state when nothing differs and notes changes in $feedback;
 * removals and anchors go around it. Only histories and messages can create a chat, the other
 * cases leave unknown chats alone. Shared positions are joined by maximum, so late answers don't
 * move them back, while the user's own read position follows mergeSeenStates.
 */
import isEqual from "fast-deep-equal";
import { Map as ImmutableMap } from "immutable";
import { maxOrZero } from "#shared/values/values.ts";
import type { ConversationRecord } from "#www/chats/model/conversation-record.ts";
import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { mergeSeenStates, type SeenSource } from "#www/chats/model/seen-state.ts";
import type { ApprovalEvent, SeenMarkerEvent } from "#www/chats/model/server-event.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import type { Feedback } from "#www/state/toolkit/feedback.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export type ConversationsState = ImmutableMap<string, ConversationRecord>;

const conversations = createActionNamespace("conversations");

export const conversationsActions = {
  /** `own`: the current user has read up to there, in this window or another one. */
  updateSeenMarker: conversations.createAction(
    "updateSeenMarker",
    (data: Omit<SeenMarkerEvent, "guid">, { own = false }: { own?: boolean } = {}) => ({ data, own }),
  ),
  setApproval: conversations.createAction("setApproval", (data: ApprovalEvent) => ({ data })),
  setAnchor: conversations.createAction("setAnchor", (chatId: string, anchor?: HistoryAnchor) => ({ chatId, anchor })),
};

/**
 * Returns a copy, so callers can pass the stored record itself. Mentions up to the merged read
 * time are dropped: with mentions at 10, 20 and 30 and a read time of 20, only 30 stays.
 */
function withOwnSeen(conversation: ConversationRecord, seen: SeenSource): ConversationRecord {
  const merged = mergeSeenStates(conversation, seen);
  return {
    ...conversation,
    last_seen_by_me_version: merged.lastSeenByMeVersion,
    last_seen_by_me_seqno: merged.lastSeenByMeSeqNo,
    last_seen_by_me_timestamp: merged.lastSeenByMeTsMcs,
    mentionsTs: conversation.mentionsTs?.filter(timestamp => timestamp > merged.lastSeenByMeTsMcs),
  };
}

/** Field by field: thousands come at once, and leaving the messages out of a copy takes ten times as long. */
const fromHistory = (history: ConversationRecord): ConversationRecord => ({
  chat_id: history.chat_id,
  last_timestamp: history.last_timestamp,
  last_seqno: history.last_seqno,
  last_edit_timestamp: history.last_edit_timestamp,
  last_seen_timestamp: history.last_seen_timestamp,
  last_seen_seqno: history.last_seen_seqno,
  last_seen_by_me_timestamp: history.last_seen_by_me_timestamp,
  last_seen_by_me_seqno: history.last_seen_by_me_seqno,
  last_seen_by_me_version: history.last_seen_by_me_version,
  approximate_online_user_count: history.approximate_online_user_count,
  approved_by_me: history.approved_by_me,
  historyStartTs: history.historyStartTs,
  mentionsTs: history.mentionsTs,
});

/** Overlays what an answer says; what it leaves out (personal fields above all) stays. */
function mergeConversation(known: ConversationRecord, incoming: ConversationRecord): ConversationRecord {
  const knownEdit = known.last_edit_timestamp ?? 0;
  // Needs an edit time held before. With 100 known and 150 incoming, the record gets 100 as the
  // previous and 150 as the committed edit time; if 200 follows before replaceMessages clears the
  // pair, the previous one stays 100 and the committed one becomes 200.
  const missesEdits = knownEdit > 0 && (incoming.last_edit_timestamp ?? 0) > knownEdit;
  return withOwnSeen(
    {
      ...known,
      last_timestamp: maxOrZero(known.last_timestamp, incoming.last_timestamp),
      last_seqno: maxOrZero(known.last_seqno, incoming.last_seqno),
      last_seen_timestamp: maxOrZero(known.last_seen_timestamp, incoming.last_seen_timestamp),
      last_seen_seqno: maxOrZero(known.last_seen_seqno, incoming.last_seen_seqno),
      historyStartTs: maxOrZero(known.historyStartTs, incoming.historyStartTs),
      last_edit_timestamp: maxOrZero(knownEdit, incoming.last_edit_timestamp),
      ...(missesEdits && {
        prev_last_edit_timestamp: known.prev_last_edit_timestamp ?? knownEdit,
        commited_last_edit_timestamp: incoming.last_edit_timestamp,
      }),
      approved_by_me: incoming.approved_by_me ?? known.approved_by_me,
      approximate_online_user_count: incoming.approximate_online_user_count ?? known.approximate_online_user_count,
      mentionsTs: incoming.mentionsTs ?? known.mentionsTs,
    },
    incoming,
  );
}

/** A read position goes back only under a new version. */
const wasMarkedUnseen = (known: ConversationRecord, next: ConversationRecord): boolean =>
  (known.last_seen_by_me_version ?? -1) >= 0 &&
  (next.last_seen_by_me_version ?? 0) > (known.last_seen_by_me_version ?? 0) &&
  (next.last_seen_by_me_seqno ?? 0) < (known.last_seen_by_me_seqno ?? 0);

/** Takes a record that nobody else holds, and the one that it follows. */
function store(
  state: ConversationsState,
  known: ConversationRecord | undefined,
  next: ConversationRecord,
  feedback: Feedback,
): ConversationsState {
  // Written into the record itself, which is why the caller must own it, and before the
  // comparison, because the stored record carries its count too. Last seqno 12 with 9 read gives
  // 3; a read position ahead of the last seqno gives 0.
  next.unread = Math.max(0, next.last_seqno - (next.last_seen_by_me_seqno ?? 0));
  // The same state object goes back and $feedback stays untouched, so a repeated answer causes no
  // change.
  if (known && isEqual(known, next)) return state;
  // A moved last seqno is reported even if the unread count comes out the same, as when the user's
  // own message raises both positions.
  if (!known || known.last_seqno !== next.last_seqno || known.unread !== next.unread) {
    feedback.changedUnreadCounterChatIds.add(next.chat_id);
  }
  // From version 4 at seqno 10 to version 5 at seqno 7 is such a step back. A chat begun by
  // startConversation has version -1 and can't be reported until it gets a real version.
  if (known && wasMarkedUnseen(known, next)) feedback.unseenChats.add(next.chat_id);
  // Reports only the step between no mentions and some; going from one mention to two adds nothing
  // here.
  if (Boolean(known?.mentionsTs?.length) !== Boolean(next.mentionsTs?.length))
    feedback.mentionsChanged.add(next.chat_id);
  return state.set(next.chat_id, next);
}

/**
 * Changes a chat that is already known and goes through store, so unread counts and feedback
 * follow. The change callback must return a new object, since store writes into it.
 */
function patch(
  state: ConversationsState,
  chatId: string,
  feedback: Feedback,
  change: (known: ConversationRecord) => ConversationRecord,
): ConversationsState {
  const known = state.get(chatId);
  return known ? store(state, known, change(known), feedback) : state;
}

/** What stands above the first message heard of counts as read, until the backend tells otherwise. */
const startConversation = ({ chatId, seqno = 0 }: MessageRecord): ConversationRecord => ({
  chat_id: chatId,
  last_seqno: 0,
  last_timestamp: 0,
  last_seen_by_me_seqno: Math.max(0, seqno - 1),
  last_seen_by_me_version: -1,
});

/**
 * What holds for a whole batch of messages: the user's id and whether the batch was marked as the
 * user's own.
 */
interface ReceivedMessages {
  authId: string;
  isOwnMessage: boolean;
}

function addMessage(
  conversation: ConversationRecord,
  { timestamp, seqno = 0, editTimestamp = 0, mentions, from }: MessageRecord,
  { authId, isOwnMessage }: ReceivedMessages,
): ConversationRecord {
  // Decided by timestamp against the record before this message. An older message can still raise
  // the last seqno and edit time below, but it neither moves the read position nor adds a mention.
  const isNew = timestamp > conversation.last_timestamp;
  const next: ConversationRecord = {
    ...conversation,
    last_timestamp: maxOrZero(conversation.last_timestamp, timestamp),
    last_seqno: maxOrZero(conversation.last_seqno, seqno),
    last_edit_timestamp: maxOrZero(conversation.last_edit_timestamp, editTimestamp),
  };
  if (!isNew) return next;
  // Whoever writes has read what stands above.
  if (isOwnMessage || from.guid === authId) {
    // A message brings no read version, so the one already held is passed along.
    return withOwnSeen(next, {
      last_seen_by_me_seqno: seqno,
      last_seen_by_me_timestamp: timestamp,
      last_seen_by_me_version: next.last_seen_by_me_version,
    });
  }
  if (mentions?.some(({ guid }) => guid === authId)) next.mentionsTs = [...(next.mentionsTs ?? []), timestamp];
  return next;
}

export const conversationsReducer = createSliceReducer<ConversationsState>(ImmutableMap())
  .add(sharedActions.updateHistory, (state, { histories = [], cleanup = [], $feedback }) =>
    state.withMutations(next => {
      for (const history of histories) {
        // Read from the map being changed, so a chat listed twice is merged with its first entry.
        // The result of store isn't needed, because set changes this mutable map in place.
        const known = next.get(history.chat_id);
        store(next, known, known ? mergeConversation(known, history) : fromHistory(history), $feedback);
      }
      // Runs after the histories, so a chat named in both lists ends up removed.
      for (const chatId of cleanup) next.delete(chatId);
    }),
  )
  .add(sharedActions.replaceMessages, (state, { messages, authId, meta, $feedback }) => {
    const received: ReceivedMessages = { authId, isOwnMessage: meta.isOwnMessage ?? false };
    let next = state;
    for (const message of messages) {
      // A message without a version, or with version 0, changes no conversation.
      if (!message.version) continue;
      const known = next.get(message.chatId);
      // For an unknown chat whose first message has seqno 8, the start record counts 7 as read, so
      // a message from someone else leaves one unread.
      const changed = addMessage(known ?? startConversation(message), message, received);
      if (meta.commitlastEditTimestamp) {
        // Ends the span of edits that mergeConversation opened, so the next newer edit time starts
        // again from the one held then. The write goes into the copy made by addMessage, not into
        // the stored record.
        changed.prev_last_edit_timestamp = undefined;
        changed.commited_last_edit_timestamp = undefined;
      }
      // The new state carries over to the next message, so several messages of one chat build on
      // each other.
      next = store(next, known, changed, $feedback);
    }
    return next;
  })
  .add(sharedActions.updateSeenMarker, (state, { chat_id, last_seqno, last_timestamp, $feedback, ...seen }) =>
    patch(state, chat_id, $feedback, known =>
      withOwnSeen(
        {
          ...known,
          last_seqno: maxOrZero(known.last_seqno, last_seqno),
          last_timestamp: maxOrZero(known.last_timestamp, last_timestamp),
        },
        { last_seen_by_me_version: known.last_seen_by_me_version, ...seen },
      ),
    ),
  )
  .add(sharedActions.updateHistoryStartTs, (state, { chatId, timestamp, $feedback }) =>
    patch(state, chatId, $feedback, known => ({
      ...known,
      historyStartTs: maxOrZero(known.historyStartTs, timestamp),
    })),
  )
  .add(sharedActions.updateCounters, (state, { counters, $feedback }) => {
    let next = state;
    for (const update of counters) {
      for (const { chat_id, last_seqno, last_timestamp } of update.conversations) {
        // Raising the last seqno is enough for store to recount: from 20 to 23 with 20 read gives
        // 3 unread.
        next = patch(next, chat_id, $feedback, known => ({
          ...known,
          last_seqno: maxOrZero(known.last_seqno, last_seqno),
          last_timestamp: maxOrZero(known.last_timestamp, last_timestamp),
        }));
      }
    }
    return next;
  })
  .add(sharedActions.removeChat, (state, { chatId }) => state.delete(chatId))
  .add(conversationsActions.updateSeenMarker, (state, { data, own, $feedback }) =>
    patch(state, data.chat_id, $feedback, known =>
      own
        ? withOwnSeen(known, { version: data.version, seqno: data.seqno, timestamp: data.timestamp })
        : {
            ...known,
            last_seen_seqno: maxOrZero(known.last_seen_seqno, data.seqno),
            last_seen_timestamp: maxOrZero(known.last_seen_timestamp, data.timestamp),
          },
    ),
  )
  .add(conversationsActions.setApproval, (state, { data, $feedback }) =>
    patch(state, data.chat_id, $feedback, known => ({ ...known, approved_by_me: data.approved })),
  )
  .add(conversationsActions.setAnchor, (state, { chatId, anchor }) => {
    // Set directly, so neither the unread count nor $feedback is touched. Clearing an anchor that
    // isn't there keeps the state as it is.
    const known = state.get(chatId);
    // Whoever asks for the same message again has left it since: no comparison may swallow that.
    return known && (anchor || known.anchor) ? state.set(chatId, { ...known, anchor }) : state;
  });
