/*
 * Picks the language a chat is to be translated into, or nothing. getTranslationLangForChat needs
 * both the chat's capability and the right on its record. getShownTranslationLang also respects
 * the user's wish to see the originals, so the two differ only while that wish is set.
 */
import { hasTranslateRight } from "#www/chats/model/chat-relations.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import type { RootState } from "#www/state/types.ts";
import { canTranslateChat } from "./chat-capabilities.ts";
import { getChat } from "./chat-selectors.ts";

/** Until the user asks for the original texts. */
export const isChatTranslationShown = (state: RootState, chatId: string): boolean =>
  !state.translations.showUntranslatedByChatId[chatId];

/**
 * The test flag outranks the usual one.
 */
const getTargetLang = (state: RootState): string | undefined =>
  getExperimentFlag(state, "translationLangCodeForTest") ||
  getExperimentFlag(state, "translationLangCode") ||
  undefined;

export const getTranslationLangForChat = (state: RootState, chatId: string): string | undefined =>
  canTranslateChat(state, chatId) && hasTranslateRight(getChat(state, chatId)) ? getTargetLang(state) : undefined;

export const getShownTranslationLang = (state: RootState, chatId: string): string | undefined =>
  isChatTranslationShown(state, chatId) ? getTranslationLangForChat(state, chatId) : undefined;
