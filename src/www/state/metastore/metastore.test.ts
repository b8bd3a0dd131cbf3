/*
 * Runs the real store through dispatches and checks the indexes that result in the metastore:
 * unread counters, order, folders and mentions. Each test starts from the same three chats with
 * one unread message each, and then changes them by messages, seen markers, buckets or removal.
 * The expected numbers build on that start and on the steps before them within a test.
 */
import { beforeEach, describe, expect, it } from "vitest";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { authIdActions } from "#www/state/slices/auth-id.ts";
import { bucketsActions } from "#www/state/slices/buckets.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import { flagsActions } from "#www/state/slices/flags.ts";
import { makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";

let store: AppStore;
/**
 * The position gives the message index: 10 for the first chat, 11 for the second and 12 for the
 * third, so the last one starts as the newest.
 */
const ids = ["g.0.a", "g.0.b", "g.0.c"];
const metastore = () => store.getState().metastore;
const unread = () => metastore().unreadCounters.byOrg.get(defaultOrgId);
const setBucket = (bucket_name: string, bucket_value: unknown, version = 1) =>
  store.dispatch(bucketsActions.update([{ bucket_name, bucket_value, version }]));
/**
 * Chats start at indexes 10 to 12, so a higher index is needed for a message to count as news.
 */
const receive = (chatId: string, index: number, fields = {}) =>
  store.dispatch(sharedActions.replaceMessages([makeMessage(index, { chatId, ...fields })], me));

// The user must be set first and must not be partial, because folder rules are not built for a
// partial user record.
beforeEach(() => {
  store = createAppStore();
  store.dispatch(authIdActions.set(me));
  store.dispatch(
    sharedActions.updateHistory({
      user: { guid: me, version: 1, partial_info: false },
      chats: ids.map(id => makeChat(id)),
      histories: ids.map((chatId, index) => makeHistory(chatId, [makeMessage(10 + index, { chatId })], 9 + index)),
    }),
  );
});

describe("unread counters", () => {
  it("follow new messages, reading and muting by difference", () => {
    // One unread message in each of three chats.
    expect(unread()).toMatchObject({ total: 3, unmuted: 3, chatsCount: 3 });
    receive("g.0.a", 11);
    receive("g.0.a", 12);
    expect(unread()).toMatchObject({ total: 5, unmuted: 5, chatsCount: 3 });

    // The muted chat holds three of the five messages. They stay in the total, while unmuted falls
    // from 5 to 2 and the chat count from 3 to 2.
    setBucket("chat_mutings", { "g.0.a": { mute: true } });
    expect(unread()).toMatchObject({ total: 5, unmuted: 2, chatsCount: 2 });

    const data = { chat_id: "g.0.a", seqno: 12, timestamp: 12000, version: 2 };
    store.dispatch(conversationsActions.updateSeenMarker(data, { own: true }));
    expect(unread()).toMatchObject({ total: 2, unmuted: 2, chatsCount: 2 });
    // A chat that is read loses its entry, rather than keeping one with the count 0.
    expect(metastore().unreadCounters.byChatId.has("g.0.a")).toBe(false);

    store.dispatch(sharedActions.removeChat("g.0.b"));
    expect(unread()).toMatchObject({ total: 1, chatsCount: 1 });
  });

  it("leave out what a message of one's own has answered", () => {
    // The chat's one unread message at index 10 comes before the own message at 11, so the chat
    // drops out and two remain.
    receive("g.0.a", 11, { from: { guid: me } });
    expect(unread()).toMatchObject({ total: 2, chatsCount: 2 });
  });
});

describe("order of chats", () => {
  it("moves a chat up with its news, and keeps the others", () => {
    expect(metastore().order.ids).toEqual(["g.0.c", "g.0.b", "g.0.a"]);
    receive("g.0.a", 20);
    expect(metastore().order.ids).toEqual(["g.0.a", "g.0.c", "g.0.b"]);
    store.dispatch(sharedActions.removeChat("g.0.c"));
    expect(metastore().order.ids).toEqual(["g.0.a", "g.0.b"]);
  });

  it("puts a chat last once its history is cleared", () => {
    // The start of the history now reaches the chat's last message, which leaves nothing to show.
    // The chat keeps its place in the list with the time 0, unlike a removed one.
    store.dispatch(sharedActions.updateHistoryStartTs("g.0.c", 12000, 12));
    expect(metastore().order.ids).toEqual(["g.0.b", "g.0.a", "g.0.c"]);
    expect(metastore().order.times.get("g.0.c")).toBe(0);
  });
});

describe("folders", () => {
  // The first chat is included by name, the second only for being unread, and the third is unread
  // too but excluded by name.
  const folder = {
    id: "work",
    name: "Work",
    included_chat_ids: ["g.0.a"],
    included_type_ids: ["unread"],
    excluded_chat_ids: ["g.0.c"],
    excluded_type_ids: [],
    pinned_chat_ids: [],
  };
  const inFolder = () =>
    metastore().folders.byOrg.get(defaultOrgId)?.customFolders.get("work")?.chats.keySeq().toArray();

  it("hold the chats that fit, and let a read one go", () => {
    store.dispatch(flagsActions.applyExperiments({ enableFolders: "1" }));
    setBucket("folders", {
      [defaultOrgId]: { custom_folders: [folder], main_folder: { excluded_folder_ids: ["work"] } },
    });
    expect(inFolder()?.sort()).toEqual(["g.0.a", "g.0.b"]);
    // The main folder leaves out chats that are in the folder "work", so only the chat that the
    // folder excludes remains.
    expect(metastore().folders.byOrg.get(defaultOrgId)?.main.chats.keySeq().toArray()).toEqual(["g.0.c"]);

    // Reading the second chat takes away the one reason it was in the folder.
    const data = { chat_id: "g.0.b", seqno: 11, timestamp: 11000, version: 2 };
    store.dispatch(conversationsActions.updateSeenMarker(data, { own: true }));
    expect(inFolder()).toEqual(["g.0.a"]);
  });
});

it("mentions are known until they are read", () => {
  receive("g.0.a", 11, { mentions: [{ guid: me }] });
  const mentioned = () => metastore().mentions.byOrg.get(defaultOrgId)?.chats.toArray();
  expect(mentioned()).toEqual(["g.0.a"]);
  const data = { chat_id: "g.0.a", seqno: 11, timestamp: 11000, version: 2 };
  store.dispatch(conversationsActions.updateSeenMarker(data, { own: true }));
  expect(mentioned()).toEqual([]);
});
