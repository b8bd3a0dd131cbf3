/*
 * Draws the scrolling column of chats, in which pinned rows can be dragged. The incoming items
 * first pass through the steady order and then through the drag order. The result, `currentItems`,
 * feeds the list, the drag clone and the hooks that look after the open row, so an index means the
 * same row in all of them. In the other direction, the list reports which rows are in view, and
 * that becomes a batching limit and a list of chat ids for the parent.
 */
import { DragDropContext, Draggable, Droppable } from "@hello-pangea/dnd";
import { type ReactNode, useCallback, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { type ChatListItem, ChatListRowType } from "#www/chats/list/chat-list-item.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { useFocusAfterClose } from "#www/shell/components/lists/use-focus-after-close.ts";
import { useRowHeightCache } from "#www/shell/components/lists/use-row-height-cache.ts";
import { useSteadyOrder } from "#www/shell/components/lists/use-steady-order.ts";
import { DraggableItemProvider } from "#www/shell/interaction/draggable-item.tsx";
import { useOpenChatId } from "#www/shell/routing/use-open-chat.ts";
import { chatsLastMessageController } from "#www/state/controllers/chats-last-message-controller.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { VirtualList } from "#www/uikit/kit/virtual-list/virtual-list.tsx";
import type { RowQuery, RowVisibility, VirtualListHandle } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { dragSensors, useDragReorder } from "#www/uikit/services/drag/use-drag-reorder.ts";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { ListKeyboardNavigation } from "#www/uikit/services/focus/list-keyboard-navigation.tsx";
import { ChatListEntry } from "./chat-list-entry.tsx";
import { chatListRowDefaultHeight, chatListRowHeightKey, chatListRowKey } from "./chat-list-rows.ts";
import { useOpenRowInView } from "./use-open-row-in-view.ts";
import "./chat-list.css";

const block = appBlock("chat-list");
/**
 * Gives the reorder hook a function to call when the parent passes none. In that case
 * `isDraggable` is false as well, so no row is wrapped for dragging.
 */
const noop = () => {};

interface ChatListProps {
  items: readonly ChatListItem[];
  /** Enables the keyboard and the place in the Tab order. */
  shown: boolean;
  className?: ClassMixin;
  /** Another folder, or another look, starts a fresh list at its top. */
  listKey: string;
  renderEmpty: () => ReactNode;
  /** Absent: the order is not the user's to change. */
  onReorder?: (draggedChatId: string, targetChatId: string, done: () => void) => void;
  /**
   * Gets the ids of the chats in view, in row order and without separators. Pass a stable
   * function: a new one gives the list a new visibility handler.
   */
  onVisibleChats: (chatIds: string[]) => void;
}

/**
 * Needs nothing but the item, because the drag clone calls it without the rest of the query. Every
 * type other than `CHAT` is drawn as a separator.
 */
export function renderChatListRow({ item }: Pick<RowQuery<ChatListItem>, "item">): ReactNode {
  if (item.type === ChatListRowType.CHAT) {
    return <ChatListEntry chatId={item.id} compact={item.compact} markers={item.markers} />;
  }
  return <div className={block("separator")} aria-hidden="true" />;
}

const renderDraggableRow = (query: RowQuery<ChatListItem>) => {
  const { item, index, isDraggable } = query;
  // Only pinned rows can be picked up, and only while the list as a whole allows it. The others
  // are drawn without the drag wrapper.
  if (!item.pinned || !isDraggable) return renderChatListRow(query);
  // The index has to be the row's place in `currentItems`, since the clone finds its item there by
  // the source index. The id is the row key, which contains the type as well as the chat id.
  return (
    <Draggable draggableId={chatListRowKey(item)} index={index}>
      {(provided, snapshot) => (
        <DraggableItemProvider provided={provided} snapshot={snapshot}>
          {renderChatListRow(query)}
        </DraggableItemProvider>
      )}
    </Draggable>
  );
};

/**
 * Separators get no `li`, so they do not count as list items and never reach the drag wrapper.
 */
const renderRow = (query: RowQuery<ChatListItem>) =>
  query.item.isSeparator ? (
    renderChatListRow(query)
  ) : (
    <li className={block("item", { compact: query.item.compact })} data-forward-focus-to-child>
      {renderDraggableRow(query)}
    </li>
  );

/** The scrolling column of chats. It draws the rows in the order in which they come. */
export function ChatList(props: ChatListProps) {
  const { items, shown, className, listKey, renderEmpty, onVisibleChats } = props;
  // One handle serves the keyboard navigation and both hooks for the open row, which use it to
  // reach rows by their place.
  const list = useRef<VirtualListHandle<ChatListItem>>(null);
  const getRowHeight = useRowHeightCache(chatListRowHeightKey, chatListRowDefaultHeight);
  const { steadyItems, onPointerDown } = useSteadyOrder(items);
  // Dragging works on the steadied order, so the rows the user sees are the ones being reordered.
  // Swapping these two hooks would let the indexes of a drag refer to another order.
  const { currentItems, handleDragEnd } = useDragReorder({ items: steadyItems, onReorder: props.onReorder ?? noop });
  const openChatId = useOpenChatId();
  useFocusAfterClose(list, currentItems, openChatId);
  useOpenRowInView(list, currentItems, openChatId, shown);

  const handleVisibility = useCallback(
    ({ items: rows, begin, end, viewportItemsCount }: RowVisibility<ChatListItem>) => {
      chatsLastMessageController.setRequestsBatchingLimit(viewportItemsCount);
      // `begin` can lie before the first row, and `slice` would count a negative start from the
      // end, hence the clamp. `end` is inclusive: -2 and 9 give rows 0 to 9, which are ten rows.
      const visible = rows.slice(Math.max(begin, 0), end + 1);
      onVisibleChats(visible.filter(row => row.type === ChatListRowType.CHAT).map(row => row.id));
    },
    [onVisibleChats],
  );
  // The virtual mode needs `renderClone`, since the row being dragged may leave the rendered
  // range. The clone checks that its item still exists, because the items can change during a
  // drag. A new `listKey` remounts only the `VirtualList`, while the hooks above keep their state.
  // When `shown` is false the list stays mounted: it gets the hidden class, loses its tab index
  // and has its keyboard navigation turned off.
  return (
    <DragDropContext
      sensors={dragSensors}
      enableDefaultSensors={false}
      // The library would promise keys that these sensors do not have.
      dragHandleUsageInstructions=" "
      onDragEnd={handleDragEnd}
      nonce={getGlobalParam("nonce", "")}
    >
      <Droppable
        droppableId="droppable"
        mode="virtual"
        renderClone={(provided, snapshot, rubric) => (
          <DraggableItemProvider provided={provided} snapshot={snapshot}>
            {currentItems[rubric.source.index] &&
              renderChatListRow({ item: currentItems[rubric.source.index] as ChatListItem })}
          </DraggableItemProvider>
        )}
      >
        {(droppable, { isDraggingOver }) => (
          <ListKeyboardNavigation
            enabled={shown}
            controllerRef={list}
            activationHotKeyName="FocusToChatList"
            baseTabIndex={TabIndexSlot.CHAT_LIST}
          >
            {ref => (
              <VirtualList
                key={listKey}
                ref={list}
                forwardedRef={ref}
                droppableRef={droppable.innerRef}
                className={block({ hidden: !shown }).mix(className)}
                items={currentItems}
                getKey={chatListRowKey}
                getRowHeight={getRowHeight}
                renderRow={renderRow}
                renderEmpty={renderEmpty}
                emptyFullscreen
                isDraggable={props.onReorder !== undefined}
                isDragging={isDraggingOver}
                onVisibilityChange={handleVisibility}
                onPointerDown={onPointerDown}
                ARIARole="navigation"
                ARIALabel={`${i18n("chat_settings.title_chat_list")} ${i18n("common.list_navigation_suggest")}`}
                tabIndex={shown ? TabIndexSlot.CHAT_LIST : undefined}
              />
            )}
          </ListKeyboardNavigation>
        )}
      </Droppable>
    </DragDropContext>
  );
}
