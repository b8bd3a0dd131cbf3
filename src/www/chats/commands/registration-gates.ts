/*
 * Guards actions by the registration status of the account. ensurePhoneConfirm covers writing and
 * may have to fetch the partner first, which makes it asynchronous; ensureCanReact applies looser
 * rules to reactions, and requireLogin turns away only anonymous users. A permitted action runs
 * directly, while sign-in prompts go through askToLogIn, which hands its parameters to
 * requestLogin once the user confirms.
 */
import { AppError } from "#shared/errors/loggable-error.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import { isBusinessChatId, isPrivateChatId, partnerGuidFromChatId } from "#www/chats/model/chat-id.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { isAnonymousStatus, isLimitedStatus, isRegisteredStatus } from "#www/chats/model/user-model.ts";
import { chatsPorts } from "#www/chats/ports.ts";
import { getChatRegistrationStatus } from "#www/chats/selectors/chat-organizations.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import {
  admitsLimitedAccounts,
  admitsReactionsOfAll,
  isExemptChatId,
} from "#www/chats/selectors/registration-selectors.ts";
import { isCurrentUserAnonymous, isCurrentUserRegistered } from "#www/chats/selectors/user-selectors.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { fetchUser } from "./fetch-user.ts";
import { type LoginParams, requestLogin } from "./request-login.ts";

/**
 * Handed to onFailure as a value; the gate itself does not throw it.
 */
export class PhoneNotConfirmedError extends AppError {
  constructor() {
    super("Phone not confirmed", { level: "info" });
  }
}

export interface PhoneGate {
  chatId?: string | undefined;
  /** For the log of the sign-in. */
  source?: string;
  /**
   * Replaces both onFailure and the phone prompt for accounts that are not anonymous. It is not
   * called when the partner lookup fails.
   */
  onPhoneRequired?: () => void;
}

/** Answers `preventDefault` to deal with the refusal itself. */
export type GateFailure = (error: PhoneNotConfirmedError) => { preventDefault?: boolean } | undefined;

const askToLogIn = (textKey: string, params: LoginParams): AppThunk =>
  chatsPorts.openConfirmPopup({
    children: i18n(textKey),
    confirmText: i18n("common.auth.confirm"),
    size: "md",
    onConfirm: () => requestLogin(params),
  });

/**
 * Without a chat only the user's own registration counts. With one, a single reason is enough: a
 * limited account may write where limited accounts are admitted, or in an exempt or business chat.
 */
function mayWrite(state: RootState, chatId: string | undefined): boolean {
  if (chatId === undefined) {
    return isCurrentUserRegistered(state);
  }
  const status = getChatRegistrationStatus(state, chatId);
  return (
    isRegisteredStatus(status) ||
    (isLimitedStatus(status) && admitsLimitedAccounts(state, chatId)) ||
    isExemptChatId(state, chatId) ||
    isBusinessChatId(chatId)
  );
}

/** Runs the action when the account may write; otherwise leads to signing in or to confirming the phone. */
export const ensurePhoneConfirm =
  (action: () => void, gate: PhoneGate = {}, onFailure?: GateFailure): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    const { chatId, source, onPhoneRequired } = gate;
    if (mayWrite(state, chatId)) {
      action();
      return;
    }
    // Undefined for anything but a private chat, which skips the lookup below.
    const partnerGuid = chatId && isPrivateChatId(chatId) ? partnerGuidFromChatId(chatId, state.authId) : undefined;
    if (partnerGuid) {
      try {
        // A robot may be written to even by an account that mayWrite has refused, so the partner
        // has to be known before any prompt appears.
        const partner = await dispatch(fetchUser({ guid: partnerGuid, isRobotCheck: true }));
        if (partner?.is_robot) {
          action();
          return;
        }
      } catch (error) {
        logAppError(error, { source: "backend", sourceMethod: "ensurePhoneConfirm", additional: { partnerGuid } });
        // With the partner unknown no prompt is shown, whatever onFailure answers; the error is
        // only logged and reported.
        onFailure?.(new PhoneNotConfirmedError());
        return;
      }
    }
    const isAnonymous = isCurrentUserAnonymous(state);
    // The order matters: onPhoneRequired takes the case over without onFailure being asked.
    // Otherwise onFailure may stop the default, and only then does the sign-in or the phone prompt
    // follow.
    if (onPhoneRequired && !isAnonymous) {
      onPhoneRequired();
    } else if (onFailure?.(new PhoneNotConfirmedError())?.preventDefault) {
      // The caller shows the way on.
    } else if (isAnonymous) {
      // Read from the current state, since the draft may have changed while the partner was being
      // fetched.
      const text = chatId && getState().compose.get(chatId)?.text;
      const target = partnerGuid ? { guid: partnerGuid } : { chatId };
      // Missing parts are left out as keys. A draft "hello" in a private chat without a source
      // gives the partner's guid and cgiParams with that text, and nothing else.
      const params = { ...target, ...(source && { source }), ...(text && { cgiParams: { text } }) };
      dispatch(askToLogIn("common.auth.request", params));
    } else {
      dispatch(chatsPorts.openPhoneConfirm(gate, { fullscreen: false }));
    }
  };

export const requireLogin =
  (action: () => void, params: LoginParams = {}): AppThunk =>
  (dispatch, getState) => {
    // Only anonymity counts here, so a limited account passes without confirming its phone.
    if (isCurrentUserAnonymous(getState())) {
      dispatch(askToLogIn("common.auth.request", params));
    } else {
      action();
    }
  };

export const ensureCanReact =
  (key: MessageKey, action: () => void): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    // For a message that is not in the store neither the action nor a prompt follows.
    if (!getMessage(state, key)) {
      return;
    }
    const { chatId } = key;
    const status = getChatRegistrationStatus(state, chatId);
    // Unlike in mayWrite, a limited account needs no special admission from the chat.
    const isKnown = isRegisteredStatus(status) || isLimitedStatus(status);
    if (isKnown || isExemptChatId(state, chatId) || admitsReactionsOfAll(state, chatId)) {
      action();
    } else if (isAnonymousStatus(status)) {
      const inviteHash = getChat(state, chatId)?.invite_hash ?? "";
      const source = "web_messenger__reactions-auth";
      dispatch(askToLogIn("common.auth.reaction", { source, inviteHash, autoJoin: false }));
    }
  };
