/*
 * Creates, edits and leaves group chats and channels, changes their admins and manages their
 * invite links through the registry. A chat that comes back from the registry is put into the
 * store, so the state follows the answer and is not changed ahead of it. Request errors are caught
 * here and shown as a toast or handed to a callback, so a resolved promise does not mean success.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { getCurrentChatId, navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getChatInviteLink } from "#www/chats/selectors/invite-link.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { AnalyticsEvent } from "#www/foundations/telemetry/analytics-event.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { uiActions } from "#www/state/slices/ui.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import type { ChatFields } from "#www/transport/registry/chat-methods.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { toRegistryApiError } from "#www/transport/registry/registry-error.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { copyWithNotice } from "./copy-text.ts";

export interface NewChat extends ChatFields {
  name: string;
  permissions?: { users: string[]; groups?: number[]; departments?: number[] };
  channel?: boolean;
  is_public?: boolean;
}

/**
 * Uploads the picture and gives the field that refers to it. Without a picture the result is
 * undefined, and spreading that adds no avatar_id to the request.
 */
const withAvatar = async (chatId: string | undefined, avatar: Blob | undefined) =>
  avatar && { avatar_id: (await registryApi.uploadChatAvatar({ chatId, blob: avatar })).avatar_id };

export const createGroupChat =
  (
    fields: NewChat,
    avatar: Blob | undefined,
    onSuccess: (chat: ChatRecord) => void,
    onFailure: () => void,
  ): AppThunk<Promise<void>> =>
  async dispatch => {
    // Declared outside the try block so that only the upload and the creation are covered by it:
    // an error thrown by `onSuccess` is not reported as a failed creation.
    let chat: ChatRecord;
    try {
      chat = await registryApi.createChat({ ...fields, ...(await withAvatar(undefined, avatar)) });
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "createGroupChat" });
      toastService.showError(error, i18n("error.create_chat"));
      onFailure();
      return;
    }
    dispatch(chatsActions.addChat(chat));
    tallyxCounter.reachGoal(fields.channel ? AnalyticsEvent.CREATE_CHANNEL : AnalyticsEvent.CREATE_CHAT);
    onSuccess(chat);
  };

export interface ChatInfoFields {
  name?: string;
  description?: string;
  alias?: string | undefined;
  public?: boolean;
  is_public?: boolean;
  newAvatar?: Blob | undefined;
}

/** `done` gets an error whose code tells which field was refused. */
export const updateChatInfo =
  (
    chatId: string,
    { newAvatar, ...fields }: ChatInfoFields,
    done: (error?: { code: string }) => void = () => {},
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // The stored version goes along with the change; a chat that is not stored counts as version
    // 0.
    const version = getChat(getState(), chatId)?.version ?? 0;
    try {
      // The avatar is uploaded first, as the update needs its id. If the upload fails, the update
      // is not sent and `done` gets the error.
      const change = { ...fields, ...(await withAvatar(chatId, newAvatar)), chatId, version };
      dispatch(chatsActions.addChat(await registryApi.updateChat(change)));
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "updateChatInfo", additional: { chatId } });
      done(toRegistryApiError(error));
      return;
    }
    done();
  };

export interface AdminChange {
  add?: string[];
  remove?: string[];
}

/** Whoever is no admin any more stays a member. */
export const changeChatAdmins =
  (chatId: string, change: AdminChange, done?: (change: AdminChange) => void): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { add = [], remove = [] } = change;
    // Taking admin rights away is sent as `add` too, only with the lower role. In a channel,
    // removing ["b"] sends users.add ["b"] with the role "subscriber".
    const formerRole = isChannelId(chatId) ? "subscriber" : "member";
    const version = getChat(getState(), chatId)?.version;
    const [guids, role] = add.length > 0 ? [add, "admin" as const] : [remove, formerRole as "subscriber" | "member"];
    try {
      const { chat } = await registryApi.changeChatMembers({ chat_id: chatId, version, users: { add: guids }, role });
      dispatch(chatsActions.addChat(chat));
    } catch (error) {
      toastService.showError(error, i18n("error.request"));
      return;
    }
    done?.(change);
  };

/**
 * Names the state of the leave request in the ui slice. The chat id is part of the key, so
 * requests for different chats do not mix.
 */
export const getLeaveRequestKey = (chatId: string): string => `leaveChat:${chatId}`;

export const leaveChat =
  (chatId: string): AppThunk<Promise<void>> =>
  async dispatch => {
    const form = getLeaveRequestKey(chatId);
    dispatch(uiActions.create(form));
    try {
      await registryApi.leaveChat(chatId);
    } catch (error) {
      dispatch(uiActions.error(form));
      toastService.showError(error, i18n("error.leave_chat"));
      return;
    }
    // Leaves the open chat before it is removed from the state, so that the view is not left on a
    // chat that is gone.
    if (getCurrentChatId() === chatId) {
      navigateToRoot();
    }
    // Removal and success go out as one combined action. After a failure neither happens: the chat
    // stays and the request is marked with an error.
    dispatch(combineActions(sharedActions.removeChat(chatId), uiActions.success(form)));
    if (isChannelId(chatId)) {
      tallyxCounter.reachGoal(AnalyticsEvent.CHANNEL_UNSUBSCRIBED, { chatId });
    }
  };

export const copyInviteLink =
  (chatId: string): AppThunk<Promise<boolean>> =>
  (_, getState) =>
    copyWithNotice(getChatInviteLink(getChat(getState(), chatId)), undefined, "chat.link_copied");

/** The old link leads nowhere from now on. */
export const regenerateInviteLink =
  (chatId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      const { invite_hash } = await registryApi.updateInviteHash(chatId);
      // Read after the request and not before it, so that changes to the chat that came in
      // meanwhile are kept. Only the hash is replaced.
      const chat = getChat(getState(), chatId);
      if (chat) {
        dispatch(chatsActions.addChat({ ...chat, invite_hash }));
      }
    } catch (error) {
      toastService.showError(error, i18n("error.request"));
    }
  };

/**
 * The callback also runs on success, with no error, and then shows nothing.
 */
export const setInviteLinkPublic = (chatId: string, isPublic: boolean): AppThunk<Promise<void>> =>
  updateChatInfo(chatId, { public: isPublic }, error => error && toastService.showError(error, i18n("error.request")));
