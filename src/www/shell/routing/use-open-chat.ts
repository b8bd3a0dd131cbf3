import { useSyncExternalStore } from "react";
import { getCurrentChatId } from "#www/chats/navigation/navigate.ts";
import { getAppHistory } from "#www/foundations/navigation/app-history.ts";
import { getAppStore } from "#www/state/app-store.ts";

/** The store learns by and by which chat an alias, a nickname or an invitation stands for. */
function subscribe(notify: () => void): () => void {
  const stopListening = getAppHistory().listen(notify);
  const unsubscribe = getAppStore().subscribe(notify);
  return () => {
    stopListening();
    unsubscribe();
  };
}

/** The route, not the store, knows which chat is open. */
export const useOpenChatId = (): string | undefined => useSyncExternalStore(subscribe, getCurrentChatId);

/** For rows: only the two concerned change when another chat opens. */
export const useIsOpenChat = (chatId: string): boolean =>
  useSyncExternalStore(subscribe, () => getCurrentChatId() === chatId);
