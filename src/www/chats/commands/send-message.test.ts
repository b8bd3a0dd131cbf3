import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { CommitStatus } from "#shared/protocol/status.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getLastMessage, getOwnMessageStatus } from "#www/chats/selectors/message-selectors.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import { liveAnnouncer } from "#www/foundations/a11y/live-announcer.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { draftCommitController } from "#www/state/persistence/draft-commit-controller.ts";
import { holdNewMessages } from "#www/state/persistence/unsent-messages.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { ComposeMode, composeActions } from "#www/state/slices/compose.ts";
import { groupId, makeChat, makeHistory, makeLocalMessage, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { CommitStatusError } from "#www/transport/errors/commit-status-error.ts";
import type { SentMessage } from "#www/transport/messenger-api/message-requests.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { forwardWithMessage, replyWithMessage } from "./compose-commands.ts";
import { handleIncomingPlainMessage } from "./incoming-message.ts";
import { removeLocalMessages } from "./message-commands.ts";
import { pasteIntoCompose } from "./open-chat-target.ts";
import { resendMessage } from "./resend-message.ts";
import { sendChatMessage } from "./send-chat-message.ts";
import { submitCompose } from "./submit-compose.ts";

vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

let store: AppStore;
const sendMessage = vi.spyOn(messengerApi, "sendMessage");

const committedAt = Date.now() * 1000 + 5_000_000;
const answer: SentMessage = { messageInfo: { timestamp: committedAt, seqno: 4 } };
const settle = () => vi.advanceTimersByTimeAsync(0);

/** All that the chat shows after the three messages it begins with. */
const getShown = () => {
  const state = store.getState();
  const { cache, sendQueue, lastTimestamp } = state.messages.chats.get(groupId) ?? {};
  const timestamps = new Set([...(lastTimestamp && lastTimestamp > 3000 ? [lastTimestamp] : []), ...(sendQueue ?? [])]);
  return [...timestamps].map(timestamp => {
    const message = cache?.get(timestamp);
    return message && [message.data?.text?.message_text, getOwnMessageStatus(state, message)];
  });
};

const write = (text: string, chatId = groupId) => {
  store.dispatch(composeActions.update({ chatId, text }));
  store.dispatch(submitCompose(chatId));
};

const tooFast = (seconds: number) => {
  const response = { RateLimit: { WaitFor: seconds } };
  const error = new CommitStatusError(CommitStatus.RATE_LIMIT_EXCEEDED, 429, { response });
  vi.spyOn(error, "shouldRetry").mockReturnValue(false);
  return error;
};

/** Every text in the order in which the backend was asked to take it. */
const getTries = () => sendMessage.mock.calls.map(([message]) => message.data?.text?.message_text);

const makeEcho = ({ messageId, data }: MessageRecord): MessageRecord =>
  makeMessage(4, { timestamp: committedAt, prevTimestamp: 3000, messageId, data, from: { guid: me } });

beforeEach(() => {
  vi.useFakeTimers({ now: Date.now() });
  vi.spyOn(liveAnnouncer, "add").mockReturnValue();
  store = createAppStore({ authId: me });
  setAppStore(store);
  testConnection.start();
  store.dispatch(
    sharedActions.updateHistory({
      authId: me,
      user: { guid: me, display_name: "Me", version: 1 },
      chats: [makeChat()],
      histories: [makeHistory(groupId, [makeMessage(1), makeMessage(2), makeMessage(3)])],
    }),
  );
  sendMessage.mockReset();
});

afterEach(async () => {
  // What still waits has nothing left to send.
  store.dispatch(sharedActions.removeChat(groupId));
  testConnection.drop();
  testConnection.open();
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  testConnection.end();
});

describe("a message that the user sends", () => {
  it("stands in the chat at once, below all others, and leaves the composer", () => {
    sendMessage.mockReturnValue(new Promise(() => {}));
    write(" hello ");
    expect(getShown()).toEqual([["hello", "pending"]]);
    expect(store.getState().compose.get(groupId)?.text).toBe("");
  });

  it.each(["answer first", "echo first"])("is one message in the end: %s", async order => {
    let resolve = (_: SentMessage) => {};
    sendMessage.mockReturnValue(new Promise(done => (resolve = done)));
    write("hello");
    await settle();
    const [local] = sendMessage.mock.calls[0] ?? [];
    if (!local) throw new Error("Nothing was sent");
    const steps = [() => resolve(answer), () => store.dispatch(handleIncomingPlainMessage(makeEcho(local)))];
    for (const step of order === "echo first" ? steps.reverse() : steps) {
      step();
      await settle();
      expect(getShown()).toEqual([["hello", "sent"]]);
    }
    const last = getLastMessage(store.getState(), groupId);
    expect(last).toMatchObject({ timestamp: committedAt, messageId: local.messageId });
    expect(store.getState().conversations.get(groupId)).toMatchObject({ last_seqno: 4, unread: 0 });
  });

  it("fails while offline, and goes out when the connection is back", async () => {
    testConnection.drop();
    write("hello");
    await settle();
    expect(sendMessage).not.toHaveBeenCalled();
    expect(getShown()).toEqual([["hello", "failed"]]);
    sendMessage.mockResolvedValue(answer);
    testConnection.open();
    await settle();
    expect(getShown()).toEqual([["hello", "sent"]]);
  });

  it("is one message when the connection drops before the answer, although the backend has it", async () => {
    sendMessage.mockReturnValue(new Promise(() => {}));
    write("hello");
    await settle();
    const [local] = sendMessage.mock.calls[0] ?? [];
    if (!local) throw new Error("Nothing was sent");
    testConnection.drop();
    await settle();
    expect(getShown()).toEqual([["hello", "failed"]]);

    testConnection.open();
    const histories = [makeHistory(groupId, [makeEcho(local)])];
    store.dispatch(sharedActions.updateHistory({ authId: me, histories }));
    expect(getShown()).toEqual([["hello", "sent"]]);
  });

  it("goes out again under the same id, so that the backend can tell a repetition", async () => {
    sendMessage.mockRejectedValueOnce(new Error("refused")).mockResolvedValue(answer);
    write("hello");
    await settle();
    const failed = getLastMessage(store.getState(), groupId);
    if (failed) store.dispatch(resendMessage(failed));
    await settle();
    const ids = sendMessage.mock.calls.map(([message]) => message.messageId);
    expect(ids).toHaveLength(2);
    expect(new Set(ids).size).toBe(1);
    expect(getShown()).toEqual([["hello", "sent"]]);
  });

  it("keeps two equal texts apart and in the order of writing", async () => {
    sendMessage.mockReturnValue(new Promise(() => {}));
    write("same");
    write("same");
    expect(getShown()).toEqual([
      ["same", "pending"],
      ["same", "pending"],
    ]);
  });

  it("makes whoever writes too fast wait", async () => {
    sendMessage.mockRejectedValueOnce(tooFast(7)).mockResolvedValue(answer);
    write("hello");
    await settle();
    expect(getShown()).toEqual([["hello", "failed"]]);
    expect(store.getState().rateLimit.get(groupId)?.waitForMs).toBe(7000);
    await vi.advanceTimersByTimeAsync(7000);
    expect(getShown()).toEqual([["hello", "sent"]]);
  });
});

describe("several messages", () => {
  const other = "g.0.other";
  const hinder = {
    "a rate limit": () => sendMessage.mockRejectedValueOnce(tooFast(7)),
    "a lost connection": () => sendMessage.mockReturnValueOnce(new Promise(() => {})),
  };

  it.each(Object.entries(hinder))(
    "arrive in the order of writing after %s, and hold up no other chat",
    async (_name, begin) => {
      store.dispatch(sharedActions.updateHistory({ authId: me, chats: [makeChat(other)] }));
      begin();
      sendMessage.mockResolvedValue(answer);
      for (const text of ["one", "two", "three"]) write(text);
      await settle();
      write("elsewhere", other);
      await settle();
      expect(getTries()).toEqual(["one", "elsewhere"]);
      testConnection.drop();
      write("four");
      testConnection.open();
      await vi.advanceTimersByTimeAsync(8000);
      expect(getTries().slice(2)).toEqual(["one", "two", "three", "four"]);
      expect(getShown().map(entry => entry?.[1])).toEqual(Array(4).fill("sent"));
    },
  );

  it("written before a restart go before new ones", async () => {
    sendMessage.mockResolvedValue(answer);
    let restore = () => {};
    holdNewMessages(new Promise<void>(resolve => (restore = resolve)));
    write("new");
    const earlier = makeLocalMessage(Date.now() - 5000, {
      chatId: groupId,
      data: { text: { message_text: "earlier" } },
    });
    store.dispatch(sharedActions.replaceMessages([earlier], me));
    store.dispatch(sendChatMessage({ data: earlier }));
    await settle();
    expect(sendMessage).not.toHaveBeenCalled();
    restore();
    await settle();
    expect(getTries()).toEqual(["earlier", "new"]);
  });

  it("go on without one that the backend refuses, that ends the connection each time, or that was withdrawn", async () => {
    sendMessage.mockImplementation(async ({ data }) => {
      const text = data?.text?.message_text;
      if (text === "refused") throw new Error(text);
      if (text !== "deadly") return answer;
      testConnection.drop();
      setTimeout(testConnection.open, 100);
      return new Promise(() => {});
    });
    for (const text of ["refused", "deadly", "withdrawn", "fine"]) write(text);
    const withdrawn = store.getState().messages.chats.get(groupId)?.sendQueue[2] ?? 0;
    store.dispatch(removeLocalMessages([{ chatId: groupId, timestamp: withdrawn }]));
    await vi.advanceTimersByTimeAsync(10_000);
    expect(getTries()).not.toContain("withdrawn");
    expect(getShown()).toEqual([
      ["refused", "failed"],
      ["deadly", "failed"],
      ["fine", "sent"],
    ]);
  });

  it("wait for a word of the user after a long break", async () => {
    testConnection.drop();
    write("on my way");
    await vi.advanceTimersByTimeAsync(2 * 3_600_000);
    testConnection.open();
    await settle();
    expect(getShown()).toEqual([["on my way", "failed"]]);
  });
});

describe("the composer", () => {
  it("sends those whom it mentions by their ids, whether it wrote names or ids", () => {
    sendMessage.mockReturnValue(new Promise(() => {}));
    const ann = { guid: "ann-1", display_name: "Ann Bee" };
    const zoe = { guid: "zoe-2", display_name: "Zoe" };
    const mentions = [
      { startOffset: 3, endOffset: 11, user: ann },
      { startOffset: 0, endOffset: 0, user: zoe },
    ];
    store.dispatch(composeActions.update({ chatId: groupId, text: "hi @Ann Bee and @zoe-2", mentions }));
    store.dispatch(submitCompose(groupId));
    const message = getLastMessage(store.getState(), groupId);
    expect(message?.data?.text?.message_text).toBe("hi @ann-1 and @zoe-2");
    expect(message?.mentions?.map(({ guid }) => guid).sort()).toEqual(["ann-1", "zoe-2"]);
  });

  it("keeps its text when no message can be made of it", () => {
    const done = vi.fn();
    store.dispatch(composeActions.update({ chatId: "g.0.unknown", text: "hello" }));
    store.dispatch(submitCompose("g.0.unknown", [], [], done));
    expect(done).toHaveBeenCalledExactlyOnceWith(expect.any(Error));
    expect(store.getState().compose.get("g.0.unknown")?.text).toBe("hello");
  });

  it("keeps what was typed a moment ago when a link brings a text of its own", () => {
    const saveDraft = () => void store.dispatch(composeActions.update({ chatId: groupId, text: "just typed" }));
    const removeController = draftCommitController.addController(groupId, { saveDraft });
    store.dispatch(pasteIntoCompose(groupId, "from a link"));
    removeController();
    expect(store.getState().compose.get(groupId)?.text).toBe("just typed");
  });

  it.each([
    ["an answer", () => replyWithMessage({ chatId: groupId, timestamp: 3000 })],
    ["a forward", () => forwardWithMessage(groupId, [{ chatId: groupId, timestamp: 3000 }])],
  ])("holds what was being written when an edit is left: %s", (_name, turnTo) => {
    store.dispatch(composeActions.update({ chatId: groupId, text: "begun" }));
    const prevState = store.getState().compose.get(groupId);
    store.dispatch(composeActions.update({ chatId: groupId, text: "old", mode: ComposeMode.EDIT, prevState }));
    store.dispatch(turnTo());
    expect(store.getState().compose.get(groupId)).toMatchObject({ text: "begun", messagesKeys: [{ timestamp: 3000 }] });
  });

  it("sends nothing without text, not even an answer", () => {
    const done = vi.fn();
    const messagesKeys = [{ chatId: groupId, timestamp: 3000 }];
    store.dispatch(composeActions.update({ chatId: groupId, text: " ", messagesKeys, mode: ComposeMode.QUOTE }));
    store.dispatch(submitCompose(groupId, [], [], done));
    expect(done).toHaveBeenCalledExactlyOnceWith(expect.any(Error));
    expect(getShown()).toEqual([]);
  });

  it("saves an edit into its message, and holds its words before all others when it is refused", async () => {
    const own = makeMessage(4, { from: { guid: me }, data: { text: { message_text: "old" } } });
    store.dispatch(handleIncomingPlainMessage(own));
    const messagesKeys = [{ chatId: groupId, timestamp: own.timestamp }];
    store.dispatch(composeActions.update({ chatId: groupId, text: "begun" }));
    const prevState = store.getState().compose.get(groupId);
    const edit = { chatId: groupId, text: "new", messagesKeys, mode: ComposeMode.EDIT, prevState };
    const editMessage = vi.spyOn(messengerApi, "editMessage").mockRejectedValue(new Error("refused"));
    store.dispatch(composeActions.update(edit));
    store.dispatch(submitCompose(groupId));
    expect(getShown()).toEqual([["new", "sent"]]);
    await settle();
    expect(getShown()).toEqual([["old", "sent"]]);
    expect(store.getState().compose.get(groupId)).toMatchObject({ text: "new", mode: ComposeMode.EDIT });
    store.dispatch(composeActions.clear({ chatId: groupId, restorePrevState: true }));
    expect(store.getState().compose.get(groupId)).toMatchObject({ text: "begun", mode: ComposeMode.NEW });
    editMessage.mockRestore();
  });
});
