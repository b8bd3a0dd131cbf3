import { type MessageListState, moveToRow } from "./list-state.ts";

/** What comes while nobody looks begins at a line, which stays in view however much follows. */
export const withLineForNews = (state: MessageListState, lastSeen = 0): MessageListState => ({
  ...state,
  unreadMarker: { timestamp: lastSeen, count: 0 },
  anchor: moveToRow({ timestamp: lastSeen, offset: 1, sticky: true, align: "top" }, state.timestamps),
});

/** For one who is back: the list follows its end again, and the line goes once what is below it was read elsewhere. */
export const withoutSeenLine = (state: MessageListState, lastSeen = 0): MessageListState => ({
  ...state,
  anchor: state.anchor?.sticky ? undefined : state.anchor,
  unreadMarker: state.unreadMarker && lastSeen > state.unreadMarker.timestamp ? undefined : state.unreadMarker,
});
