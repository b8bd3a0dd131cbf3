/*
 * Checks which rights a thread takes over from its channel. The store gets a channel with one
 * message and a subscriber's rights, resolveThread runs for a thread on that message, and the
 * rights selectors are then asked about the thread's id.
 */
import { expect, test, vi } from "vitest";
import { backendConfigDefaults } from "#config/backend-config-defaults.ts";
import { makeThreadId } from "#www/chats/model/chat-id.ts";
import { ChatRight, ChatRole, rightsToMask } from "#www/chats/model/chat-rights.ts";
import { canLeaveChat, canWriteInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { resolveThread } from "./resolve-thread.ts";

test("a subscriber of a channel can begin a thread there", async () => {
  testConnection.start();
  const chatId = "c.0.news";
  const flags = { base: { enableThreads: "1" }, runtime: {} };
  const store = createAppStore({ authId: me, flags, config: backendConfigDefaults });
  // Only writing to threads is granted, not writing in general, so the permission checked below
  // has to come from that right.
  const rights = rightsToMask([ChatRight.READ, ChatRight.LEAVE, ChatRight.WRITE_TO_THREAD]);
  const chats = [makeChat(chatId, { relations: { rights, version: 1, role: ChatRole.SUBSCRIBER } })];
  const histories = [makeHistory(chatId, [makeMessage(1, { chatId })])];
  store.dispatch(sharedActions.updateHistory({ authId: me, users: [], chats, histories }));
  // The backend answers with nothing, which leaves the channel in the store as the source of the
  // thread's rights.
  vi.spyOn(messengerApi, "getChatWithHistory").mockResolvedValue({ chats: [], histories: [], users: [] } as never);

  const threadId = makeThreadId({ chatId, timestamp: 1000 });
  await store.dispatch(resolveThread(threadId));
  expect(canWriteInChat(store.getState(), threadId)).toBe(true);
  // The subscriber may leave the channel, but that right must not carry over to the thread.
  expect(canLeaveChat(store.getState(), threadId)).toBe(false);
  testConnection.end();
});
