import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { authIdActions } from "#www/state/slices/auth-id.ts";
import { makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import type { RootState } from "#www/state/types.ts";

const chatCount = 5000;

/** A user with 5,000 chats, then the store after each of some messages in chats from all over the list. */
export function makeBenchStates(messageCount: number): RootState[] {
  const store = createAppStore();
  const ids = Array.from({ length: chatCount }, (_, index) => `g.0.${index}`);
  store.dispatch(authIdActions.set(me));
  store.dispatch(
    sharedActions.updateHistory({
      user: { guid: me, version: 1 },
      chats: ids.map(id => makeChat(id)),
      histories: ids.map((chatId, index) => makeHistory(chatId, [makeMessage(index + 1, { chatId })])),
    }),
  );
  const states = [store.getState()];
  for (let index = 1; index <= messageCount; index++) {
    // The window has drawn the list before the next message comes.
    void store.getState().metastore.order.ids;
    const chatId = ids[(index * 7919) % chatCount] ?? "";
    store.dispatch(sharedActions.replaceMessages([makeMessage(chatCount + index, { chatId })], me));
    states.push(store.getState());
  }
  return states;
}

/** The least that any list has to do: take the chats with their times and sort them. */
export const sortAllChats = (state: RootState): string[] =>
  [...state.messages.chats.entries()]
    .sort(([, a], [, b]) => b.lastKnownTimestamp - a.lastKnownTimestamp)
    .map(([chatId]) => chatId);
