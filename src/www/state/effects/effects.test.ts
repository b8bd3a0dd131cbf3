/*
 * Tests the effects through a real store: actions are dispatched, and the state or a mocked port
 * shows what followed. Each test starts with one group chat that is open and holds messages 1 and
 * 2. Many effects act only after a delay, so the tests check the state right after the dispatch
 * and then wait for the later one.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { makeThreadId } from "#www/chats/model/chat-id.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { setStatePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { makeFullStore, makeReceiver } from "#www/state/test-support/full-store.ts";
import { groupId, makeChat, makeHistory, makeLocalMessage, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { messageCacheLimit } from "./trim-message-cache.ts";

let store: AppStore;
const leaveCurrentChat = vi.fn();
/**
 * Looks the store up at each call, because the setup and the cache test replace it.
 */
const getRegistry = (chatId = groupId) => store.getState().messages.chats.get(chatId);

beforeEach(() => {
  vi.clearAllMocks();
  store = createAppStore({ authId: me });
  setAppStore(store);
  setStatePorts({ getCurrentChatId: () => groupId, leaveCurrentChat });
  const histories = [makeHistory(groupId, [makeMessage(1), makeMessage(2)], 2)];
  store.dispatch(sharedActions.updateHistory({ user: { guid: me, version: 1 }, chats: [makeChat()], histories }));
});
// The ports do not belong to a store and would outlast the test, so the open chat is taken back.
afterEach(() => setStatePorts({ getCurrentChatId: () => undefined }));

describe("the message cache", () => {
  it("returns to its bounds after a burst, and keeps the last message of each chat", async () => {
    const size = { chats: 20, messagesPerChat: 1 };
    store = makeFullStore(size);
    const receive = makeReceiver(store, size);
    // The loop gives no timer a turn, so the cache grows past its limit first; the next check
    // proves that trimming does not happen within the dispatch.
    for (let count = 0; count < messageCacheLimit + 600; count++) receive();
    const { messages } = store.getState();
    expect(messages.cachedCount).toBeGreaterThan(messageCacheLimit + 500);
    // The bound allows 20 messages beyond the limit, one for each chat, because the last message
    // of a chat is kept even when the cache is full.
    await vi.waitFor(
      () => expect(store.getState().messages.cachedCount).toBeLessThanOrEqual(messageCacheLimit + size.chats),
      { timeout: 10_000 },
    );
    for (const { cache, lastTimestamp, holes } of store.getState().messages.chats.values()) {
      expect(cache.has(lastTimestamp)).toBe(true);
      // Trimmed messages leave at most one hole in a chat, not one for each message.
      expect(holes.size).toBeLessThanOrEqual(1);
    }
  });

  it("drops a local copy a moment after the committed one has come", async () => {
    const local = makeLocalMessage(3);
    store.dispatch(sharedActions.replaceMessages([local], me));
    // The committed message has another timestamp than the local copy; the id "local" and the own
    // guid tie the two together.
    store.dispatch(sharedActions.replaceMessages([makeMessage(4, { messageId: "local", from: { guid: me } })], me));
    expect(getRegistry()?.cache.has(local.timestamp)).toBe(true);
    await vi.waitFor(() => expect(getRegistry()?.cache.has(local.timestamp)).toBe(false));
  });
});

it("whoever marks the open chat as unread leaves it", () => {
  const marker = { chat_id: groupId, seqno: 1, timestamp: 1000 };
  store.dispatch(conversationsActions.updateSeenMarker({ ...marker, version: 1 }, { own: true }));
  expect(leaveCurrentChat).not.toHaveBeenCalled();
  // Same position, newer version: this second marker is what makes the user leave. It stands at
  // the first of two messages, so one remains unread.
  store.dispatch(conversationsActions.updateSeenMarker({ ...marker, version: 2 }, { own: true }));
  expect(leaveCurrentChat).toHaveBeenCalledOnce();
  expect(store.getState().conversations.get(groupId)?.unread).toBe(1);
});

it("a thread goes with the message that it hangs on, and with it what was written there", async () => {
  // Timestamp 1000 belongs to message 1 of the setup, which is removed below and takes the thread
  // with it.
  const threadId = makeThreadId({ chatId: groupId, timestamp: 1000 });
  store.dispatch(sharedActions.updateHistory({ chats: [makeChat(threadId)], histories: [makeHistory(threadId, [])] }));
  store.dispatch(composeActions.update({ chatId: threadId, text: "half an answer" }));
  store.dispatch(messagesActions.remove([{ chatId: groupId, timestamp: 1000 }]));
  await vi.waitFor(() => expect(store.getState().chats.has(threadId)).toBe(false));
  // Passes whether the composer entry is gone or merely emptied.
  expect(store.getState().compose.get(threadId)?.text ?? "").toBe("");
});
