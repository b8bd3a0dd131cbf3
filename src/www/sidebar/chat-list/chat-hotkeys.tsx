import { useEffect, useRef, useSyncExternalStore } from "react";
import { type ChatListItem, ChatListRowType } from "#www/chats/list/chat-list-item.ts";
import { HotkeyBadge } from "#www/shell/components/hotkey-hint/hotkey-badge.tsx";
import { createHotkeyHint } from "#www/shell/components/hotkey-hint/hotkey-hint.ts";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import { useIsHotkeyScopeActive } from "#www/uikit/services/hotkeys/hotkey-scopes.tsx";

const numberedRows: ReadonlySet<number> = new Set([
  ChatListRowType.CHAT,
  ChatListRowType.RECOMMENDED_CHAT,
  ChatListRowType.PROMO_CHAT,
]);

const digits = [1, 2, 3, 4, 5, 6, 7, 8, 9] as const;
const hint = createHotkeyHint("ChooseSuggestedChatByIndex");
let numbersByChat: ReadonlyMap<string, number> = new Map();

interface ChatHotkeysProps {
  items: readonly ChatListItem[];
  onChoose: (chatId: string) => void;
}

/**
 * The digits open the first nine chats. The numbers live beside the rows, not in them: a chat that moves up
 * changes the numbers of others, and those rows need not be drawn again.
 */
export function ChatHotkeys({ items, onChoose }: ChatHotkeysProps) {
  const chatIds = useRef<string[]>([]);
  useEffect(() => {
    chatIds.current = [];
    for (const item of items) {
      if (numberedRows.has(item.type)) chatIds.current.push(item.id);
      if (chatIds.current.length === digits.length) break;
    }
    numbersByChat = new Map(chatIds.current.map((chatId, index) => [chatId, index + 1]));
  }, [items]);

  return digits.map(digit => (
    <AppHotkey
      key={digit}
      name="ChooseSuggestedChatByIndex"
      hotKeySuggest={digit}
      eventName="keydown"
      isGlobal
      preventDefault
      noRepeats
      listener={() => {
        const chatId = chatIds.current[digit - 1];
        if (chatId) onChoose(chatId);
      }}
    />
  ));
}

/** The number of a row, shown while the modifier key is held. */
export function ChatHotkeyHint({ chatId }: { chatId: string }) {
  const number = useSyncExternalStore(hint.subscribe, () => (hint.isVisible() ? numbersByChat.get(chatId) : undefined));
  const isActive = useIsHotkeyScopeActive();
  if (number === undefined || !isActive) return null;
  return <HotkeyBadge text={String(number)} visible index={number} />;
}
