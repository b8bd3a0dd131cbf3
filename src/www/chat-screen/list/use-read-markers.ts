import { useCallback, useEffect, useRef } from "react";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { documentHasFocus } from "#www/foundations/dom/document-state.ts";
import { readMarkerSender } from "#www/state/controllers/read-marker-sender.ts";
import { useAppStore } from "#www/state/store-hooks.ts";
import type { MessageListDataSource } from "./source/message-list-data-source.ts";

/** Milliseconds between two looks: what flies past in less has not been read. */
const pause = 250;

/** Tells the backend what has been on the screen, while somebody can have looked at it. */
export function useReadMarkers(chatId: string, controller: MessageListDataSource, enabled: boolean): () => void {
  const store = useAppStore();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const tell = useCallback(() => {
    if (!enabled || !documentHasFocus()) return;
    const timestamps = controller.getViewedTimestamps();
    if (timestamps.length === 0) return;
    const state = store.getState();
    const messages = timestamps.map(timestamp => getMessage(state, { chatId, timestamp }));
    readMarkerSender.sendMarker(
      chatId,
      messages.filter((message): message is MessageRecord => message !== undefined),
    );
  }, [store, chatId, controller, enabled]);

  const markRead = useCallback(() => {
    if (timer.current !== undefined) return;
    tell();
    timer.current = setTimeout(() => {
      timer.current = undefined;
      tell();
    }, pause);
  }, [tell]);

  useEffect(() => {
    const listening = new AbortController();
    const { signal } = listening;
    window.addEventListener("focus", tell, { signal });
    window.addEventListener("click", readMarkerSender.clickHandler, { capture: true, signal });
    window.addEventListener("wheel", readMarkerSender.scrollHandler, { passive: true, signal });
    return () => listening.abort();
  }, [tell]);

  // Out of view with its chat, a message that was made unread meanwhile is read when one comes back.
  useEffect(
    () => () => {
      clearTimeout(timer.current);
      timer.current = undefined;
      readMarkerSender.sendMarker(chatId, []);
    },
    [chatId],
  );
  return markRead;
}
