/*
 * Sets up what tests of sending share: a fresh store with one chat, a connection they control and
 * a spied sendMessage. Tests call prepareSending once, set what sendMessage answers, write texts
 * and compare getShown or getTries with what they expect. The store variable is replaced before
 * each test, so it must be read when used and not kept from an earlier test.
 */
import { afterEach, beforeEach, vi } from "vitest";
import { CommitStatus } from "#shared/protocol/status.ts";
import { submitCompose } from "#www/chats/commands/submit-compose.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getOwnMessageStatus } from "#www/chats/selectors/message-selectors.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import { liveAnnouncer } from "#www/foundations/a11y/live-announcer.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { CommitStatusError } from "#www/transport/errors/commit-status-error.ts";
import type { SentMessage } from "#www/transport/messenger-api/message-requests.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

/** The store of the running test. */
export let store: AppStore;
export const sendMessage = vi.spyOn(messengerApi, "sendMessage");

/**
 * Microseconds: the clock in milliseconds times 1000, plus five seconds. It is worked out once,
 * when the module loads.
 */
export const committedAt = Date.now() * 1000 + 5_000_000;
/**
 * Number 4 follows the three messages of the history.
 */
export const answer: SentMessage = { messageInfo: { timestamp: committedAt, seqno: 4 } };
/**
 * Moves the clock by nothing, but lets waiting promises and timers that are due run.
 */
export const settle = () => vi.advanceTimersByTimeAsync(0);

/** All that the chat shows after the three messages it begins with. */
export const getShown = () => {
  const state = store.getState();
  const { cache, sendQueue, lastTimestamp } = state.messages.chats.get(groupId) ?? {};
  // The last message counts when it is later than 3000, where the starting history ends, and comes
  // before the queue. With lastTimestamp 3000 and two queued messages just those two remain; the
  // Set keeps a timestamp found in both places from showing twice.
  const timestamps = new Set([...(lastTimestamp && lastTimestamp > 3000 ? [lastTimestamp] : []), ...(sendQueue ?? [])]);
  return [...timestamps].map(timestamp => {
    const message = cache?.get(timestamp);
    // A timestamp without a cached message shows as undefined, so a gap is visible to the test.
    return message && [message.data?.text?.message_text, getOwnMessageStatus(state, message)];
  });
};

export const write = (text: string, chatId = groupId) => {
  // The draft must be in the store first, because submitCompose is given just the chat.
  store.dispatch(composeActions.update({ chatId, text }));
  store.dispatch(submitCompose(chatId));
};

export const tooFast = (seconds: number) => {
  const response = { RateLimit: { WaitFor: seconds } };
  const error = new CommitStatusError(CommitStatus.RATE_LIMIT_EXCEEDED, 429, { response });
  // Turned off so that the error itself does not ask for a retry and the wait in the response is
  // what counts.
  vi.spyOn(error, "shouldRetry").mockReturnValue(false);
  return error;
};

/** Every text in the order in which the backend was asked to take it. */
export const getTries = () => sendMessage.mock.calls.map(([message]) => message.data?.text?.message_text);

/**
 * The sent message as the backend gives it back: same messageId and data, but with the time and
 * number of the answer.
 */
export const makeEcho = ({ messageId, data }: MessageRecord): MessageRecord =>
  makeMessage(4, { timestamp: committedAt, prevTimestamp: 3000, messageId, data, from: { guid: me } });

/** A chat with three messages, a connection, and a backend that takes messages as the test says: anew for each test. */
export function prepareSending(): void {
  beforeEach(() => {
    // The fake clock starts at the real time, which keeps it close to committedAt.
    vi.useFakeTimers({ now: Date.now() });
    vi.spyOn(liveAnnouncer, "add").mockReturnValue();
    store = createAppStore({ authId: me });
    // Code that asks for the app store must get the same one that the test reads.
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
    // Dropping and opening again wakes what waits for the connection, now that its chat is gone.
    testConnection.drop();
    testConnection.open();
    // Must run while the timers are still fake, so that delays of up to ten seconds end within
    // this test and not in the next.
    await vi.advanceTimersByTimeAsync(10_000);
    vi.useRealTimers();
    testConnection.end();
  });
}
