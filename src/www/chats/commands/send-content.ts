/*
 * Sends messages that come from buttons, stickers, bot commands and forwards instead of from typed
 * text. The senders here end in sendContent, which makes a local message, puts it into the chat as
 * pending and hands it to sendChatMessage for delivery. Where the chat may not exist yet,
 * ensureChatThen runs first and dispatches the sending afterwards. Callback data travels beside
 * the content as a custom payload. Failures while the message is being made show a toast and are
 * logged, and do not reach the caller.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { makeTextContent } from "#www/chats/model/match-message-content.ts";
import type { InlineButton } from "#www/chats/model/message-buttons.ts";
import type { MessageData, MessageKey } from "#www/chats/model/message-record.ts";
import { openLink } from "#www/chats/navigation/open-link.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import type { AppThunk } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { createLocalMessage } from "./create-local-message.ts";
import { ensureChatThen } from "./ensure-chat.ts";
import { insertPendingMessage } from "./insert-pending-message.ts";
import { sendChatMessage } from "./send-chat-message.ts";

interface SendOptions {
  /**
   * Goes along with the delivery and is not part of the local message's content.
   */
  readonly customPayload?: object;
  readonly forwarded?: readonly MessageKey[];
}

/** Sends something that does not come from the composer, and leaves what stands there alone. */
export const sendContent =
  (chatId: string, content: MessageData | undefined, { customPayload, forwarded }: SendOptions = {}): AppThunk =>
  (dispatch, getState) => {
    try {
      // A forward may come without content of its own: forwardToSaved passes undefined and only
      // the key of the message.
      const message = createLocalMessage(getState(), chatId, content, { forwarded, initTimestamp: Date.now() });
      // Insertion comes before sending, because sendChatMessage expects a message that already
      // stands in the chat.
      dispatch(insertPendingMessage(message));
      dispatch(sendChatMessage({ data: message, customPayload }));
    } catch (error) {
      toastService.showError(error, i18n("error.default"));
      logAppError(error, { sourceMethod: "sendContent", additional: { chatId } });
    }
  };

/** Keeps a message in the user's chat with themselves. */
export const forwardToSaved =
  (key: MessageKey): AppThunk =>
  (dispatch, getState) => {
    const { authId } = getState();
    // The private chat with oneself has the user's own id on both sides.
    const savedId = makePrivateChatId(authId, authId);
    const send: AppThunk = () => {
      dispatch(sendContent(savedId, undefined, { forwarded: [key] }));
      // Shown as soon as the message is handed over, without waiting for its delivery.
      toastService.show(i18n("chat.message_saved"));
    };
    dispatch(ensureChatThen(savedId, send, error => toastService.showError(error, i18n("error.request"))));
  };

/**
 * The inner thunk is only built here; it reads the state and makes the message when ensureChatThen
 * dispatches it.
 */
export const sendBotCommand = (chatId: string, text: string): AppThunk =>
  ensureChatThen(chatId, sendContent(chatId, makeTextContent(text)));

export const sendTextWithCallbackData = (chatId: string, text: string, callbackData: unknown): AppThunk =>
  sendContent(chatId, makeTextContent(text), { customPayload: { callback_data: callbackData } });

/** A sticker that the composer suggested takes the place of the words that it was suggested for. */
export const sendSticker =
  (chatId: string, packId: string, sticker: { id: string }, isSuggested = false): AppThunk =>
  dispatch => {
    if (isSuggested) {
      // Only a suggested sticker empties the composer; one picked otherwise leaves the text there.
      dispatch(composeActions.clear({ chatId, restorePrevState: false }));
    }
    dispatch(ensureChatThen(chatId, sendContent(chatId, { sticker: { id: sticker.id, set_id: packId } })));
  };

export interface InlineSuggestion {
  title: string;
  callbackData?: unknown;
}

/** The user takes the answer that a bot offers in the composer. */
export const submitInlineSuggest =
  (chatId: string, { title, callbackData }: InlineSuggestion): AppThunk =>
  dispatch => {
    dispatch(composeActions.clear({ chatId, restorePrevState: false }));
    dispatch(sendTextWithCallbackData(chatId, title, callbackData));
  };

/** A button under a bot's message: opens its link, or answers the bot with its text. */
export const submitMessageButton =
  (key: MessageKey, { url, text, title, callbackData }: InlineButton): AppThunk =>
  (dispatch, getState) => {
    // A link wins over an answer: a button with both a url and callback data only opens the link.
    if (url) {
      openLink(url);
    } else if (getMessage(getState(), key)) {
      // An empty text falls back to the title. Nothing is sent once the message with the button
      // has left the store.
      dispatch(sendTextWithCallbackData(key.chatId, text || title, callbackData));
    }
  };
