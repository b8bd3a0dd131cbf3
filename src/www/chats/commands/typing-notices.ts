/*
 * Tells the backend that the user is writing or uploading, at most once per interval for each
 * chat. Both commands skip empty texts and chats that have yet to be created, and both go through
 * sendNotice, which keeps the time of the last notice.
 */
import { supportsInlineSuggest } from "#www/chats/model/chat-model.ts";
import { getTypingEnhancedConfig } from "#www/chats/selectors/chat-capabilities.ts";
import { getChat, needsChatCreation } from "#www/chats/selectors/chat-selectors.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { inlineSuggestTiming } from "#www/foundations/telemetry/suggest-timings.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

/**
 * By chat id, in milliseconds. Composing and uploading share the entry, so a notice of one kind
 * holds back the other.
 */
const lastNotices = new Map<string, number>();

/** Others see that the user writes for as long as a notice counts, so one in that time is enough. */
const sendNotice = (chatId: string, interval: number, text?: string): void => {
  const now = Date.now();
  // With an interval of 3000 and a notice at 10000, a call at 12999 is dropped and one at 13000
  // goes out. A chat without an entry counts from 0, so its first notice passes.
  if (now - (lastNotices.get(chatId) ?? 0) < interval) {
    return;
  }
  // Noted before the request is made, so a failed notice also holds back the next one.
  lastNotices.set(chatId, now);
  messengerApi
    .sendTyping(chatId, text === undefined ? {} : { text })
    .catch(error => logAppError(error, { level: "info", source: "backend", sourceMethod: "sendTyping" }));
};

/** Bots that suggest how to go on get the text as well. */
export const sendComposeTyping =
  (chatId: string, text: string): AppThunk =>
  (_, getState) => {
    const state = getState();
    if (!text || needsChatCreation(state, chatId)) {
      return;
    }
    const enhanced = supportsInlineSuggest(getChat(state, chatId)) ? getTypingEnhancedConfig(state) : undefined;
    // Both limits are inclusive: with 3 and 100, a text of 3 or 100 characters is sent along,
    // while one of 2 or 101 gives a plain notice.
    if (enhanced && text.length >= enhanced.symbols_min && text.length <= enhanced.symbols_max) {
      inlineSuggestTiming.start();
      sendNotice(chatId, enhanced.throttling_ms, text);
    } else {
      sendNotice(chatId, appConfig.get("typingInterval"));
    }
  };

export const sendUploadTyping =
  (chatId: string, text: string): AppThunk =>
  (_, getState) => {
    if (text && !needsChatCreation(getState(), chatId)) {
      sendNotice(chatId, appConfig.get("typingInterval"));
    }
  };
