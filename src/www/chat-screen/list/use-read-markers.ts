import { useCallback, useEffect } from "react";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { readMarkerSender } from "#www/state/controllers/read-marker-sender.ts";
import { useAppStore } from "#www/state/store-hooks.ts";
import type { MessageListDataSource } from "./source/message-list-data-source.ts";

/** Tells the backend what has been on the screen, while somebody can have looked at it. */
export function useReadMarkers(chatId: string, controller: MessageListDataSource, enabled: boolean): () => void {
  const store = useAppStore();
  const markRead = useCallback(() => {
    if (!enabled || !document.hasFocus()) return;
    const timestamps = controller.getViewedTimestamps();
    if (timestamps.length === 0) return;
    const state = store.getState();
    const messages = timestamps.map(timestamp => getMessage(state, { chatId, timestamp }));
    readMarkerSender.sendMarker(
      chatId,
      messages.filter((message): message is MessageRecord => message !== undefined),
    );
  }, [store, chatId, controller, enabled]);

  useEffect(() => {
    window.addEventListener("focus", markRead);
    return () => window.removeEventListener("focus", markRead);
  }, [markRead]);

  // Out of view with its chat, a message that was made unread meanwhile is read when one comes back.
  useEffect(() => () => readMarkerSender.sendMarker(chatId, []), [chatId]);
  return markRead;
}
