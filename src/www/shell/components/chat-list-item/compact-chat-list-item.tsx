/*
 * Draws the short form of a chat row in the shared frame: the name, an optional status icon and
 * the badges stand on one line, with no preview or time. Presses, menu and dragging all come from
 * the frame, which receives the same props.
 */
import type { ReactNode } from "react";
import { useAriaIds } from "#www/shell/interaction/aria-ids.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { ChatListItemBadges, type ChatListItemBadgesProps } from "./chat-list-item-badges.tsx";
import { ChatListItemView, type ChatListItemViewProps } from "./chat-list-item-view.tsx";

const block = appBlock("chat-list-item");
/**
 * Mixed into the frame's class, so the compact styles add to those of the ordinary row.
 */
const compactBlock = appBlock("compact-chat-list-item");

interface CompactChatListItemProps
  extends Omit<ChatListItemViewProps, "children" | "singleLine" | "className">,
    ChatListItemBadgesProps {
  name: ReactNode;
  renderCustomStatusIcon?: (() => ReactNode) | undefined;
  children?: ReactNode;
}

/** The name and what waits, on one line. */
export function CompactChatListItem(props: CompactChatListItemProps) {
  const { name, renderCustomStatusIcon, children } = props;
  const ids = useAriaIds();
  // hideMutedIcon stands after the spread and so overrides the caller's value: a muted chat with
  // nothing unread shows no icon here, while its unread counter still appears.
  return (
    <ChatListItemView {...props} className={compactBlock()}>
      <div className={block("title-line")}>
        <div className={block("title")}>
          <span className={block("name")} id={ids.id("name")} dir="auto">
            {name}
          </span>
          {renderCustomStatusIcon && <span className={block("title-icon")}>{renderCustomStatusIcon()}</span>}
        </div>
        <ChatListItemBadges {...props} hideMutedIcon />
      </div>
      {children}
    </ChatListItemView>
  );
}
