/*
 * Gives every dispatched action a shared record in which reducers note what they changed, for
 * others to read afterwards. A fresh record is made for each outermost action, while the store's
 * companions in `$meta` are by default the same object every time. All parts of a combined action
 * refer to one record, so their notes add up.
 */
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { type AppAction, type DispatchedAction, isCombinedAction } from "./actions.ts";
import { type StoreMeta, storeMeta } from "./store-meta.ts";

/**
 * Kept in a set, which compares objects by identity, so two records with equal fields both stay.
 */
export interface MissingReactions {
  chatId: string;
  timestamp: number;
  source?: string | undefined;
  reactions: number[];
  oldReactions: number[];
}

/** What one dispatch changed: recipes fill it, derived indexes and effects read it. */
export interface Feedback {
  chatIdsWithOrganizationsChanged: Set<string>;
  addedThreadsIds: Set<string>;
  deletedMessages: Set<MessageKey>;
  removedChats: Set<string>;
  changedChatIds: Set<string>;
  addedChatIds: Set<string>;
  changedUnreadCounterChatIds: Set<string>;
  usersNeededUpdates: Set<string>;
  a11yLogNewMessageCount: Map<string, number>;
  importanceMessagesChanged: Map<string, Map<number, boolean>>;
  meetingsChangedChatId: Set<string>;
  meetingsParticipantCountChanged: Set<string>;
  endedMeetingsIds: Set<string>;
  editedMessages: Set<MessageKey>;
  /** Lists: the first synchronisation brings thousands, each once. */
  lastMessageSent: MessageKey[];
  loadedLastMessageChatIds: string[];
  missingReactions: Set<MissingReactions>;
  unseenChats: Set<string>;
  removedThreadIds: Set<string>;
  updatedEphemeralMessages: Set<MessageRecord>;
  deletedEphemeralMessages: Set<{ messageId: string }>;
  /** Of this user, on their way to the backend. */
  queuedMessages: Set<MessageRecord>;
  /** No longer on their way: the backend has them, or the user gave them up. */
  settledMessages: Set<MessageRecord>;
  /**
   * A plain boolean, so it has to be set on the shared record itself; a copy of the record would
   * lose the change.
   */
  foldersMeta: boolean;
  removedFromFolderChatIds: Map<number, Set<string>>;
  meetingStatusChanged: Set<string>;
  mentionsChanged: Set<string>;
  mutingsChanged: Set<string>;
}

export function createFeedback(): Feedback {
  // Every collection starts empty and the flag false, so a recipe can add to a set or list without
  // checking that it exists.
  return {
    chatIdsWithOrganizationsChanged: new Set(),
    addedThreadsIds: new Set(),
    deletedMessages: new Set(),
    removedChats: new Set(),
    changedChatIds: new Set(),
    addedChatIds: new Set(),
    changedUnreadCounterChatIds: new Set(),
    usersNeededUpdates: new Set(),
    a11yLogNewMessageCount: new Map(),
    importanceMessagesChanged: new Map(),
    meetingsChangedChatId: new Set(),
    meetingsParticipantCountChanged: new Set(),
    endedMeetingsIds: new Set(),
    editedMessages: new Set(),
    lastMessageSent: [],
    loadedLastMessageChatIds: [],
    missingReactions: new Set(),
    unseenChats: new Set(),
    removedThreadIds: new Set(),
    updatedEphemeralMessages: new Set(),
    deletedEphemeralMessages: new Set(),
    queuedMessages: new Set(),
    settledMessages: new Set(),
    foldersMeta: false,
    removedFromFolderChatIds: new Map(),
    meetingStatusChanged: new Set(),
    mentionsChanged: new Set(),
    mutingsChanged: new Set(),
  };
}

export function attachFeedback<A extends AppAction>(
  action: A,
  feedback: Feedback = createFeedback(),
  meta: StoreMeta = storeMeta,
): A & DispatchedAction {
  if (isCombinedAction(action)) {
    // The record is handed down explicitly. Without it each part would get a new one by default,
    // and readers of the outer action would miss what the recipes of the parts noted.
    for (const part of action.combined) attachFeedback(part, feedback, meta);
  }
  // The action is changed in place, not copied, so the caller's object carries both fields from
  // here on, and attaching again replaces them.
  return Object.assign(action, { $feedback: feedback, $meta: meta });
}
