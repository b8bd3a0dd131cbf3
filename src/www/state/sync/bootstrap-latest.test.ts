/*
 * Runs the first and the repeated synchronisation against a real store, with the transport and
 * both APIs replaced by fakes. Each test decides what requestHistory answers, dispatches
 * bootstrapLatest or resynchronize, and then looks at the store, the controller or the fake
 * connection. The store is new for each test, but the controller and the connection are shared, so
 * beforeEach has to set them back.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { Signal } from "#shared/signal/signal.ts";
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import { type ConnectionSource, setConnectionSource } from "#www/foundations/connection/connection-state.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { appController } from "#www/state/controllers/app-controller.ts";
import { chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { friend, groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { bootstrapLatest, resynchronize } from "./bootstrap-latest.ts";

// Vitest moves these calls above the imports, so the code under test gets the fakes from the
// start.
vi.mock("#www/transport/proxy/transport.ts", () => ({
  transport: { connectionId: "first", isReady: true, status: 2, close: vi.fn() },
}));
vi.mock("#www/transport/messenger-api/messenger-api.ts", () => ({ messengerApi: { requestHistory: vi.fn() } }));
vi.mock("#www/transport/registry/registry-api.ts", () => ({
  registryApi: {
    // The record has no display name, so the name expected below can only come from the user
    // signed in.
    getUser: async () => ({ guid: "me", version: 3, email: "me@example.org" }),
    getBuckets: async () => ({ buckets: [] }),
  },
}));

/**
 * This is the same object that the code under test reads, so a change to its fields is a change of
 * connection.
 */
const connection = transport as unknown as { connectionId: string; isReady: boolean; close: ReturnType<typeof vi.fn> };
const requestHistory = vi.mocked(messengerApi.requestHistory);
const user: WhoamiUser = { guid: me, version: 3, display_name: "Me", partial_info: false };
/**
 * The indexes must ascend, because the last message supplies maxHistoryTimestamp. Without any it
 * is 0.
 */
const answer = (...indexes: number[]) => {
  const messages = indexes.map(index => makeMessage(index * 1_000_000));
  return {
    histories: [makeHistory(groupId, messages)],
    chats: [makeChat()],
    users: [{ guid: friend, version: 1 }],
    maxHistoryTimestamp: messages.at(-1)?.timestamp ?? 0,
  };
};

const connected: ConnectionSource = {
  isReady: true,
  onStatusChanged: new Signal(),
  createConnectionError: () => new Error(),
  isConnectionError: () => false,
};

let store: AppStore;
beforeEach(() => {
  setConnectionSource(connected);
  // The fake close lives as long as the module, and its calls are counted below.
  vi.clearAllMocks();
  Object.assign(connection, { connectionId: "first", isReady: true });
  store = createAppStore();
  setAppStore(store);
  // A successful run leaves the controller synchronized, which would let the next test pass too
  // early.
  appController.setState("synchronizing");
});

describe("synchronisation", () => {
  it("brings chats, people and last messages, and lets waiting tasks go on", async () => {
    const waited = vi.fn();
    // Added before the synchronisation, the task has to wait for it. It names a person, but its
    // callback receives the id of the chat, "friend_me".
    chatTaskScheduler.addTask({ params: { guid: friend }, stage: 0, callback: waited });
    requestHistory.mockResolvedValue(answer(1));
    await store.dispatch(bootstrapLatest(user));

    const state = store.getState();
    expect(state.app.isReady).toBe(true);
    expect(state.authId).toBe(me);
    expect(state.users.get(me)?.display_name).toBe("Me");
    expect(state.metastore.order.ids).toEqual([groupId]);
    expect(appController.isSynchronized).toBe(true);
    expect(waited).toHaveBeenCalledWith("friend_me");
  });

  it("asks after a reconnection only for what is new", async () => {
    requestHistory.mockResolvedValue(answer(1));
    await store.dispatch(bootstrapLatest(user));
    requestHistory.mockResolvedValue(answer(2));
    await store.dispatch(resynchronize(user));
    // The lower limit is the newest timestamp known less an overlap of 5_000_000; the first
    // synchronisation sends none.
    expect(requestHistory.mock.lastCall?.[0].MinTimestamp).toBeGreaterThan(900_000_000);
    // The new message joins the earlier one instead of replacing it.
    expect(store.getState().messages.chats.get(groupId)?.cache.size).toBe(2);
  });

  it("notices after a reconnection what was read elsewhere", async () => {
    requestHistory.mockResolvedValue(answer(1));
    await store.dispatch(bootstrapLatest(user));
    // Without something unread at this point, the zero at the end would prove nothing.
    expect(store.getState().conversations.get(groupId)?.unread).toBeGreaterThan(0);
    const history = makeHistory(groupId, [makeMessage(1_000_000)], 1_000_000);
    const nothingNew = { histories: [], chats: [], users: [], maxHistoryTimestamp: 0 };
    // The general request finds nothing new. Only one that names the group gets its history, and
    // without messages, so the count can fall only through the separate refresh of read states.
    requestHistory.mockImplementation(async ({ ChatIds }) =>
      ChatIds?.includes(groupId) ? { ...nothingNew, histories: [{ ...history, messages: [] }] } : nothingNew,
    );
    await store.dispatch(resynchronize(user));
    // The refresh is started but not awaited by resynchronize, so its result may come later.
    await vi.waitFor(() => expect(store.getState().conversations.get(groupId)?.unread).toBe(0));
  });

  // Each row gives what happens to the connection during the request and how often it must then be
  // closed.
  it.each([
    ["of an earlier connection changes nothing", { connectionId: "second" }, 0],
    ["without a connection waits for the next one", { isReady: false }, 0],
    ["over a good connection ends it, so that the next one tries again", {}, 1],
  ])("that fails %s", async (_name, change, closes) => {
    requestHistory.mockImplementation(async () => {
      // The change comes during the request, after synchronize has noted the connection's id. Made
      // earlier, "second" would count as its own connection.
      Object.assign(connection, change);
      throw new Error("refused");
    });
    // The promise resolves even so, because synchronize handles the failure itself.
    await store.dispatch(bootstrapLatest(user));
    expect(connection.close).toHaveBeenCalledTimes(closes);
    expect(store.getState().app.isReady).toBe(false);
  });
});
