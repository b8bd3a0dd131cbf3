import { useEffect } from "react";
import { updateEditedMessages } from "#www/chats/commands/load-history.ts";
import { getConversation } from "#www/chats/selectors/conversation-selectors.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";

/** Fetches what was edited in the chat while this client was not connected. */
export function useMissedEdits(chatId: string): void {
  const dispatch = useAppDispatch();
  const since = useAppSelector(state => getConversation(state, chatId)?.prev_last_edit_timestamp);
  const until = useAppSelector(state => getConversation(state, chatId)?.commited_last_edit_timestamp);
  useEffect(() => {
    if (since && until && since !== until) void dispatch(updateEditedMessages(chatId));
  }, [dispatch, chatId, since, until]);
}
