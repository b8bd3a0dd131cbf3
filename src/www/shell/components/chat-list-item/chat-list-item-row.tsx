/*
 * Lays out the full chat row inside the shared frame: a title line with name, status and time,
 * then a text line with the message preview and the badges. One props object is spread into the
 * frame, the text and the badges, and each of them picks the fields it reads. The ids set here on
 * the name and the date are among those the frame joins into the label of the row.
 */
import type { ReactNode } from "react";
import type { MessageStatus } from "#www/chats/model/message-record.ts";
import { formatMessageTime } from "#www/chats/model/message-time.ts";
import { useAriaIds } from "#www/shell/interaction/aria-ids.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { ChatListItemBadges, type ChatListItemBadgesProps } from "./chat-list-item-badges.tsx";
import { ChatListItemText, type ChatListItemTextProps } from "./chat-list-item-text.tsx";
import { ChatListItemView, type ChatListItemViewProps } from "./chat-list-item-view.tsx";
import { MessageStatusIcon } from "./message-status-icon.tsx";

const block = appBlock("chat-list-item");

export interface ChatListItemRowProps
  extends Omit<ChatListItemViewProps, "children" | "singleLine" | "className">,
    Omit<ChatListItemTextProps, "singleLine">,
    ChatListItemBadgesProps {
  name: ReactNode;
  /** Message time in microseconds. */
  date?: number | undefined;
  /**
   * Left undefined when the row has no status to show.
   */
  status?: MessageStatus | undefined;
  markers?: ReactNode;
  renderCustomStatusIcon?: (() => ReactNode) | undefined;
  /** Drawn over the row: the hint of its hotkey. */
  children?: ReactNode;
}

/** Row of the chat list and of message results. */
export function ChatListItemRow(props: ChatListItemRowProps) {
  const { name, date, status, markers, renderCustomStatusIcon, children } = props;
  const ids = useAriaIds();
  // Markers take the place of the second line of text. The test is on the node itself, so an
  // element that renders nothing still makes the row single-line.
  const singleLine = Boolean(markers);
  // A date of 0 counts as no date. Without this check a row with neither status nor date would get
  // an empty group.
  const hasStatusGroup = status !== undefined || Boolean(date);
  // The computed singleLine and the nested content come after the spread, so they win over fields
  // of the same name in props. That is why props.children must be placed by hand at the end.
  return (
    <ChatListItemView {...props} singleLine={singleLine}>
      <div className={block("title-line")}>
        <div className={block("title")}>
          <span className={block("name")} id={ids.id("name")} dir="auto">
            {name}
          </span>
          {renderCustomStatusIcon && <span className={block("title-icon")}>{renderCustomStatusIcon()}</span>}
        </div>
        {hasStatusGroup && (
          <div className={block("status-group")} aria-hidden="true">
            {status && (
              <span className={block("status")}>
                <MessageStatusIcon status={status} />
              </span>
            )}
            {date ? (
              <span className="ui-entity-block-date" id={ids.id("date")}>
                {formatMessageTime(date, true)}
              </span>
            ) : null}
          </div>
        )}
      </div>
      <div className={block("text-line")}>
        <ChatListItemText {...props} singleLine={singleLine} />
        <ChatListItemBadges {...props} />
      </div>
      {markers}
      {children}
    </ChatListItemView>
  );
}
