/*
 * Wraps the content of a row in an EntityBlock that acts as a link, and joins selection, context
 * menu, dragging and accessible naming there. The content comes from the caller, who must give its
 * parts the ids that the label refers to. Drag state is read from context-like hooks, not from
 * props.
 */
import type { ReactNode, SyntheticEvent } from "react";
import { useAriaIds } from "#www/shell/interaction/aria-ids.tsx";
import { useDraggableItem } from "#www/shell/interaction/draggable-item.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { EntityBlock } from "#www/uikit/kit/entity-block/entity-block.tsx";
import "./chat-list-item.css";

const block = appBlock("chat-list-item");

export interface ChatListItemViewProps {
  chatId: string;
  active?: boolean | undefined;
  highlighted?: boolean | undefined;
  singleLine?: boolean | undefined;
  className?: ClassMixin;
  leftAddon?: ReactNode;
  /**
   * Gets the active state too, so the handler can tell a press on the chat already open.
   */
  onSelect?: ((event: SyntheticEvent, active: boolean) => void) | undefined;
  onMenu?: ((event: SyntheticEvent, chatId: string) => void) | undefined;
  uiLoggerScope?: string | undefined;
  testTag?: string | undefined;
  testData?: string | undefined;
  children: ReactNode;
}

/** The frame that every form of the row shares. */
export function ChatListItemView(props: ChatListItemViewProps) {
  const { chatId, active = false, highlighted, singleLine, className, leftAddon, onSelect, onMenu, children } = props;
  const ids = useAriaIds();
  // The drag data may be absent, hence the optional access to it below; the row then renders
  // without drag props.
  const { provided, isDragging, isDraggable } = useDraggableItem();
  // Pressable follows from the presence of onSelect, so a row without a handler does not look
  // clickable.
  const modifiers = {
    active,
    highlighted,
    pressable: onSelect !== undefined,
    draggable: isDraggable,
    dragging: isDragging,
    "single-line": singleLine,
  };
  // The label is put together by id from name, text, unread count and date, in that order. Not
  // every row form renders all four, and browsers pass over ids that match no element. Each
  // handler is wrapped only if given, so that a missing one stays undefined.
  return (
    <EntityBlock
      className={block(modifiers).mix(className)}
      leftAddon={leftAddon}
      contentStartPadding="s"
      ARIARole="link"
      ARIACurrent={active ? "page" : undefined}
      ARIALabelledBy={ids.labelledBy("name", "text", "unread", "date")}
      ARIAHasPopup={onMenu ? "menu" : undefined}
      tabIndex={-1}
      draggableProps={provided?.draggableProps}
      dragHandleProps={provided?.dragHandleProps}
      forwardedRef={provided?.innerRef}
      onPress={onSelect && (event => onSelect(event, active))}
      onMenu={onMenu && (event => onMenu(event, chatId))}
      uiLoggerScope={props.uiLoggerScope}
      testTag={props.testTag ?? "vesk-chat-list-item"}
      testData={props.testData}
    >
      {children}
    </EntityBlock>
  );
}
