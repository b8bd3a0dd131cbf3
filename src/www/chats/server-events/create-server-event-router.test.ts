/*
 * Runs the server event router against a real store with handlers that only record their calls.
 * Some tests look at those calls, others at what the events leave in the app store and the typing
 * store. `calls` and the app store are shared, so both are reset before each test. The router is
 * made once, before any store is set, so it has to look up the current store when an event
 * arrives.
 */
import { beforeEach, expect, test } from "vitest";
import type { ServerEvent } from "#www/chats/model/server-event.ts";
import { getAppStore, setAppStore } from "#www/state/app-store.ts";
import { typingStore } from "#www/state/controllers/typing-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { friend, groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { createServerEventRouter } from "./create-server-event-router.ts";
import type { ServerEventHandlers } from "./server-event-handlers.ts";

const calls: [name: string, data: unknown][] = [];
/** Every command notes its call; those that decide about a change let it pass. */
const handlers = new Proxy({} as ServerEventHandlers, {
  // Any property read yields a handler, so the router can ask for whichever it needs. Nothing is
  // recorded until the returned function is run, and a `done` callback is then called at once.
  get: (_, name: string) => (data: unknown, done?: unknown) => () => {
    calls.push([name, data]);
    if (typeof done === "function") done();
  },
});
const routeServerEvent = createServerEventRouter(handlers);
const getState = () => getAppStore().getState();

beforeEach(() => {
  // Emptied in place, because the handlers keep pushing to this same array.
  calls.length = 0;
  setAppStore(createAppStore({ authId: me }));
  const histories = [makeHistory(groupId, [makeMessage(1), makeMessage(2)])];
  getAppStore().dispatch(sharedActions.updateHistory({ chats: [makeChat()], histories, authId: me }));
});

test("an event of a hidden chat changes nothing, not even the users it names", () => {
  // Taken from the store's own config, so the chat ids below follow whatever namespace is hidden
  // there.
  const hidden = getState().config.hidden_namespaces?.[0];
  const users = [{ guid: "stranger", display_name: "Stranger", version: 1 }];
  const typing = (chat_id: string): ServerEvent => ({
    type: "TYPING",
    data: { chat_id, guid: "stranger", type: 0 },
    users,
  });
  routeServerEvent({ type: "PLAIN", data: makeMessage(3, { chatId: `g.${hidden}.x` }), users });
  routeServerEvent(typing(`g.${hidden}.x`));
  expect(calls).toEqual([]);
  expect(getState().users.has("stranger")).toBe(false);
  // The same typing event in a visible chat does store the user, which shows that the hidden
  // namespace was what held it back above.
  routeServerEvent(typing(groupId));
  expect(typingStore.get(groupId)).toEqual(new Set(["stranger"]));
  expect(getState().users.get("stranger")?.display_name).toBe("Stranger");
});

test("the partner is known before the chat with them is added", () => {
  const user = { guid: friend, display_name: "Friend", version: 4 };
  const payload = { type: "you_added", data: { chat_id: `${friend}_${me}`, version: 2, user } } as const;
  routeServerEvent({ type: "STATE_SYNC", data: { payload, meta: { from: friend } } });
  // The chat data has no name of its own, so "Friend" has to come from the user sent along with
  // it.
  expect(calls).toMatchObject([["handleYouAdded", { chat_id: `${friend}_${me}`, name: "Friend", private: true }]]);
});

test("reads, votes and cleared histories go into the store as whose they are", () => {
  const conversation = () => getState().conversations.get(groupId);
  const seen = { chat_id: groupId, timestamp: 2000, seqno: 2, version: 2 };
  routeServerEvent({ type: "SEEN_MARKER", data: { ...seen, guid: friend } });
  // The friend's marker moves only the general position to 2 and leaves mine at 0; the same marker
  // under my guid then moves mine.
  expect(conversation()).toMatchObject({ last_seen_seqno: 2, last_seen_by_me_seqno: 0 });
  routeServerEvent({ type: "SEEN_MARKER", data: { ...seen, guid: me } });
  expect(conversation()).toMatchObject({ last_seen_by_me_seqno: 2 });

  const poll = { title: "Lunch?", answers: ["yes", "no"], isAnonymous: false, maxChoices: 1 };
  const histories = [makeHistory(groupId, [makeMessage(3, { data: { poll } })])];
  getAppStore().dispatch(sharedActions.updateHistory({ histories, authId: me }));
  // The message made with number 3 is cached under timestamp 3000, which is also the timestamp the
  // vote names.
  const myChoices = () => getState().messages.chats.get(groupId)?.cache.get(3000)?.data?.poll?.myChoices;
  const vote = { chatId: groupId, timestamp: 3000, choices: [1] };
  routeServerEvent({ type: "VOTE", data: { ...vote, fromGuid: friend } });
  // Another person's vote must not show up as my choice.
  expect(myChoices()).toBeUndefined();
  routeServerEvent({ type: "VOTE", data: { ...vote, fromGuid: me } });
  expect(myChoices()).toEqual([1]);

  // With seqNo 0 the start of the history stays where it was, although the timestamp is the same;
  // with seqNo 3 it moves to 3000.
  routeServerEvent({ type: "CLEAR_HISTORY", data: { chatId: groupId, timestamp: 3000, seqNo: 0 } });
  expect(conversation()?.historyStartTs ?? 0).toBe(0);
  routeServerEvent({ type: "CLEAR_HISTORY", data: { chatId: groupId, timestamp: 3000, seqNo: 3 } });
  expect(conversation()?.historyStartTs).toBe(3000);
});
