/*
 * Mounts the sync hook against a real store and a mocked getChat, then looks at which version of
 * the rights the thread ends up with. The parent chat has version 3 in both cases; only the
 * thread's own starting version differs.
 */
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { makeThreadId } from "#www/chats/model/chat-id.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { groupId, makeChat, me } from "#www/state/test-support/records.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { useThreadSync } from "./use-thread-sync.ts";

testConnection.start();

const threadId = makeThreadId({ chatId: groupId, timestamp: 1000 });

/**
 * A hook needs a component to run in; this one renders nothing.
 */
function OpenThread() {
  useThreadSync(threadId);
  return null;
}

test.each([
  ["takes over newer rights of its chat", 2, 3],
  ["that has no answers yet has none to take over", 0, 0],
])("a thread %s", async (_, version, expected) => {
  const store = createAppStore({ authId: me });
  const getChat = vi.spyOn(messengerApi, "getChat");
  // The answer offers version 3 in both cases, so a thread that stays at 0 shows that it was not
  // taken over.
  getChat.mockResolvedValue(makeChat(threadId, { relations: { rights: 1, version: 3 } }));
  // Version 2 is behind the group's 3 and should rise to 3; version 0 should stay as it is.
  store.dispatch(chatsActions.addChat(makeChat(threadId, { relations: { rights: 0, version } })));
  store.dispatch(chatsActions.addChat(makeChat(groupId, { relations: { rights: 1, version: 3 } })));
  mount(
    <Provider store={store}>
      <OpenThread />
    </Provider>,
  );
  await settle(3);
  expect(store.getState().chats.get(threadId)?.relations.version).toBe(expected);
});
