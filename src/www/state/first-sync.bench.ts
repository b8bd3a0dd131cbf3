import { createAppStore } from "./create-app-store.ts";
import { sharedActions } from "./shared-actions.ts";
import { authIdActions } from "./slices/auth-id.ts";
import { makeFirstSync } from "./test-support/full-store.ts";
import { me } from "./test-support/records.ts";

const sync = makeFirstSync({ chats: 5000, messagesPerChat: 1 });
const text = JSON.stringify(sync);

export const name = "5,000 chats into an empty store, against reading them from text";
export const ours = () => {
  const store = createAppStore();
  store.dispatch(authIdActions.set(me));
  store.dispatch(sharedActions.updateHistory(sync));
};
export const yardstick = () => JSON.parse(text);
