/*
 * Reads the items of the main chat list from the store and connects them to the list view, the
 * hotkeys, the prefetching of visible chats and the reordering of pinned ones. The open chat comes
 * from the route and goes into the item selector, so the items follow both the store and the
 * history. Hotkeys choose a chat through the same command that the rows dispatch for themselves.
 */
import { useCallback, useMemo } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { reorderPinnedChat } from "#www/chats/commands/pin-chats.ts";
import { getMainChatListItems } from "#www/chats/list/chat-list-items.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { getCurrentFolderId } from "#www/chats/selectors/folder-selectors.ts";
import { isCompactChatList } from "#www/chats/selectors/local-settings-selectors.ts";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { LegacyEmptyList } from "#www/shell/components/lists/legacy-empty-list.tsx";
import { useOpenChatId } from "#www/shell/routing/use-open-chat.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import { ChatHotkeys } from "./chat-hotkeys.tsx";
import { ChatList } from "./chat-list.tsx";
import { ChatListSkeleton } from "./chat-list-skeleton.tsx";
import { chooseChat } from "./choose-chat.ts";
import { useChatPrefetch } from "./use-chat-prefetch.ts";

interface ChatListContainerProps {
  messengerReady: boolean;
  className?: ClassMixin;
  shown: boolean;
}

export function ChatListContainer({ messengerReady, className, shown }: ChatListContainerProps) {
  const dispatch = useAppDispatch();
  const { hit } = useUiLogger();
  const choose = (chatId: string) => dispatch(chooseChat(chatId));
  const selectedChatId = useOpenChatId();
  // The items are compared by identity instead of entry by entry. This needs a selector that
  // returns the same array while nothing has changed; a new array per call would draw the list
  // again at every change of the store.
  const items = useShallowSelector(
    state => getMainChatListItems(state, { selectedChatId }),
    [selectedChatId],
    Object.is,
  );
  const folderId = useShallowSelector(getCurrentFolderId);
  const compact = useShallowSelector(isCompactChatList);
  // The chat of the user with themselves. Before the user's id is known this is falsy, and the
  // hotkey for it does nothing.
  const savedMessagesId = useShallowSelector(({ authId }) => authId && makePrivateChatId(authId, authId));
  const prefetchChats = useChatPrefetch();

  const reorder = useCallback(
    (draggedId: string, targetId: string, done: () => void) => {
      // Success and failure both call done, so a failed command does not leave the list waiting
      // for the end of the drop.
      void dispatch(reorderPinnedChat(draggedId, targetId, hit)).then(done, done);
    },
    [dispatch, hit],
  );
  // Keeps one function until the folder changes, so other renders do not hand the list a new prop.
  const renderEmpty = useMemo(() => () => <EmptyChatList inFolder={folderId !== undefined} />, [folderId]);

  // The skeleton stands in only while there is nothing to show yet; items already in the store are
  // drawn even before the messenger is ready. The hotkeys are not mounted in this state.
  if (!messengerReady && items.length === 0) return shown ? <ChatListSkeleton compact={compact} /> : null;
  return (
    <>
      <ChatHotkeys items={items} onChoose={choose} />
      <AppHotkey
        name="ChooseChatWithOneselfByZero"
        eventName="keydown"
        isGlobal
        preventDefault
        noRepeats
        listener={() => savedMessagesId && choose(savedMessagesId)}
      />
      <ChatList
        items={items}
        shown={shown}
        className={className}
        listKey={`${folderId ?? ""}_${compact}`}
        renderEmpty={renderEmpty}
        onReorder={reorder}
        onVisibleChats={prefetchChats}
      />
    </>
  );
}

const EmptyChatList = ({ inFolder }: { inFolder: boolean }) =>
  inFolder ? (
    <LegacyEmptyList
      center
      title={i18n("folders.empty_folder.title")}
      description={i18n("folders.empty_folder.description")}
    />
  ) : (
    <LegacyEmptyList
      center
      title={i18n("chat.chat_list_empty_title")}
      description={i18n("chat.chat_list_empty_text")}
    />
  );
