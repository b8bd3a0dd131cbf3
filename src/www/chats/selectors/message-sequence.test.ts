/*
 * Checks the walk through loaded history and the state of polls against a real store. Tests fill
 * it through load or receive and then question the selectors on the state that results. The number
 * given to makeMessage is the seqno and, times 1000, the timestamp, so message 4 is found under
 * 4000.
 */
import { beforeEach, describe, expect, it } from "vitest";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { findPreviousMessageKey, getNextMessageInSequence, isLoadedBackTo } from "./message-sequence.ts";
import { getPollState } from "./poll-selectors.ts";

let store: AppStore;

/**
 * With the default historyStartTs of 0 nothing counts as cleared, since the timestamps used here
 * all lie above it.
 */
const load = (messages: MessageRecord[], historyStartTs = 0) =>
  store.dispatch(
    sharedActions.updateHistory({
      authId: me,
      chats: [makeChat()],
      histories: [{ ...makeHistory(groupId, messages), historyStartTs }],
    }),
  );
const receive = (message: MessageRecord) => store.dispatch(sharedActions.replaceMessages([message], me));

beforeEach(() => {
  store = createAppStore({ authId: me });
});

describe("the way from message to message", () => {
  it.each([
    ["all are there", [1, 2, 3, 4], true],
    ["one is missing", [1, 2, 4], false],
  ])("is whole when %s", (_, indexes, isWhole) => {
    // With 1, 2 and 4 the chain back from 4000 breaks at the hole, so one selector says false and
    // the other finds nothing, although message 1 itself is loaded.
    load(indexes.map(index => makeMessage(index)));
    const state = store.getState();
    expect(isLoadedBackTo(state, groupId, 1000, 4000)).toBe(isWhole);
    // Only message 1 passes the test, which forces the search to go the whole way.
    expect(findPreviousMessageKey(state, { chatId: groupId, timestamp: 4000 }, ({ seqno }) => seqno === 1)).toEqual(
      isWhole ? { chatId: groupId, timestamp: 1000 } : undefined,
    );
  });

  it("ends where the user cleared the history", () => {
    // The history starts at 2000 and the walk needs a timestamp above that, so message 2 is not
    // offered even to a test that accepts everything.
    load([makeMessage(1), makeMessage(2), makeMessage(3)], 2000);
    const find = () => findPreviousMessageKey(store.getState(), { chatId: groupId, timestamp: 3000 }, () => true);
    expect(find()).toBeUndefined();
  });

  it("leads through forwarded messages before it goes on", () => {
    const voice = { voice: { duration: 1 } } as MessageRecord["data"];
    // The sources belong to another chat that is not loaded, so they can be reached only through
    // the forward that holds them.
    const source = (index: number) => makeMessage(index, { chatId: "g.0.other", data: voice });
    // Without data of its own the forward has no voice, so nothing is left to play once its parts
    // are through.
    const forward = makeMessage(2, { data: undefined, forwarded: [source(7), source(8)] });
    load([makeMessage(1, { data: voice }), forward, makeMessage(3, { data: voice })]);
    const next = (key: { chatId: string; timestamp: number }, parent?: MessageRecord) =>
      getNextMessageInSequence(store.getState(), key, parent);
    const parentMessageKey = { chatId: groupId, timestamp: 2000 };
    // Message 2 follows message 1, but as a forward it gives way to its first part, and its key
    // comes along as the parent.
    expect(next({ chatId: groupId, timestamp: 1000 })).toMatchObject({ message: { seqno: 7 }, parentMessageKey });
    expect(next(source(7), forward)).toMatchObject({ message: { seqno: 8 }, gap: false });
    // Message 3 is a voice message too, but the search inside a forward does not leave it; going
    // on takes a call with the key of the forward and no parent.
    expect(next(source(8), forward)).toEqual({});
  });
});

describe("a poll", () => {
  // Only the version and the completion vary; the votes stay the same, so they cannot explain a
  // different outcome.
  const results = (version: number, completed = false) => ({
    answers: [1, 0],
    votedCount: 1,
    version,
    completed,
    recentVoters: [],
  });
  const poll = (version: number, completed?: boolean, myChoices: number[] = []) => ({
    poll: {
      title: "?",
      answers: ["a", "b"],
      isAnonymous: false,
      maxChoices: 1,
      myChoices,
      results: results(version, completed),
    },
  });
  const key = { chatId: groupId, timestamp: 1000 };

  it("asks until the user has voted or it is over, here and where it was forwarded", () => {
    load([makeMessage(1, { data: poll(1) })]);
    const getState = (parent?: MessageRecord) => getPollState(store.getState(), key, parent);
    expect(getState()).toMatchObject({ type: "SINGLE", completed: false });
    // A choice of one's own turns SINGLE into INFO while the poll still runs.
    receive(makeMessage(1, { version: 2, data: poll(2, false, [0]) }));
    expect(getState()).toMatchObject({ type: "INFO", completed: false, myChoices: [0] });
    // The forwarded copy of message 1 has version 3, later than the 2 received before. Asked with
    // the forward as parent, the poll shows that version and its completion.
    const forward = makeMessage(2, { data: undefined, forwarded: [makeMessage(1, { data: poll(3, true) })] });
    receive(forward);
    expect(getState(forward)).toMatchObject({ type: "INFO", completed: true, results: { version: 3 } });
  });
});
