/*
 * Follows a single message from the composer to its final state, using the real store and a mocked
 * sendMessage. The tests write a text, let pending work run with settle, and compare the pairs of
 * text and status that getShown gives. Between these steps they steer the backend's answer, the
 * echo of the message and the connection, in different orders. The common concern is that one
 * written message stays one entry under one id, whatever gets lost or repeated.
 */
import { describe, expect, it, vi } from "vitest";
import { getLastMessage } from "#www/chats/selectors/message-selectors.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import {
  answer,
  committedAt,
  getShown,
  makeEcho,
  prepareSending,
  sendMessage,
  settle,
  store,
  tooFast,
  write,
} from "#www/chats/test-support/sending.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeHistory, me } from "#www/state/test-support/records.ts";
import type { SentMessage } from "#www/transport/messenger-api/message-requests.ts";
import { handleIncomingPlainMessage } from "./incoming-message.ts";
import { resendMessage } from "./resend-message.ts";

// The mock gives a fixed location instead of the application's history. Vitest hoists this call
// above the imports, so the modules loaded there already get it.
vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

prepareSending();

describe("a message that the user sends", () => {
  it("stands in the chat at once, below all others, and leaves the composer", () => {
    // A promise that never settles keeps the message on its way, so the pending state can be
    // observed.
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
    // The same two steps run in both orders. The check after each one shows that the first is
    // enough to mark the message sent and that the second adds no duplicate.
    for (const step of order === "echo first" ? steps.reverse() : steps) {
      step();
      await settle();
      expect(getShown()).toEqual([["hello", "sent"]]);
    }
    const last = getLastMessage(store.getState(), groupId);
    // The message keeps its local id but takes the time at which the backend committed it.
    expect(last).toMatchObject({ timestamp: committedAt, messageId: local.messageId });
    // The user's own message moves the sequence number on without counting as unread.
    expect(store.getState().conversations.get(groupId)).toMatchObject({ last_seqno: 4, unread: 0 });
  });

  it("fails while offline, and goes out when the connection is back", async () => {
    testConnection.drop();
    write("hello");
    await settle();
    expect(sendMessage).not.toHaveBeenCalled();
    expect(getShown()).toEqual([["hello", "failed"]]);
    // Nobody sends again by hand: the waiting line goes on by itself once the connection opens.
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
    // The history arrives in the same run as the reopening, before the waiting line can resume.
    // The line then finds the message no longer pending and has no reason to repeat it.
    const histories = [makeHistory(groupId, [makeEcho(local)])];
    store.dispatch(sharedActions.updateHistory({ authId: me, histories }));
    expect(getShown()).toEqual([["hello", "sent"]]);
  });

  it("goes out again under the same id, so that the backend can tell a repetition", async () => {
    // An ordinary error takes the message out of the line, so the second try comes from
    // resendMessage alone.
    sendMessage.mockRejectedValueOnce(new Error("refused")).mockResolvedValue(answer);
    write("hello");
    await settle();
    const failed = getLastMessage(store.getState(), groupId);
    if (failed) store.dispatch(resendMessage(failed));
    await settle();
    const ids = sendMessage.mock.calls.map(([message]) => message.messageId);
    expect(ids).toHaveLength(2);
    // Two calls but one distinct id: the repetition carries the id of the first try.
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
    // The backend's wait of 7 seconds is kept as 7000 milliseconds.
    expect(store.getState().rateLimit.get(groupId)?.waitForMs).toBe(7000);
    // When the wait is over, the line tries the message again without a new request from the user.
    await vi.advanceTimersByTimeAsync(7000);
    expect(getShown()).toEqual([["hello", "sent"]]);
  });
});
