/*
 * Checks that a chat is dropped only when the backend refuses it, not merely because the answer
 * about all chats leaves it out. The store starts with three chats: one is named in that answer,
 * one is missing from it but can still be fetched, and one is refused.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { ResponseStatus } from "#shared/protocol/status.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { ResponseError } from "#www/transport/errors/response-error.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { forgetLostChats } from "./forget-lost-chats.ts";

// Replaces the app history with a fixed location at the root.
vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

beforeEach(testConnection.start);
afterEach(testConnection.end);

it("after a reconnection only the chats go that the backend refuses", async () => {
  const store = createAppStore({ authId: me });
  setAppStore(store);
  const ids = ["g.0.kept", "g.0.left-out", "g.0.lost"];
  const chats = ids.map(chatId => makeChat(chatId));
  const histories = ids.map((chatId, index) => makeHistory(chatId, [makeMessage(index + 1, { chatId })]));
  store.dispatch(sharedActions.updateHistory({ authId: me, user: { guid: me, version: 1 }, chats, histories }));
  // Names only "g.0.kept", so the other two chats have to be asked for one by one.
  vi.spyOn(messengerApi, "requestLastMessages").mockResolvedValue({
    histories: histories.slice(0, 1),
    chats: [],
    users: [],
    maxHistoryTimestamp: 0,
  });
  // "g.0.left-out" gets its record back and must stay; "g.0.lost" meets the refusal that counts as
  // removal.
  vi.spyOn(messengerApi, "getChat").mockImplementation(async ({ chatId }) => {
    if (chatId === "g.0.lost") throw ResponseError.create({ Status: ResponseStatus.ACCESS_DENIED });
    return chats.find(chat => chat.chat_id === chatId);
  });

  await store.dispatch(forgetLostChats());
  // Sorted because the order in the store is not what is tested; the first two ids are in sorted
  // order already.
  expect(store.getState().metastore.order.ids.toSorted()).toEqual(ids.slice(0, 2));
});
