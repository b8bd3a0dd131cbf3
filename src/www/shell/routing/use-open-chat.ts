import { useSyncExternalStore } from "react";
import { getCurrentChatId } from "#www/chats/navigation/navigate.ts";
import { getAppHistory } from "#www/foundations/navigation/app-history.ts";

const subscribe = (notify: () => void) => getAppHistory().listen(notify);

/** The route, not the store, knows which chat is open. */
export const useOpenChatId = (): string | undefined => useSyncExternalStore(subscribe, getCurrentChatId);

/** For rows: only the two concerned change when another chat opens. */
export const useIsOpenChat = (chatId: string): boolean =>
  useSyncExternalStore(subscribe, () => getCurrentChatId() === chatId);
