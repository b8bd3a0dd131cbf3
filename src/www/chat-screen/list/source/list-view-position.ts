import type { InfiniteListState } from "#www/chat-screen/list/infinite-list.tsx";
import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import type { MessageListState } from "./list-state.ts";

/** Pixels from the end that still count as being there. */
const endTolerance = 1;

export const isAtEnd = ({ isLast }: MessageListState, view: InfiniteListState | undefined): boolean =>
  isLast && view !== undefined && view.scrollBottom <= endTolerance;

/** Whether the message that the list goes to has come into view. */
export function isAnchorShown({ anchor, timestamps }: MessageListState, view: InfiniteListState): boolean {
  if (!anchor) return true;
  const index = timestamps.indexOf(anchor.timestamp) + (anchor.offset ?? 0);
  return index >= view.firstVisibleIndex && index <= view.lastVisibleIndex + 1;
}

/** Where to go on reading; nothing at the end, which is where a chat opens by itself. */
export function getReadingPosition(
  state: MessageListState,
  view: InfiniteListState | undefined,
): HistoryAnchor | undefined {
  const timestamp = view && state.timestamps[view.firstVisibleIndex];
  if (!timestamp || isAtEnd(state, view)) return undefined;
  return { timestamp, align: "top", deltaY: view.firstVisibleNodeAreas[1] };
}

/** Messages on the screen that the backend knows. */
export function getViewedTimestamps(state: MessageListState, view: InfiniteListState | undefined): readonly number[] {
  if (!view) return [];
  const end = Math.min(view.lastVisibleIndex + 1, state.timestamps.length - state.pending);
  return state.timestamps.slice(view.firstVisibleIndex, Math.max(view.firstVisibleIndex, end));
}
