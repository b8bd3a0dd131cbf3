/*
 * Joins the user to a chat by invite hash and tracks the request in the ui slice under a key built
 * from that hash. joinChatByInviteHash sends the request; the two commands after it decide whether
 * it may run. An anonymous user is sent to sign in and joins nothing in that call. After the
 * sign-in, joinAutomatically joins only if takeAutoJoin accepts the pair of hashes.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { isCurrentUserAnonymous } from "#www/chats/selectors/user-selectors.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { AnalyticsEvent } from "#www/foundations/telemetry/analytics-event.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { uiActions } from "#www/state/slices/ui.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { takeAutoJoin } from "./auto-join.ts";
import { ensurePhoneConfirm } from "./registration-gates.ts";
import { requestLogin } from "./request-login.ts";

export const getJoinRequestKey = (hash: string): string => `joinChat:${hash}`;

/**
 * A failure is logged and shown here and then thrown again, so callers must handle the rejection
 * but need no toast of their own.
 */
export const joinChatByInviteHash =
  (hash: string): AppThunk<Promise<ChatRecord>> =>
  async dispatch => {
    const form = getJoinRequestKey(hash);
    dispatch(uiActions.create(form));
    try {
      const chat = await registryApi.joinByHash(hash);
      dispatch(combineActions(chatsActions.addChat(chat), uiActions.success(form)));
      if (isChannelId(chat.chat_id)) {
        tallyxCounter.reachGoal(AnalyticsEvent.CHANNEL_SUBSCRIBED, { chatId: chat.chat_id });
      }
      return chat;
    } catch (error) {
      dispatch(uiActions.error(form));
      toastService.showError(error, i18n("error.join_chat"));
      logAppError(error, { sourceMethod: "joinChatByInviteHash" });
      throw error;
    }
  };

export interface JoinRequest {
  chatId: string;
  inviteHash: string;
  source?: string;
  /** The user was sent to sign in; the join follows after that. */
  onLogin?: () => void;
  /**
   * Neither this nor onFailure is called when the user is sent to sign in.
   */
  onSuccess?: (chat: ChatRecord) => void;
  onFailure?: (error: unknown) => void;
}

/** Channels are open to every account; elsewhere a phone has to be confirmed before one speaks. */
export const joinChatWithLogin =
  ({
    chatId,
    inviteHash,
    source = "web_messenger__login",
    onLogin,
    onSuccess = () => {},
    onFailure = () => {},
  }: JoinRequest): AppThunk =>
  (dispatch, getState) => {
    if (isCurrentUserAnonymous(getState())) {
      requestLogin({ chatId, inviteHash, source, autoJoin: true });
      onLogin?.();
      return;
    }
    const join = () => {
      // With both handlers in one `then`, an error thrown by onSuccess does not end up in
      // onFailure.
      dispatch(joinChatByInviteHash(inviteHash)).then(onSuccess, onFailure);
    };
    if (isChannelId(chatId)) {
      join();
    } else {
      // A refusal at the phone step reaches the caller through the same onFailure as a failed
      // join.
      const refuse = (error: unknown) => {
        onFailure(error);
        return undefined;
      };
      void dispatch(ensurePhoneConfirm(join, { chatId, source: "web_messenger__join_chat" }, refuse));
    }
  };

/** Joins after a sign-in that the user began in order to join; a link alone cannot make anybody join. */
export const joinAutomatically =
  (inviteHash: string, autoJoinHash: string): AppThunk =>
  dispatch => {
    if (takeAutoJoin(inviteHash, autoJoinHash)) {
      // The error was already logged and shown; the empty catch just prevents an unhandled
      // rejection.
      dispatch(joinChatByInviteHash(inviteHash)).catch(() => {});
    }
  };
