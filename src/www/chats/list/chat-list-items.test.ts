/*
 * Checks which chats the list shows, in which order, and when arrays and rows keep their identity.
 * Each test starts with a new store: four listed chats whose last messages are numbered 10 to 13,
 * and three more that must stay out at first. The helpers change the store through its own
 * actions, and getIds reads the rows back as ids in display order. Later messages get higher
 * numbers, so the expected order can be read off them.
 */
import { beforeEach, describe, expect, it } from "vitest";
import { makeRelations } from "#www/chats/model/chat-relations.ts";
import { ChatRole } from "#www/chats/model/chat-rights.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { authIdActions } from "#www/state/slices/auth-id.ts";
import { bucketsActions } from "#www/state/slices/buckets.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { ChatListRowType } from "./chat-list-item.ts";
import { buildChatListItems, getMainChatListItems } from "./chat-list-items.ts";
import type { ChatListOptions } from "./chat-list-options.ts";

let store: AppStore;
const chats = ["g.0.a", "g.0.b", "g.0.c", "ann_me"];

const setBucket = (bucket_name: string, bucket_value: unknown) =>
  store.dispatch(bucketsActions.update([{ bucket_name, bucket_value, version: 1 }]));
const receive = (chatId: string, index: number) =>
  store.dispatch(sharedActions.replaceMessages([makeMessage(index, { chatId })], me));
/**
 * Without a ListedChats of its own this uses the shared one, which outlives the store of a single
 * test.
 */
const getIds = (options?: ChatListOptions) => buildChatListItems(store.getState(), options).map(({ id }) => id);

beforeEach(() => {
  store = createAppStore();
  store.dispatch(authIdActions.set(me));
  store.dispatch(
    sharedActions.updateHistory({
      user: { guid: me, version: 1 },
      chats: [
        ...chats.map(id => makeChat(id)),
        makeChat("g.0.empty"),
        makeChat("g.0.left", { relations: makeRelations(0, 2, ChatRole.GONE) }),
        makeChat("g.5.hidden"),
      ],
      histories: [...chats, "g.0.left", "g.5.hidden"].map((chatId, index) =>
        makeHistory(chatId, [makeMessage(10 + index, { chatId })]),
      ),
    }),
  );
});

describe("chat list", () => {
  it("shows the user's chats by their last message and leaves out what is empty, left or of another program", () => {
    expect(getIds()).toEqual(["ann_me", "g.0.c", "g.0.b", "g.0.a"]);
    receive("g.0.a", 30);
    receive("g.0.empty", 31);
    expect(getIds()).toEqual(["g.0.empty", "g.0.a", "ann_me", "g.0.c", "g.0.b"]);
    // The start of the history moves up to the chat's last message, number 30, so nothing visible
    // is left and the row goes.
    store.dispatch(sharedActions.updateHistoryStartTs("g.0.a", 30000, 30));
    expect(getIds()).toEqual(["g.0.empty", "ann_me", "g.0.c", "g.0.b"]);
  });

  it("brings a hidden private chat back with its next message", () => {
    // The mark equals the time of message 13, the last one in this chat; message 14 below lies
    // past it and brings the row back.
    setBucket("hidden_private_chats", { ann: 13000 });
    expect(getIds()).not.toContain("ann_me");
    // Being selected is enough to show the hidden chat, and its message 13 is the latest of the
    // four, which puts it first.
    expect(getIds({ selectedChatId: "ann_me" })[0]).toBe("ann_me");
    receive("ann_me", 14);
    expect(getIds()[0]).toBe("ann_me");
  });

  it("puts pinned chats first, once, with a line below them", () => {
    setBucket("pinned_chats", { pinned_chats: ["g.0.a", "g.0.gone", "g.0.c"] });
    // The pinned chats keep the order of the bucket, the id without a chat gets no row, and the
    // empty id is the separator.
    expect(getIds({ includeSeparator: true })).toEqual(["g.0.a", "g.0.c", "", "ann_me", "g.0.b"]);
    // Without the pinned part these chats return to their places by time.
    expect(getIds({ includePinnedChats: false })).toEqual(["ann_me", "g.0.c", "g.0.b", "g.0.a"]);
  });

  it("sorts by the date of a committed draft, even without messages", () => {
    store.dispatch(composeActions.update({ chatId: "g.0.empty", text: "hi" }));
    // Text that is merely typed does not move a chat; only the commit below gives the draft a date
    // that counts.
    expect(getIds()).not.toContain("g.0.empty");
    store.dispatch(composeActions.commitDraft("g.0.empty"));
    expect(getIds()[0]).toBe("g.0.empty");
    // One second ahead of the clock, so this message is surely newer than the draft committed just
    // before.
    const later = Date.now() + 1000;
    receive("g.0.b", later);
    expect(getIds().slice(0, 2)).toEqual(["g.0.b", "g.0.empty"]);
  });

  it("shows the open chat on top before the user has joined or written", () => {
    const selected = (selectedChatId: string) => getMainChatListItems(store.getState(), { selectedChatId })[0]?.id;
    // The first two have no row of their own and are put on top. The third has one already, so it
    // stays in its place and the latest chat leads.
    expect([selected("g.0.empty"), selected("g.0.left"), selected("g.0.a")]).toEqual([
      "g.0.empty",
      "g.0.left",
      "ann_me",
    ]);
  });

  it("numbers the first nine chats", () => {
    // Eight more chats make twelve, three more than there are numbers.
    for (let index = 0; index < 8; index++) {
      const chatId = `g.0.more${index}`;
      store.dispatch(
        sharedActions.updateHistory({
          chats: [makeChat(chatId)],
          histories: [makeHistory(chatId, [makeMessage(50 + index, { chatId })])],
        }),
      );
    }
    setBucket("pinned_chats", { pinned_chats: ["g.0.a"] });
    const items = getMainChatListItems(store.getState());
    expect(items[1]?.type).toBe(ChatListRowType.SEPARATOR);
    // The separator takes no number: the pinned chat has 1, the next eight rows 2 to 9, and the
    // last three none.
    expect(items.map(({ hotKeyIndex }) => hotKeyIndex ?? 0)).toEqual([1, 0, 2, 3, 4, 5, 6, 7, 8, 9, 0, 0, 0]);
  });

  it("narrows by a filter and sorts by another time", () => {
    const options: ChatListOptions = {
      chatListFilter: chat => !chat.private,
      // An infinite time puts the chat first whatever the others have; the filter has already
      // removed the private chat.
      getTime: (chatId, time) => (chatId === "g.0.a" ? Number.POSITIVE_INFINITY : time),
    };
    expect(getIds(options)).toEqual(["g.0.a", "g.0.c", "g.0.b"]);
  });

  it("keeps the list while nothing in it changed, and its rows while they stay as they are", () => {
    const before = getMainChatListItems(store.getState());
    store.dispatch(composeActions.update({ chatId: "g.0.a", text: "h" }));
    // The draft is not committed, so the very same array has to come back, not just an equal one.
    expect(getMainChatListItems(store.getState())).toBe(before);
    receive("g.0.a", 30);
    const after = getMainChatListItems(store.getState());
    expect(after.map(({ id }) => id)).toEqual(["g.0.a", "ann_me", "g.0.c", "g.0.b"]);
    // Two builds from one state give new arrays, but the last row must be the same object in both.
    expect(buildChatListItems(store.getState()).at(-1)).toBe(buildChatListItems(store.getState()).at(-1));
  });

  it("follows any sequence of messages as if it were built anew", () => {
    // A fixed formula instead of real chance, so a failing step can be repeated. Step 1 gives 41,
    // which picks g.0.b and message 22.
    const random = (seed: number) => (seed * 7919) % 101;
    for (let step = 1; step <= 200; step++) {
      const chatId = chats[random(step) % chats.length] ?? "";
      // The added 0 to 4 lets messages come out of order: step 6 sends number 30 and step 7 only
      // 27.
      receive(chatId, 20 + step + (random(step) % 5));
      const { times } = store.getState().metastore.order;
      // Sorted from scratch by the store's times, with equal times ordered by id, to compare with
      // the list that has followed each message.
      const expected = [...chats].sort((a, b) => (times.get(b) ?? 0) - (times.get(a) ?? 0) || (a < b ? -1 : 1));
      expect(getIds()).toEqual(expected);
    }
  });
});
