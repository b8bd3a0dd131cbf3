/*
 * Keeps a chat subscribed to translations while they are shown, and offers a button that switches
 * between translation and original. The store holds both facts, whether the chat has a translation
 * language and whether the translation is shown.
 */
import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { subscribeToTranslations } from "#www/chats/commands/subscribe-to-translations.ts";
import { getTranslationLangForChat, isChatTranslationShown } from "#www/chats/selectors/translation-selectors.ts";
import { translationsActions } from "#www/state/slices/translations.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ChatBarLayout, SecondDescription } from "./chat-bar.tsx";

/** Says that others' words are translated, and leads to what they wrote and back. */
export function TranslationBar({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const isTranslated = useAppSelector(state => getTranslationLangForChat(state, chatId) !== undefined);
  const isShown = useAppSelector(state => isChatTranslationShown(state, chatId));
  useEffect(() => {
    // What the dispatch returns becomes the effect's cleanup, so it runs on unmount, for another
    // chat, and when the originals are shown.
    if (isTranslated && isShown) return dispatch(subscribeToTranslations(chatId));
  }, [dispatch, chatId, isTranslated, isShown]);
  // This looks at the language alone: while originals are shown the bar must stay, as it holds the
  // way back.
  if (!isTranslated) return null;
  return (
    <ChatBarLayout
      border
      rightAddon={
        <Button
          withoutBackground
          text={i18n(`translations.chat_bar.${isShown ? "show_original" : "translate"}_button`)}
          onClick={() => dispatch(translationsActions.toggleShowTranslatedChat(chatId))}
          uiLoggerScope="btn_toggle_translation"
        />
      }
      testTag="translation-bar"
    >
      {isShown && <SecondDescription>{i18n("translations.chat_bar.translate_info")}</SecondDescription>}
    </ChatBarLayout>
  );
}
