import { isLocalTimestamp } from "#www/chats/model/local-timestamp.ts";
import type { ChatHistoryRegistry } from "#www/state/history/chat-history-registry.ts";
import { refreshHistoryViewPending } from "#www/state/history/history-view.ts";
import { insertEphemeralRows } from "./ephemeral-rows.ts";
import { type MessageListState, withoutDeletedRows } from "./list-state.ts";

/** The rows after a change of the history that needs no new messages: what is being sent, was deleted or is for this reader alone. */
export function followHistory(
  before: MessageListState,
  registry: ChatHistoryRegistry,
  last: ChatHistoryRegistry | undefined,
): MessageListState {
  let state = before;
  const showsEnd = state.isLast || (state.anchor !== undefined && isLocalTimestamp(state.anchor.timestamp));
  if (showsEnd && registry.sendQueue !== last?.sendQueue) state = refreshHistoryViewPending(registry, state);
  if (registry.changes.deletedTs.length > 0) state = withoutDeletedRows(state, registry);
  if (registry.ephemeralMessages !== last?.ephemeralMessages) {
    state = { ...state, timestamps: insertEphemeralRows(state.timestamps, registry.ephemeralMessages) };
  }
  return state;
}
