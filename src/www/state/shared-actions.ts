/*
 * Declares actions that reach beyond a single slice: createPrivateChat and updateHistory feed both
 * the chat records and the name lookups, and removeChat drops a chat together with its composer
 * entry. The creators only shape their arguments into payloads, and some carry no payload at all.
 * State changes happen in the reducers that register for these actions, so a renamed payload field
 * has to be followed into each of them.
 */
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { HistoryRecord } from "#www/chats/model/conversation-record.ts";
import type { CountersUpdate } from "#www/chats/model/message-counters.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { ContactRecord, UserRecord } from "#www/chats/model/user-record.ts";
import { createActionNamespace } from "./toolkit/actions.ts";

/**
 * Each part is optional because an update may carry only some of them. The chats reducers treat
 * absent lists as empty, so a part left out changes nothing there.
 */
export interface HistoryUpdate {
  histories?: HistoryRecord[] | undefined;
  chats?: ChatRecord[] | undefined;
  users?: UserRecord[] | undefined;
  user?: UserRecord | undefined;
  authId?: string | undefined;
  /** Chats to forget because a complete answer no longer names them. */
  cleanup?: ReadonlySet<string> | undefined;
  preventA11yLog?: boolean | undefined;
  maxHistoryTimestamp?: number | undefined;
  source?: string | undefined;
}

/**
 * replaceMessages falls back to an empty object, so flags can be read without checking that `meta`
 * exists; one left out reads as undefined and counts as off.
 */
export interface ReplaceMessagesMeta {
  isOwnMessage?: boolean;
  /** Stores the messages even when they bring nothing new. */
  force?: boolean;
  commitlastEditTimestamp?: boolean;
  preventImportanceChangeEvent?: boolean;
}

/** What a read position can say; absent fields stay as they are. */
export interface SeenMarkerUpdate {
  chat_id: string;
  last_seqno?: number;
  last_timestamp?: number;
  last_seen_by_me_seqno?: number;
  last_seen_by_me_timestamp?: number;
  last_seen_by_me_version?: number;
}

const shared = createActionNamespace("shared");

/**
 * In updateEphemeral `extra` is spread after `message`, so a `message` key inside `extra` would
 * replace the record passed first.
 */
export const sharedActions = {
  replaceMessages: shared.createAction(
    "replaceMessages",
    (messages: MessageRecord[], authId: string, meta: ReplaceMessagesMeta = {}, source?: string) => ({
      messages,
      source,
      authId,
      meta,
    }),
  ),
  updateHistory: shared.createAction("updateHistory", (update: HistoryUpdate) => update),
  updateSeenMarker: shared.createAction("updateSeenMarker", (marker: SeenMarkerUpdate) => marker),
  removeChat: shared.createAction("removeChat", (chatId: string) => ({ chatId })),
  setRecommendedChats: shared.createAction("setRecommendedChats", (chats: ChatRecord[]) => ({ chats })),
  createPrivateChat: shared.createAction(
    "createPrivateChat",
    (created: { user: UserRecord; chat: ChatRecord }) => created,
  ),
  beforeHistoryChanged: shared.createAction("beforeHistoryChanged"),
  setContacts: shared.createAction("setContacts", (contacts: ContactRecord[]) => ({ contacts })),
  purgeContacts: shared.createAction("purgeContacts"),
  updateHistoryStartTs: shared.createAction(
    "updateHistoryStartTs",
    (chatId: string, timestamp: number, seqNo: number) => ({ chatId, timestamp, seqNo }),
  ),
  updateCounters: shared.createAction(
    "updateCounters",
    (counters: CountersUpdate[], persist: boolean, source?: string) => ({ counters, persist, source }),
  ),
  bootstrapSync: shared.createAction("bootstrapSync"),
  updateEphemeral: shared.createAction("updateEphemeral", (message: MessageRecord, extra: object = {}) => ({
    message,
    ...extra,
  })),
};
