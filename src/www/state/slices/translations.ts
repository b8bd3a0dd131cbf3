/*
 * Remembers by chat and by message which way the reader has switched between translation and
 * original. The two records have opposite senses: true shows the original for a chat, but the
 * translation for a message.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface TranslationsState {
  showUntranslatedByChatId: Record<string, boolean | undefined>;
  showTranslatedByMessageHash: Record<string, boolean | undefined>;
}

const translations = createActionNamespace("translations");

export const translationsActions = {
  toggleShowTranslatedChat: translations.createAction("toggleShowTranslatedChat", (chatId: string) => ({ chatId })),
  toggleShowTranslatedMessage: translations.createAction("toggleShowTranslatedMessage", (messageHash: string) => ({
    messageHash,
  })),
};

export const translationsReducer = createSliceReducer<TranslationsState>({
  showUntranslatedByChatId: {},
  showTranslatedByMessageHash: {},
})
  .add(translationsActions.toggleShowTranslatedChat, ({ showUntranslatedByChatId }, { chatId }) => {
    // A chat without an entry counts as false, so the first toggle stores true. The second stores
    // false and keeps the key.
    showUntranslatedByChatId[chatId] = !showUntranslatedByChatId[chatId];
  })
  .add(translationsActions.toggleShowTranslatedMessage, ({ showTranslatedByMessageHash }, { messageHash }) => {
    showTranslatedByMessageHash[messageHash] = !showTranslatedByMessageHash[messageHash];
  });
