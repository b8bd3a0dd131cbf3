/*
 * Applies server events about the user's membership and about changed members or roles to the
 * store. Whether the chat is already stored decides the path: a known chat is changed in place, an
 * unknown one is handed to processAddedChat. A removal either leaves the chat with reduced
 * relations or drops it and leaves its page.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { ChatRight, hasRight } from "#www/chats/model/chat-rights.ts";
import { getCurrentChatId, navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { getChat, getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { areNotificationsEnabled, isWebPushEnabled } from "#www/chats/selectors/local-settings-selectors.ts";
import type { RemovedFromChat, SyncData } from "#www/chats/server-events/server-event-handlers.ts";
import { processAddedChat } from "#www/state/controllers/process-added-chat.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import type { AppThunk } from "#www/state/types.ts";
import { getRelationFromApi } from "#www/transport/wire/chat-readers.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { sendDesktopNotification } from "./desktop-notification.ts";

/** A known chat takes its new relations at once; a new one comes with its history. */
export const handleYouAdded =
  (chat: ChatRecord): AppThunk =>
  (dispatch, getState) => {
    if (getChat(getState(), chat.chat_id)) {
      dispatch(chatsActions.addChat(chat));
    } else {
      processAddedChat({ dispatch, getState }, { chatId: chat.chat_id, source: "statesync_you_added" });
    }
  };

export const handleYouAddedToThread =
  ({ thread_id: threadId, chat_member: member }: SyncData<"you_added_to_thread">, selfInitiated: boolean): AppThunk =>
  (dispatch, getState) => {
    if (getChat(getState(), threadId)) {
      // An event without a member changes nothing for a known thread.
      if (member) {
        dispatch(chatsActions.setRelations(threadId, getRelationFromApi(member)));
      }
      return;
    }
    // Called with undefined, this means success. A notification then appears only if somebody else
    // added the user, notifications are on and web push is off.
    const callback = (error: unknown) => {
      if (error !== undefined) {
        toastService.showError(error, i18n("error.request"));
      } else if (!selfInitiated && areNotificationsEnabled(getState()) && !isWebPushEnabled(getState())) {
        dispatch(sendDesktopNotification({ source: "statesync_you_added_to_thread", data: { chatId: threadId } }));
      }
    };
    processAddedChat({ dispatch, getState }, { chatId: threadId, source: "statesync_you_added_to_thread", callback });
  };

/** Whoever may still read or join sees the chat as a preview; for others it is gone. */
export const handleYouRemoved =
  ({ chatId, relation, silent, selfRemoved, withClearEditor = true }: RemovedFromChat): AppThunk =>
  (dispatch, getState) => {
    // The state is read once, before anything is dispatched, so the title is still there for the
    // notification.
    const state = getState();
    if (!silent && !selfRemoved && state.localSettings.enableNotifications && getChat(state, chatId)) {
      const chatName = getChatTitle(state, chatId, true);
      dispatch(sendDesktopNotification({ source: "statesync_you_removed", data: { chatId, chatName } }));
    }
    // One of the two rights is enough: a relation with JOIN but not READ keeps the chat. A missing
    // relation counts as unreachable.
    const isReachable = !!relation && [ChatRight.JOIN, ChatRight.READ].some(right => hasRight(relation.rights, right));
    if (isReachable) {
      dispatch(chatsActions.setRelations(chatId, relation));
    } else {
      // The page is left before the chat is removed, so that it does not stay open on a chat the
      // store no longer holds.
      if (getCurrentChatId() === chatId) {
        navigateToRoot();
      }
      dispatch(sharedActions.removeChat(chatId));
    }
    // This runs on both paths, so a chat that stays as a preview loses its draft too unless the
    // caller passes false.
    if (withClearEditor) {
      dispatch(composeActions.clear({ chatId, restorePrevState: false }));
    }
  };

/** A chat that is not known yet comes whole instead of by its changes. */
const whenChatIsKnown =
  (chatId: string, source: string, done: () => void): AppThunk =>
  (dispatch, getState) => {
    if (getChat(getState(), chatId)) {
      done();
    } else {
      processAddedChat({ dispatch, getState }, { chatId, source });
    }
  };

/**
 * `done` runs at once and only for a known chat; for an unknown one it is not called, as the
 * loaded chat takes the place of the change.
 */
export const handleMembersChanged = (data: SyncData<"members_changed_v2">, done: () => void): AppThunk =>
  whenChatIsKnown(data.chat_id, "statesync_members_changed", done);
export const handleRolesChanged = (data: SyncData<"roles_changed">, done: () => void): AppThunk =>
  whenChatIsKnown(data.chat_id, "statesync_roles_changed", done);
