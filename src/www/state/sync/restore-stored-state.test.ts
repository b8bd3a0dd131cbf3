/*
 * Checks what a user finds again after a restart, with `fake-indexeddb` as the database. A restart
 * is played by waiting for the writes, closing the database and signing in with a new store, so
 * whatever that store holds was put there by the test or came from the database. The cases go from
 * drafts, contacts and buckets through unsent messages and their files to a database that fails,
 * where the client has to go on working from memory.
 */
import "fake-indexeddb/auto";
import { afterEach, describe, expect, it, vi } from "vitest";
import { FileSource } from "#shared/protocol/wire-enums.ts";
import { makePrivateChatId, makeThreadId } from "#www/chats/model/chat-id.ts";
import { isSharedMedia } from "#www/chats/model/shared-media.ts";
import { setErrorCounter } from "#www/foundations/telemetry/error-counter.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { openDatabase } from "#www/state/database/idb-request.ts";
import { messengerDatabase } from "#www/state/database/messenger-database.ts";
import { messengerIDB } from "#www/state/database/messenger-idb.ts";
import { restoreUnsentMessages } from "#www/state/persistence/unsent-messages.ts";
import { waitingFiles } from "#www/state/persistence/waiting-files.ts";
import { setStatePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { authIdActions } from "#www/state/slices/auth-id.ts";
import { bucketsActions } from "#www/state/slices/buckets.ts";
import { ComposeMode, composeActions } from "#www/state/slices/compose.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import {
  friend,
  groupId,
  makeChat,
  makeHistory,
  makeLocalMessage,
  makeMessage,
  me,
} from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { restoreStoredState } from "./restore-stored-state.ts";

/**
 * Gives a client as it is just after sign-in: the user is known and the database started, but
 * nothing has been restored yet.
 */
function signIn(userId: string): AppStore {
  const store = createAppStore();
  store.dispatch(authIdActions.set(userId));
  messengerDatabase.start(userId);
  return store;
}

const noUpgrade = () => {};
/**
 * Has to be the name that the client itself uses, or the newer version prepared for "carl" would
 * lie in another database and disturb nobody.
 */
const databaseName = (userId: string) => `Dalvek_data_v16_${userId}`;
/**
 * Changes reach the database some time after the dispatch; closing or reading it without this
 * pause could miss them.
 */
const written = () => new Promise(resolve => setTimeout(resolve, 300));

afterEach(async () => {
  // The counter is set outside the store, so a new store alone would not get rid of it.
  setErrorCounter(undefined);
  await messengerDatabase.close();
});

describe("what a user left", () => {
  it("is there after the next start, and never for somebody else", async () => {
    const first = signIn("anna");
    first.dispatch(composeActions.update({ chatId: "a", text: "not sent yet" }));
    const prevState = first.getState().compose.get("a");
    // The edit in "b" carries an earlier draft as `prevState`, so both layers have to survive the
    // restart.
    first.dispatch(composeActions.update({ chatId: "b", text: "an edit", mode: ComposeMode.EDIT, prevState }));
    first.dispatch(sharedActions.setContacts([{ guid: "friend", contact_name: "Bee", version: 3 }]));
    first.dispatch(
      bucketsActions.update([{ bucket_name: "chat_mutings", bucket_value: { a: { mute: true } }, version: 2 }]),
    );
    await written();
    await messengerDatabase.close();

    const other = signIn("boris");
    await other.dispatch(restoreStoredState("boris"));
    expect(other.getState().compose.size).toBe(0);
    // A reader that began for one user ends for nobody else.
    await other.dispatch(restoreStoredState("anna"));
    expect(other.getState().contacts.byId.size).toBe(0);
    await messengerDatabase.close();

    const store = signIn("anna");
    await store.dispatch(restoreStoredState("anna"));
    const { compose, users, buckets, contacts } = store.getState();
    expect(compose.get("a")).toMatchObject({ text: "not sent yet", draftCommited: true });
    // Leaving the edit uncovers the draft beneath it, which shows that `prevState` was stored
    // along with the edit.
    store.dispatch(composeActions.clear({ chatId: "b", restorePrevState: true }));
    expect(store.getState().compose.get("b")).toMatchObject({ text: "not sent yet", mode: ComposeMode.NEW });
    expect(users.get("friend")?.contact_name).toBe("Bee");
    expect(contacts.maxVersion).toBe(3);
    // The version has to return with the buckets, because `loadBuckets` passes `maxVersion` on
    // when it asks for changes.
    expect(buckets).toMatchObject({ maxVersion: 2, chat_mutings: { version: 2 } });
  });
});

it("a message that never left goes on its way or waits for another try, one that did is not doubled", async () => {
  const first = signIn(me);
  first.dispatch(sharedActions.updateHistory({ chats: [makeChat()] }));
  // Made with the times 5 to 8, long past. Of these only "lost" is left at the end, and it comes
  // back as failed, while the two made with the current time come back as pending.
  const unsent = ["lost", "arrived", "confirmed", "withdrawn"].map((messageId, index) =>
    makeLocalMessage(index + 5, { messageId }),
  );
  const now = Date.now();
  // Their ids sort the other way round.
  const onTheirWay = ["z", "a"].map((messageId, index) => makeLocalMessage(now + index, { messageId }));
  first.dispatch(sharedActions.replaceMessages([...unsent, ...onTheirWay], me));
  const own = { from: { guid: me } };
  // Two of the messages are settled before the restart: "confirmed" by a message with the same
  // `messageId`, and "withdrawn", the last of the four, by the removal below.
  first.dispatch(sharedActions.replaceMessages([makeMessage(1, { ...own, messageId: "confirmed" })], me));
  first.dispatch(messagesActions.remove(unsent.slice(3)));
  await written();
  await messengerDatabase.close();

  const store = signIn(me);
  // The first client never learnt that "arrived" got through. The new history already has it, so
  // restoring the stored copy as well would show it twice.
  const histories = [makeHistory(groupId, [makeMessage(2, { ...own, messageId: "arrived" })])];
  store.dispatch(sharedActions.updateHistory({ chats: [makeChat()], histories }));
  const resumed: string[] = [];
  // Nothing is sent here; the port only notes the ids in the order in which the messages are
  // started.
  setStatePorts({ sendMessage: message => () => void resumed.push(message.messageId) });
  await store.dispatch(restoreUnsentMessages());
  const { cache, sendQueue = [] } = store.getState().messages.chats.get(groupId) ?? {};
  expect(sendQueue.map(timestamp => cache?.get(timestamp))).toMatchObject([
    { messageId: "lost", ack: "failed" },
    { messageId: "z", ack: "pending" },
    { messageId: "a", ack: "pending" },
  ]);
  // The order is that of their times, `now` and `now + 1`, where sorting by id would put "a"
  // first. The failed "lost" is not started by itself.
  expect(resumed).toEqual(["z", "a"]);
  await written();
  // The database has to end with the same three messages as the queue, so "arrived" is gone from
  // there too.
  expect(await messengerIDB.fetchAllUnsentMessages()).toHaveLength(3);
});

it("the first message to somebody, and the first answer in a thread, outlive a restart without their chats", async () => {
  const first = signIn(me);
  const chatIds = [makePrivateChatId(friend, me), makeThreadId({ chatId: groupId, timestamp: 1000 })];
  const unsent = chatIds.map((chatId, index) => makeLocalMessage(index + 5, { chatId, messageId: chatId }));
  first.dispatch(sharedActions.updateHistory({ chats: [makeChat(), ...chatIds.map(id => makeChat(id))] }));
  first.dispatch(sharedActions.replaceMessages(unsent, me));
  await written();
  await messengerDatabase.close();

  const store = signIn(me);
  // Only the group is known to the new store; neither the private chat nor the thread has come
  // back.
  store.dispatch(sharedActions.updateHistory({ chats: [makeChat()] }));
  const getKept = () => chatIds.map(chatId => store.getState().messages.chats.get(chatId)?.cache.size ?? 0);
  await store.dispatch(restoreUnsentMessages());
  // The private chat gets its message at once, while the answer in the thread is held back until
  // the call with `true`.
  expect(getKept()).toEqual([1, 0]);
  await store.dispatch(restoreUnsentMessages(true));
  expect(getKept()).toEqual([1, 1]);
});

it("files that were on their way are there for another try", async () => {
  const first = signIn(me);
  first.dispatch(sharedActions.updateHistory({ chats: [makeChat()] }));
  const file = new File(["plan"], "plan.txt");
  const data = { file: { file_info: { name: file.name, size: file.size, source: FileSource.STOVRA } } };
  // The message carries just the name, size and source of the file; the content is kept here under
  // the same `messageId`.
  waitingFiles.set("with-file", [file]);
  first.dispatch(sharedActions.replaceMessages([makeLocalMessage(5, { messageId: "with-file", data })], me));
  await written();
  // This collection outlives the first store. Without clearing it the file would still be found
  // below even if nothing had come from the database.
  waitingFiles.clear();
  await messengerDatabase.close();

  const store = signIn(me);
  store.dispatch(sharedActions.updateHistory({ chats: [makeChat()], histories: [makeHistory(groupId, [])] }));
  await store.dispatch(restoreUnsentMessages());
  const restored = waitingFiles.get("with-file")?.[0];
  expect(restored && !isSharedMedia(restored) && (await restored.text())).toBe("plan");
});

describe("a client whose database", () => {
  // Each entry breaks the database in its own way before the client starts. The first relies on a
  // rule of IndexedDB, which refuses to open a database at a lower version than it already has, so
  // 9 must stay above the client's own version.
  const failures = {
    "is of a newer version": async () => (await openDatabase(databaseName("carl"), 9, noUpgrade, noUpgrade)).close(),
    "has no room left": () => {
      // Opening and reading still work in this case, so the trouble begins only with a write.
      vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(() => {
        throw new DOMException("The disk is full", "QuotaExceededError");
      });
    },
    "cannot be read": () => {
      vi.spyOn(indexedDB, "open").mockImplementation(() => {
        throw new DOMException("Internal error opening backing store", "UnknownError");
      });
    },
  };

  it.each(Object.entries(failures))("%s works on and says so once", async (_name, prepare) => {
    // Comes before `signIn`, since that already starts the database.
    await prepare();
    const logError = vi.fn();
    setErrorCounter({ logError, logEventString: vi.fn() } as unknown as Parameters<typeof setErrorCounter>[0]);
    const store = signIn("carl");
    await store.dispatch(restoreStoredState("carl"));
    store.dispatch(composeActions.update({ chatId: "a", text: "still here" }));
    await written();
    expect(store.getState().compose.get("a")?.text).toBe("still here");
    // A broken database fails many times over: `restoreStoredState` alone makes six reads and
    // reports each failure, yet just one may reach the counter.
    expect(logError).toHaveBeenCalledOnce();
    // Otherwise the broken `put` or `open` would still be in place for the next case.
    vi.restoreAllMocks();
  });
});
