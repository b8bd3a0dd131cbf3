/*
 * Draws one search result and handles the clicks on it. The store and the result together give
 * plain row fields, from which the avatar is then taken. A message is laid out as a chat row, a
 * person or a chat as a user row with a counter and, where possible, a context menu. Both layouts
 * open the result through the same handler.
 */
import { type MouseEvent, memo } from "react";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { openSearchResult } from "#www/search/actions/open-search-result.ts";
import { getSearchListItem } from "#www/search/model/search-list-item.ts";
import type { SearchResult } from "#www/search/model/search-result.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useChatAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { ChatListItemRow } from "#www/shell/components/chat-list-item/chat-list-item-row.tsx";
import { UserListItem } from "#www/shell/components/user-list-item/user-list-item.tsx";
import { AriaIdsProvider } from "#www/shell/interaction/aria-ids.tsx";
import { getScreenComponent } from "#www/shell/lazy/screen.tsx";
import { openContextMenu } from "#www/shell/popups/popup-openers.tsx";
import { useOpenChatId } from "#www/shell/routing/use-open-chat.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { CounterBadge } from "#www/uikit/kit/badge/badge.tsx";

interface SearchItemContainerProps {
  item: SearchResult;
  withoutMembersCount?: boolean;
  highlightActiveChat?: boolean;
  onBeforeClick?: () => void;
}

/** One thing found: a message as a chat row, a person or a chat as a short one. */
export const SearchItemContainer = memo(function SearchItemContainer(props: SearchItemContainerProps) {
  const { item, withoutMembersCount = false, highlightActiveChat = false, onBeforeClick } = props;
  const dispatch = useAppDispatch();
  // The scope follows the entity: a found chat logs as chat_item.
  const { hit } = useUiLogger(`${item.entity}_item`);
  const openChatId = useOpenChatId();
  // getSearchListItem builds a new object on each run, so a comparison by reference would see a
  // change every time. The list below must name each outside value that the selector uses.
  const row = useShallowSelector(
    state => getSearchListItem(state, item, withoutMembersCount),
    [item, withoutMembersCount],
  );
  const chatAvatar = useChatAvatar(row.chatId, row.avatar);
  // Reaches only the user row; a message row is not highlighted.
  const active = highlightActiveChat && row.chatId === openChatId;
  const open = () => {
    // Runs before the dispatch, so the owner can act while the result is not yet being opened.
    onBeforeClick?.();
    dispatch(openSearchResult(item, hit));
  };

  // One chat can have several messages among the results, so the base id needs the timestamp
  // besides the chat id.
  if (item.entity === "message") {
    return (
      <AriaIdsProvider baseId={`search_message_${row.chatId}_${item.data.timestamp}`}>
        <ChatListItemRow
          chatId={row.chatId}
          name={row.name}
          text={row.text}
          author={row.author}
          date={row.date}
          leftAddon={<ChatAvatar chatId={row.chatId} {...chatAvatar} size="m" />}
          onSelect={open}
        />
      </AriaIdsProvider>
    );
  }
  // Handed to the row only when the chat is in the store and the menu's screen is built.
  const openMenu = (event: MouseEvent<HTMLElement>) =>
    dispatch(
      openContextMenu(
        {
          component: getScreenComponent("chatMenu"),
          props: { chatId: row.chatId, scope: "list" },
          uiLoggerScope: "menu_chat",
        },
        event,
      ),
    );
  // The row's text goes in as the position, so a group shows its member count on that line. The
  // counter is primary unless the chat is muted.
  return (
    <UserListItem
      guid={row.guid}
      chatId={row.chatId}
      fallbackAvatar={row.avatar}
      selfAsSavedMessages
      name={row.name}
      position={row.text}
      organization={row.organization}
      email={row.email}
      markers={row.markers}
      highlighted={active}
      hideMenuIcon
      onClick={open}
      onMenu={row.chatExists && isScreenBuilt("chatMenu") ? openMenu : undefined}
    >
      <CounterBadge count={row.badge} primary={!row.muted} />
    </UserListItem>
  );
});
