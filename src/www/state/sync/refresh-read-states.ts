import { ignoreCanceled } from "#shared/async/cancellation.ts";
import type { ConversationRecord } from "#www/chats/model/conversation-record.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

/** Further down nobody looks before the chat has news. */
const maxChats = 200;

/** Somebody may still read there: the user on another device, or the others here. */
const hasUnreadPart = ({ unread = 0, last_seen_seqno = 0, last_seqno }: ConversationRecord): boolean =>
  unread > 0 || last_seen_seqno < last_seqno;

function findUnreadChats({ metastore, conversations }: RootState, knownIds: ReadonlySet<string>): string[] {
  const found: string[] = [];
  for (const chatId of metastore.order.ids) {
    const conversation = conversations.get(chatId);
    if (conversation && !knownIds.has(chatId) && hasUnreadPart(conversation)) found.push(chatId);
    if (found.length === maxChats) break;
  }
  return found;
}

/** The news since a moment name only chats with new messages; what was read meanwhile has to be asked for. */
export const refreshReadStates =
  (knownIds: ReadonlySet<string>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const ChatIds = findUnreadChats(getState(), knownIds);
    if (ChatIds.length === 0) return;
    try {
      const request = { ChatIds, Limit: 0, ChatDataFilter: {} };
      const answer = await retry(() => messengerApi.requestHistory(request), { cancelInOffline: true });
      dispatch(sharedActions.updateHistory({ ...answer, authId: getState().authId, source: "refreshReadStates" }));
    } catch (error) {
      const fields = { level: "warn", source: "backend", sourceMethod: "refreshReadStates" } as const;
      ignoreCanceled(reason => logAppError(reason, fields))(error);
    }
  };
