/*
 * Shows the user's threads in a virtual list with a header and an unread filter. The threads come
 * from `useThreadList` according to the filter, pass through `useSteadyOrder` and are drawn as
 * rows whose measured heights are remembered. As the visible range nears the end, the list asks
 * for more. While there are no rows, a loader, a failure with a retry button or an empty state
 * takes their place.
 */
import { useCallback, useEffect, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { ChatListItem } from "#www/chats/list/chat-list-item.ts";
import { hasThreadParentMessage } from "#www/chats/selectors/thread-selectors.ts";
import { appSignals } from "#www/foundations/events/app-signals.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { LegacyEmptyList } from "#www/shell/components/lists/legacy-empty-list.tsx";
import { useFocusAfterClose } from "#www/shell/components/lists/use-focus-after-close.ts";
import { useSteadyOrder } from "#www/shell/components/lists/use-steady-order.ts";
import { threadsActions } from "#www/state/slices/threads.ts";
import { useAppDispatch, useAppSelector, useAppStore } from "#www/state/store-hooks.ts";
import { synchronizeThreads } from "#www/state/sync/synchronize-threads.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { VirtualList } from "#www/uikit/kit/virtual-list/virtual-list.tsx";
import type {
  RowHeightQuery,
  RowQuery,
  RowVisibility,
  VirtualListHandle,
} from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { ListKeyboardNavigation } from "#www/uikit/services/focus/list-keyboard-navigation.tsx";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { ThreadListEmptyState } from "./thread-list-empty-state.tsx";
import { ThreadListHeader } from "./thread-list-header.tsx";
import { ThreadListItem } from "./thread-list-item.tsx";
import { useThreadList } from "./use-thread-list.ts";
import "./thread-list.css";

const block = appBlock("thread-list");
/**
 * Stands in for the height of a row that has its parent message but has not been measured yet.
 */
const usualRowHeight = 100;
/** Rows left below the visible ones at which more of them are asked for. */
const prefetchRows = 10;

const getKey = ({ id }: ChatListItem) => id;
const renderRow = ({ item, index, onUpdate }: RowQuery<ChatListItem>) => (
  <ThreadListItem chatId={item.id} index={index} onUpdate={onUpdate} />
);
/**
 * Reports an update as done at once, with no animation or wait before it.
 */
const measureAgain = (_item: ChatListItem, _index: number, _items: readonly ChatListItem[], done: () => void) => done();

/** Every row has the height of its message, which is known once it was shown. */
function useRowHeight() {
  const store = useAppStore();
  // Kept in a ref and keyed by thread id, so heights survive renders and stay right when rows
  // change places.
  const heights = useRef(new Map<string, number>()).current;
  return useCallback(
    ({ item: { id }, getElement }: RowHeightQuery<ChatListItem>) => {
      // A rendered row is measured anew and its height stored. A row measured at 140 still counts
      // as 140 once it has no element. One never shown counts as 100, or as 0 while its parent
      // message is missing, so threads that wait for it take up no room.
      const shown = getElement()?.offsetHeight;
      if (shown !== undefined) heights.set(id, shown);
      return heights.get(id) ?? (hasThreadParentMessage(store.getState(), id) ? usualRowHeight : 0);
    },
    [store, heights],
  );
}

function LoadingFailure() {
  const dispatch = useAppDispatch();
  const authId = useAppSelector(state => state.authId);
  return (
    <LegacyEmptyList title={i18n("error.request")} center>
      <Button
        text={i18n("common.retry")}
        onClick={() => void dispatch(synchronizeThreads(authId))}
        uiLoggerScope="btn_retry"
      />
    </LegacyEmptyList>
  );
}

/** All threads that the user follows, each with the message that it is about. */
export function ThreadListContainer() {
  const dispatch = useAppDispatch();
  const isUnreadFilterEnabled = useAppSelector(({ threads }) => threads.isUnreadFilterEnabled);
  const { threads, loadingStatus, fetchNext } = useThreadList(isUnreadFilterEnabled);
  const list = useRef<VirtualListHandle<ChatListItem>>(null);
  const getRowHeight = useRowHeight();
  // The list, the focus handling and the row queries must all use `steadyItems`; mixing in
  // `threads` could make them disagree about which row is where.
  const { steadyItems, onPointerDown } = useSteadyOrder(threads);
  useFocusAfterClose(
    list,
    steadyItems,
    useAppSelector(state => state.threads.activeThreadId),
  );
  const toggleFilter = () => dispatch(threadsActions.toggleUnreadThreadListFilterActive());

  useEffect(() => {
    // The handle is read when the signal comes, not when the effect runs, because the list gets a
    // new handle whenever the filter remounts it.
    const scrollToTop = () => list.current?.scrollToTop();
    return appSignals.threadsEntrySignal.subscribe(scrollToTop);
  }, []);

  // The focus went with the chat that was open.
  useEffect(() => {
    // Runs once after mounting. If no row is there yet, the focus stays where it is.
    // `preventScroll` keeps the browser from moving the list to the focused row.
    const row = list.current?.getFirstVisibleNode();
    if (row) focusManager.setFocus(row, { preventScroll: true });
  }, []);

  const loadAhead = useCallback(
    ({ end, items }: RowVisibility<ChatListItem>) => {
      // With 50 items, an end of 41 leaves 9 and fetches more, while an end of 40 leaves 10 and
      // does not.
      if (items.length - end < prefetchRows) fetchNext();
    },
    [fetchNext],
  );
  const renderEmpty = () => {
    // The order matters only while the list is empty: rows that are already there stay visible
    // during loading and after a failure, since this is what the list renders in place of rows.
    if (loadingStatus === "progress")
      return <Loader visible appearanceDelay={200} ARIALabel={i18n("common.loading")} />;
    if (loadingStatus === "error") return <LoadingFailure />;
    return <ThreadListEmptyState isUnreadFilterEnabled={isUnreadFilterEnabled} onCancelFilterClick={toggleFilter} />;
  };
  // The filter state is the key of the list, so switching it mounts a new one that keeps no scroll
  // position from the old. Measured heights are held by this component and outlive the switch.
  return (
    <UiLoggerScope name="threads_list">
      <div className={block()}>
        <ThreadListHeader isUnreadFilterEnabled={isUnreadFilterEnabled} onUnreadFilterButtonClick={toggleFilter} />
        <ListKeyboardNavigation controllerRef={list} baseTabIndex={TabIndexSlot.MESSAGES}>
          {ref => (
            <VirtualList
              key={String(isUnreadFilterEnabled)}
              ref={list}
              forwardedRef={ref}
              className={block("rows")}
              items={steadyItems}
              getKey={getKey}
              getRowHeight={getRowHeight}
              renderRow={renderRow}
              renderEmpty={renderEmpty}
              emptyFullscreen
              onUpdate={measureAgain}
              onVisibilityChange={loadAhead}
              onPointerDown={onPointerDown}
              ARIARole="navigation"
              ARIALabel={`${i18n("thread_list_header.title")} ${i18n("common.list_navigation_suggest")}`}
              tabIndex={TabIndexSlot.MESSAGES}
            />
          )}
        </ListKeyboardNavigation>
      </div>
    </UiLoggerScope>
  );
}
