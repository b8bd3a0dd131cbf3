import { getChatRegistry } from "#www/chats/selectors/message-selectors.ts";
import { MessageRow } from "#www/message-view/row/message-row.tsx";
import { useAppSelector } from "#www/state/store-hooks.ts";

/** Key of those that came before the chat had any history to stand in. */
const apart = 0;

/** Messages for this user alone that stand outside the history; the others have rows in it. */
export function EphemeralMessages({ chatId }: { chatId: string }) {
  const timestamps = useAppSelector(state => getChatRegistry(state, chatId)?.ephemeralMessages.get(apart));
  return timestamps?.map(timestamp => (
    <MessageRow key={timestamp} chatId={chatId} timestamp={timestamp} disableThreadData disableDateDivider />
  ));
}
