/*
 * Drives a real store through its actions and checks the chat registry that results. The cases
 * follow a message through its life: filling a hole, replacing a local copy, meeting an older
 * answer, arriving twice and being removed. Test messages numbered 1, 2 and 3 stand at 1000, 2000
 * and 3000, which makes the expected links easy to read.
 */
import { beforeEach, describe, expect, it } from "vitest";
import { MessageStatus } from "#www/chats/model/message-record.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { groupId, makeHistory, makeLocalMessage, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";

let store: AppStore;
/**
 * Reads the state anew on each call, because an update publishes a new registry and an older
 * reference would show the old values.
 */
const getRegistry = () => {
  const registry = store.getState().messages.chats.get(groupId);
  if (!registry) throw new Error("No registry");
  return registry;
};
const receive = (...messages: ReturnType<typeof makeMessage>[]) =>
  store.dispatch(sharedActions.replaceMessages(messages, me));

beforeEach(() => {
  store = createAppStore();
});

describe("a chat's messages", () => {
  it("leave a hole where one is missing and close it when it comes", () => {
    receive(makeMessage(1), makeMessage(3));
    // Message 3 names 2000 as its predecessor, so the missing 2000 points to 3000, while 1000 does
    // not yet know what follows it.
    expect(getRegistry().holes.toObject()).toEqual({ 2000: 3000 });
    expect(getRegistry().cache.get(1000)?.nextTimestamp).toBeUndefined();

    receive(makeMessage(2));
    expect(getRegistry().holes.size).toBe(0);
    expect([1000, 2000].map(timestamp => getRegistry().cache.get(timestamp)?.nextTimestamp)).toEqual([2000, 3000]);
  });

  it("replace the local copy by the committed one, whichever answer comes first", () => {
    const local = makeLocalMessage(5);
    receive(local);
    expect(getRegistry().sendQueue).toEqual([5999]);

    // The same message id links this committed copy at 7000 to the local one at 5999, which then
    // leaves the queue and is reported as invalidated.
    receive(makeMessage(7, { messageId: "local", from: { guid: me } }));
    expect(getRegistry()).toMatchObject({ sendQueue: [], lastTimestamp: 7000 });
    expect(store.getState().messages.invalidatedTsByChats).toEqual([{ chatId: groupId, timestamps: [5999] }]);

    // The id is no longer pending by now, so the late answer must reach the committed message
    // through its timestamp.
    const response = { messageInfo: { timestamp: 7000, seqno: 7 } };
    const status = MessageStatus.SENT;
    store.dispatch(messagesActions.updateStatus({ authId: me, chatId: groupId, messageId: "local", status, response }));
    expect(getRegistry().cache.get(7000)?.ack).toBe("sent");
  });

  it("keep the newest text when an older answer brings only higher numbers", () => {
    receive(makeMessage(1, { version: 3, data: { text: { message_text: "edited" } } }));
    // Version 2 is older than the held 3, so only the 9 views get through.
    receive(makeMessage(1, { version: 2, views: 9 }));
    expect(getRegistry().cache.get(1000)).toMatchObject({
      version: 3,
      views: 9,
      data: { text: { message_text: "edited" } },
    });
  });

  it("do not change at all when nothing new came", () => {
    receive(makeMessage(1));
    const before = store.getState().messages.chats.get(groupId)?.cache;
    receive(makeMessage(1));
    // Compares identity, not content: an equal but new cache would fail here.
    expect(getRegistry().cache).toBe(before);
  });

  it("stay as deleted ones unless they are dropped", () => {
    store.dispatch(
      sharedActions.updateHistory({ histories: [makeHistory(groupId, [makeMessage(1), makeMessage(2)])] }),
    );
    store.dispatch(messagesActions.remove([{ chatId: groupId, timestamp: 1000 }]));
    expect(getRegistry().cache.get(1000)?.deleted).toBe(true);

    store.dispatch(messagesActions.remove([{ chatId: groupId, timestamp: 1000 }], { force: true }));
    expect(getRegistry().cache.has(1000)).toBe(false);
    // Dropping 1000 leaves a hole because 2000 is still held; the cached count goes from 2 to 1.
    expect(getRegistry().holes.get(1000)).toBe(2000);
    expect(store.getState().messages.cachedCount).toBe(1);
  });
});
