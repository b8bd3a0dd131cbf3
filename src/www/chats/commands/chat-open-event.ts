import { i18n } from "#shared/i18n/i18n.ts";
import { chatSupportsEvent, SupportedEventType } from "#www/chats/model/chat-model.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { ensureChat } from "./ensure-chat.ts";

type ChatEvent = (typeof SupportedEventType)[keyof typeof SupportedEventType];

const clientInfo = () => ({
  Locale: i18n.locale() ?? "",
  ServiceName: "WEB" as const,
  Target: "",
  UserAgent: navigator.userAgent,
});

/** Tells a bot that the user looks at its chat, so that it can greet. */
export const sendChatOpenClientMessage =
  (chatId: string, chatOpenType: ChatEvent = SupportedEventType.OPEN): AppThunk =>
  dispatch => {
    const send = async (error?: unknown) => {
      if (error !== undefined) {
        logAppError(error, { sourceMethod: "sendChatOpenBotRequest" });
        return;
      }
      try {
        await retry(() => messengerApi.sendChatOpen({ chatId, chatOpenType, clientInfo: clientInfo() }));
      } catch (sendError) {
        logAppError(sendError, { sourceMethod: "sendHelloMessage" });
      }
    };
    dispatch(ensureChat(chatId, send, true));
  };

const debounceWindow = 10_000;
const lastRequests = new Map<string, number>();

/** Only bots that asked for the event get it, and not again for who goes back and forth. */
export const requestChatOpen =
  (chatId: string, chatOpenType: ChatEvent = SupportedEventType.OPEN): AppThunk =>
  (dispatch, getState) => {
    const now = Date.now();
    for (const [id, time] of lastRequests) {
      if (now - time >= debounceWindow) {
        lastRequests.delete(id);
      }
    }
    if (!lastRequests.has(chatId) && chatSupportsEvent(chatOpenType, getChat(getState(), chatId))) {
      lastRequests.set(chatId, now);
      dispatch(sendChatOpenClientMessage(chatId, chatOpenType));
    }
  };

/** After a lost connection the bot may have missed that its chat is open. */
export const sendChatOpenAfterSync = (chatId: string): AppThunk => requestChatOpen(chatId, SupportedEventType.SYNC);
