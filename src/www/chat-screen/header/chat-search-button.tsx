/*
 * Shows the search button of a chat or thread and binds its keyboard shortcut. The id picks one of
 * two fixed sets of hotkey, hint, label and test tag, and both the key and the click run the same
 * function. The hint lives outside React and is read as an external store.
 */
import { useSyncExternalStore } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { needsChatCreation } from "#www/chats/selectors/chat-selectors.ts";
import { openChatSearch } from "#www/search/actions/open-chat-search.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { HotkeyBadge } from "#www/shell/components/hotkey-hint/hotkey-badge.tsx";
import { createHotkeyHint } from "#www/shell/components/hotkey-hint/hotkey-hint.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";

/**
 * Kept at module level so that the hint is created once; a hint made while rendering would be a
 * new store for React to subscribe to each time.
 */
const inChat = {
  hotkey: "FocusMessagesSearch",
  hint: createHotkeyHint("FocusMessagesSearch"),
  hintText: "F",
  labelKey: "chat_info.search_in_chat",
  testTag: "chat-header-search",
} as const;
const inThread = {
  hotkey: "FocusThreadMessagesSearch",
  hint: createHotkeyHint("FocusThreadMessagesSearch"),
  hintText: "Shift + F",
  labelKey: "chat_info.search_in_thread",
  testTag: "thread-header-search",
} as const;

/** Finds messages of the chat or thread; the hint shows while its modifier key is held. */
export function ChatSearchButton({ chatId }: { chatId: string }) {
  const getTabIndex = useGetTabIndex();
  const isEmpty = useAppSelector(state => needsChatCreation(state, chatId));
  // Both sets have the same fields, so the code below need not know which kind of chat it serves.
  const { hotkey, hint, hintText, labelKey, testTag } = isThreadId(chatId) ? inThread : inChat;
  const isHintVisible = useSyncExternalStore(hint.subscribe, hint.isVisible);
  // Stands after the hooks, which have to run in the same order at each render. Returning null
  // also leaves out AppHotkey, so the shortcut is absent together with the button.
  if (isEmpty || !isScreenBuilt("quickAccessPanel")) return null;
  const open = () => openChatSearch(chatId);
  return (
    <>
      <AppHotkey name={hotkey} eventName="keydown" preventDefault noRepeats listener={open} />
      <SpriteIconButton
        iconId="search-outline"
        ARIALabel={i18n(labelKey)}
        ARIAHasPopup="dialog"
        tabIndex={getTabIndex(TabIndexSlot.CHAT_SEARCH_ENTRYPOINT)}
        onClick={open}
        renderSuggestHotKey={() => <HotkeyBadge text={hintText} visible={isHintVisible} />}
        data-test-tag={testTag}
        uiLoggerScope="btn_search"
      />
    </>
  );
}
