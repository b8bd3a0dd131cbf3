/*
 * Builds one row of the chat list from a chat id. The store gives the texts and counters, the
 * route tells whether the chat is open, and a hook supplies the avatar; the result goes as one set
 * of props to either the compact or the full row. As long as the last message is not loaded, an
 * effect keeps a subscription for it. Choosing the row and opening its menu are dispatched from
 * here, so the list above needs to pass down no handlers.
 */
import { memo, type SyntheticEvent, useEffect } from "react";
import type { Marker } from "#www/chats/model/markers.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useChatAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { ChatListItemRow } from "#www/shell/components/chat-list-item/chat-list-item-row.tsx";
import { ChatListItemSkeleton } from "#www/shell/components/chat-list-item/chat-list-item-skeleton.tsx";
import { CompactChatListItem } from "#www/shell/components/chat-list-item/compact-chat-list-item.tsx";
import { EntityMarkers } from "#www/shell/components/markers/entity-markers.tsx";
import { NameIcons } from "#www/shell/components/online-status/name-icons.tsx";
import { TypingIndicator } from "#www/shell/components/typing-indicator/typing-indicator.tsx";
import { AriaIdsProvider } from "#www/shell/interaction/aria-ids.tsx";
import { getScreenComponent } from "#www/shell/lazy/screen.tsx";
import { openContextMenu } from "#www/shell/popups/popup-openers.tsx";
import { useIsOpenChat } from "#www/shell/routing/use-open-chat.ts";
import { chatsLastMessageController } from "#www/state/controllers/chats-last-message-controller.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { ChatHotkeyHint } from "./chat-hotkeys.tsx";
import { getChatRowData } from "./chat-row-data.ts";
import { chooseChat } from "./choose-chat.ts";

interface ChatListEntryProps {
  chatId: string;
  compact: boolean;
  /**
   * Compared by identity in the memo below, so an equal but new array draws the row again. The
   * compact row does not show them.
   */
  markers?: readonly Marker[] | undefined;
}

/** One chat. It follows its own record, so what happens in another chat does not draw it again. */
export const ChatListEntry = memo(function ChatListEntry({ chatId, compact, markers }: ChatListEntryProps) {
  const dispatch = useAppDispatch();
  // The id is a dependency because the selector closes over it; without it, a row given another
  // chat could go on reading the former one.
  const row = useShallowSelector(state => getChatRowData(state, chatId), [chatId]);
  // Yields a boolean, so opening another chat renders only the row that loses the mark and the one
  // that gains it.
  const active = useIsOpenChat(chatId);
  const avatar = useChatAvatar(chatId);
  const needsLastMessage = !row.hasLoadedLastMessage;

  // The subscription lasts until the message has loaded, the chat id changes or the row unmounts.
  // The cleanup closes over the id it subscribed with, so each subscription is ended for the same
  // chat.
  useEffect(() => {
    if (!needsLastMessage) return;
    chatsLastMessageController.subscribe(chatId);
    return () => chatsLastMessageController.unsubscribe(chatId);
  }, [chatId, needsLastMessage]);

  // Reaches the row only if the chatMenu screen is built; otherwise the row gets no menu handler.
  const openMenu = (event: SyntheticEvent) =>
    dispatch(
      openContextMenu(
        {
          component: getScreenComponent("chatMenu"),
          props: { chatId, scope: "list" },
          uiLoggerScope: "menu_chat",
        },
        event as React.MouseEvent,
      ),
    );
  // What both kinds of row take; date, text, author, status and markers are added for the full row
  // only. The icon renderer stays undefined when there is neither a status emoji nor a verified
  // mark, so the row can tell that there is nothing to draw.
  const common = {
    chatId,
    name: row.name,
    badge: row.badge,
    muted: row.muted,
    hasFailed: row.hasFailed,
    hasUnreadMentions: row.hasUnreadMentions,
    active,
    leftAddon: <ChatAvatar chatId={chatId} {...avatar} size={compact ? "xs" : "m"} />,
    renderCustomStatusIcon:
      row.statusEmoji || row.isVerified
        ? () => <NameIcons statusEmoji={row.statusEmoji} statusTitle={row.statusTitle} isVerified={row.isVerified} />
        : undefined,
    onSelect: () => dispatch(chooseChat(chatId)),
    onMenu: isScreenBuilt("chatMenu") ? openMenu : undefined,
    children: <ChatHotkeyHint chatId={chatId} />,
  };
  // In the full row a failed icon status counts as unread only with a badge above 0. The skeleton
  // replaces the description only while the row is loading and has no text, so a text that is
  // already known stays visible during a reload. The typing indicator wraps either of them.
  return (
    <AriaIdsProvider baseId={`chatlist_item_container_${chatId}`}>
      {compact ? (
        <CompactChatListItem {...common} />
      ) : (
        <ChatListItemRow
          {...common}
          date={row.date}
          status={row.status}
          text={row.text}
          author={row.author}
          isDraft={row.isDraft}
          icon={row.icon}
          hasUnreadIconStatus={row.iconStatus === "failed" && row.badge > 0}
          markers={markers?.length ? <EntityMarkers markers={markers} withMarginTop /> : undefined}
          renderDescription={content => (
            <TypingIndicator chatId={chatId}>
              {row.isLoading && !row.text ? <ChatListItemSkeleton /> : content}
            </TypingIndicator>
          )}
        />
      )}
    </AriaIdsProvider>
  );
});
