import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { authIdActions } from "#www/state/slices/auth-id.ts";
import type { AppStore } from "#www/state/types.ts";
import { makeChat, makeHistory, makeMessage, me } from "./records.ts";

export interface StoreSize {
  chats: number;
  messagesPerChat: number;
}

/** As long as those of the backend: long keys cost more to find. */
export const makeChatId = (index: number) => `g.0.${String(index).padStart(36, "0")}`;

/** What the first synchronisation brings. */
export function makeFirstSync({ chats, messagesPerChat }: StoreSize) {
  const ids = Array.from({ length: chats }, (_, index) => makeChatId(index));
  return {
    user: { guid: me, version: 1 },
    chats: ids.map(id => makeChat(id)),
    histories: ids.map(chatId =>
      makeHistory(
        chatId,
        Array.from({ length: messagesPerChat }, (_, index) => makeMessage(index + 1, { chatId })),
      ),
    ),
    authId: me,
  };
}

export function makeFullStore(size: StoreSize): AppStore {
  const store = createAppStore();
  store.dispatch(authIdActions.set(me));
  store.dispatch(sharedActions.updateHistory(makeFirstSync(size)));
  return store;
}

/** Gives the store one more message at each call, the chats taking turns. */
export function makeReceiver(store: AppStore, { chats, messagesPerChat }: StoreSize): () => void {
  let received = 0;
  return () => {
    const chatId = makeChatId((received * 7919) % chats);
    const index = messagesPerChat + 1 + Math.floor(received / chats);
    received += 1;
    store.dispatch(sharedActions.replaceMessages([makeMessage(index, { chatId })], me));
  };
}
