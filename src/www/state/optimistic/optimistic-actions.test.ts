/*
 * Checks how optimistic changes behave when the backend refuses, another device interferes or the
 * connection is missing. The handlers run unmodified against a fresh store, while the two
 * transport modules are replaced by mocks. Several mocks look at the store or write to it from
 * inside the backend call, which is how the tests see the state between showing a change and its
 * confirmation. The handlers and `storeMeta` are shared by the whole module, so a test must not
 * leave an operation running.
 */
import "fake-indexeddb/auto";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { Signal } from "#shared/signal/signal.ts";
import type { UserStatusRecord } from "#www/chats/model/user-record.ts";
import { type ConnectionSource, setConnectionSource } from "#www/foundations/connection/connection-state.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { bucketsActions } from "#www/state/slices/buckets.ts";
import { userStatusesActions } from "#www/state/slices/user-statuses.ts";
import { groupId, makeMessage, me } from "#www/state/test-support/records.ts";
import { storeMeta } from "#www/state/toolkit/store-meta.ts";
import type { AppStore } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { proactiveDeleteHandler } from "./proactive-delete-handler.ts";
import { proactiveEditHandler } from "./proactive-edit-handler.ts";
import { setBucketActionHandler } from "./set-bucket-action-handler.ts";
import { setUserStatusActionHandler } from "./set-user-status-action-handler.ts";

// Vitest lifts these calls above the imports, so the handlers get the mocked methods although they
// are imported further up.
vi.mock("#www/transport/messenger-api/messenger-api.ts", () => ({
  messengerApi: { editMessage: vi.fn(), deleteMessage: vi.fn(), requestMessage: vi.fn(), setUserStatus: vi.fn() },
}));
vi.mock("#www/transport/registry/registry-api.ts", () => ({ registryApi: { setBucket: vi.fn() } }));

const api = vi.mocked(messengerApi);
const setBucket = vi.mocked(registryApi.setBucket);
/**
 * Ready by default, so an edit goes straight to the request; the test without a connection
 * overrides `isReady` alone.
 */
const connected: ConnectionSource = {
  isReady: true,
  onStatusChanged: new Signal(),
  createConnectionError: () => new Error(),
  isConnectionError: () => false,
};

let store: AppStore;
const key = { chatId: groupId, timestamp: 1000 };
const getMessage = () => store.getState().messages.chats.get(groupId)?.cache.get(1000);
const getText = () => getMessage()?.data?.text?.message_text;
/**
 * Version 2 is the committed version that the edits below start from; `fields` come last in the
 * spread and can replace it.
 */
const own = (fields = {}) => makeMessage(1, { version: 2, from: { guid: me }, ...fields });
const receive = (message = own()) => store.dispatch(sharedActions.replaceMessages([message], me));
const reactions = { reactions: [{ type: 1, count: 1 }], userReactions: [], version: 1 };

beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, so a test that depends on an answer
  // sets its own.
  vi.clearAllMocks();
  setConnectionSource(connected);
  store = createAppStore();
  // The handlers look the store up through `getAppStore`, so without this they would not work on
  // the store that the tests read.
  setAppStore(store);
  receive();
});

describe("an edit", () => {
  const edit = { ...key, version: 2, text: "new", mentions: [] };

  it("that is refused gives the old text back, and keeps what came meanwhile", async () => {
    // At the time of the call the new text already shows under version 2.1. Reactions that arrive
    // now must survive the refusal, since restoring puts back the edited fields and the version,
    // not the whole old record.
    api.editMessage.mockImplementation(async () => {
      expect(getText()).toBe("new");
      receive(own({ reactions }));
      throw new Error("refused");
    });
    const callback = vi.fn();
    await proactiveEditHandler.edit(edit, callback);
    expect(getText()).toBe("text 1");
    expect(getMessage()).toMatchObject({ version: 2, reactions });
    expect(callback).toHaveBeenCalledWith(expect.any(Error));
    // A leftover entry would go on marking the message as being edited.
    expect(storeMeta.proactiveEditions.size).toBe(0);
  });

  it("is shown at once also while there is no connection", () => {
    setConnectionSource({ ...connected, isReady: false });
    // Not awaited, because the request waits for a connection. The text is checked right after the
    // call, so it has to be shown in the synchronous part of `handle`, before its first await.
    void proactiveEditHandler.edit(edit);
    expect(getText()).toBe("new");
    expect(api.editMessage).not.toHaveBeenCalled();
    // Ends the waiting edit, which would otherwise stay in the shared handler and reach into the
    // next tests.
    proactiveEditHandler.cancel(key.chatId, key.timestamp);
  });

  it("of a message that somebody changed since is not sent", async () => {
    // The edit starts from version 2 and the store now holds 3, so the check in `show` throws
    // before `editMessage` is reached.
    receive(own({ version: 3 }));
    const callback = vi.fn();
    await proactiveEditHandler.edit(edit, callback);
    expect(callback.mock.lastCall?.[0]).toMatchObject({ message: "Conflict editing message" });
    expect(api.editMessage).not.toHaveBeenCalled();
  });
});

it("a message that may not be deleted comes back as the backend has it", async () => {
  api.deleteMessage.mockImplementation(async () => {
    // The deletion has to show before the backend answers.
    expect(getMessage()?.deleted).toBe(true);
    throw new Error("refused");
  });
  // Version 3 with another text stands for a change made meanwhile; the old copy with `deleted`
  // reset would not pass the check below.
  api.requestMessage.mockResolvedValue(own({ version: 3, data: { text: { message_text: "newer" } } }));
  await proactiveDeleteHandler.remove(key);
  expect(getMessage()).toMatchObject({ deleted: false, version: 3 });
});

describe("a bucket", () => {
  const bucket = (bucket_value: unknown, version: number) => ({ bucket_name: "chat_mutings", bucket_value, version });
  const mute = (...chatIds: string[]) => Object.fromEntries(chatIds.map(chatId => [chatId, { mute: true }]));
  const getMuted = () => Object.keys(store.getState().buckets.chat_mutings?.data ?? {});
  beforeEach(() => {
    // The bucket starts with "a" muted at version 5, the number that the versions below are
    // measured against.
    store.dispatch(bucketsActions.update([bucket(mute("a"), 5)]));
  });

  it("takes quick changes one after the other, each on the version before", async () => {
    // Answers like a backend that accepts the write and raises the version by one.
    setBucket.mockImplementation(async (_name, data, version) => ({ buckets: [bucket(data, version + 1)] }));
    const first = setBucketActionHandler.setBucket("chat_mutings", mute("a", "b"));
    await setBucketActionHandler.setBucket("chat_mutings", mute("a", "b", "c"));
    // The second call returns once its change is queued; the loop that the first call started is
    // what writes it, so the first promise has to be awaited too.
    await first;
    // The second write carries 6, the version that the answer to the first one brought, although
    // both changes were made while 5 was in the store.
    expect(setBucket.mock.calls.map(([, , version]) => version)).toEqual([5, 6]);
    expect(getMuted()).toEqual(["a", "b", "c"]);
  });

  it("keeps what another device wrote, however many changes wait", async () => {
    // Adds one chat to whatever data it is given, so the change can be made again on top of
    // foreign data.
    const add = (chatId: string) => ({ rebase: (fresh: unknown) => ({ ...(fresh as object), ...mute(chatId) }) });
    const elsewhere = mute("a", "elsewhere");
    // The first write meets data from another device: its rebase turns "a" and "elsewhere" into
    // "a", "elsewhere" and "b" at version 7.
    setBucket.mockImplementationOnce(async (_name, _data, _version, options) => ({
      buckets: [bucket(options?.rebase?.(elsewhere), 7)],
    }));
    setBucket.mockImplementation(async (_name, data, version) => ({ buckets: [bucket(data, version + 1)] }));
    // The data grow from a, b to a, b, c, d. "b" is written first, while "c" and "d" wait and are
    // joined into one change whose rebase adds both to the answer of version 7.
    const changes = ["b", "c", "d"].map((chatId, index) =>
      setBucketActionHandler.setBucket(
        "chat_mutings",
        mute(...["a", "b", "c", "d"].slice(0, index + 2)),
        undefined,
        add(chatId),
      ),
    );
    await Promise.all(changes);
    expect(getMuted().sort()).toEqual(["a", "b", "c", "d", "elsewhere"]);
  });

  it("returns to the newest state of the backend when changes are refused", async () => {
    // The foreign state of version 7 arrives while the first write is under way, so version 5 is
    // no longer what a refusal may return to.
    setBucket.mockImplementationOnce(async () => {
      store.dispatch(bucketsActions.update([bucket(mute("elsewhere"), 7)]));
      throw new Error("refused");
    });
    // The second change is refused as well. With nothing left waiting, the handler restores the
    // confirmed state, which is now version 7.
    setBucket.mockRejectedValue(new Error("refused"));
    const first = setBucketActionHandler.setBucket("chat_mutings", mute("b"));
    await setBucketActionHandler.setBucket("chat_mutings", mute("c"));
    await first;
    expect(getMuted()).toEqual(["elsewhere"]);
    expect(store.getState().buckets.chat_mutings?.version).toBe(7);
  });

  it.each([
    ["an older version", 4],
    ["an unknown version", undefined],
  ])("is not overwritten by an interrupted change of %s", (_name, version) => {
    const value = { bucket: "chat_mutings", data: mute("yesterday"), version };
    // True means that the record was taken, not that it was written: the handler ends it at once,
    // since the store holds 5 against 4, or the record has no version to compare.
    expect(setBucketActionHandler.visit({ id: "chat_mutings", type: "set_bucket", value })).toBe(true);
    expect(setBucket).not.toHaveBeenCalled();
    expect(getMuted()).toEqual(["a"]);
  });
});

it("a status that another device has replaced is over, and its caller hears of it", async () => {
  const status = { guid: me, timestamp: 5, duration: 0, availability: "away", notificationMode: "default" } as const;
  // The store holds timestamp 9 for the same guid, newer than the 5 of the change, so nothing is
  // sent.
  store.dispatch(userStatusesActions.update({ ...status, timestamp: 9 } satisfies UserStatusRecord));
  const callback = vi.fn();
  await setUserStatusActionHandler.setStatus(status, callback);
  expect(callback).toHaveBeenCalledOnce();
  expect(api.setUserStatus).not.toHaveBeenCalled();
});
