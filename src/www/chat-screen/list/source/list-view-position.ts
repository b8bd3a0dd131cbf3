import type { InfiniteListState } from "#www/chat-screen/list/infinite-list.tsx";
import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import type { MessageListState } from "./list-state.ts";

/** Pixels from the end that still count as being there. */
export const endTolerance = 1;

/** Where to go on reading; nothing at the end, which is where a chat opens by itself. */
export function getReadingPosition(
  state: MessageListState,
  view: InfiniteListState | undefined,
): HistoryAnchor | undefined {
  const timestamp = view && state.timestamps[view.firstVisibleIndex];
  if (!timestamp || (state.isLast && view.scrollBottom <= endTolerance)) return undefined;
  return { timestamp, align: "top", deltaY: view.firstVisibleNodeAreas[1] };
}

/** Messages on the screen that the backend knows. */
export function getViewedTimestamps(state: MessageListState, view: InfiniteListState | undefined): readonly number[] {
  if (!view) return [];
  const end = Math.min(view.lastVisibleIndex + 1, state.timestamps.length - state.pending);
  return state.timestamps.slice(view.firstVisibleIndex, Math.max(view.firstVisibleIndex, end));
}
