import { cancelSymbol, isCanceled } from "#shared/async/cancellation.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import { type MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import { getChatRegistry, getMessage } from "#www/chats/selectors/message-selectors.ts";
import { liveAnnouncer } from "#www/foundations/a11y/live-announcer.ts";
import { connectionState } from "#www/foundations/connection/connection-state.ts";
import { waitForConnection } from "#www/foundations/connection/wait-for-connection.ts";
import { TimeUnit } from "#www/foundations/dates/time-unit.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import {
  keepUnsentMessage,
  longestSendingBreak,
  waitForEarlierMessages,
} from "#www/state/persistence/unsent-messages.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { rateLimitActions } from "#www/state/slices/rate-limit.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { CommitStatusError } from "#www/transport/errors/commit-status-error.ts";
import type { SentMessage } from "#www/transport/messenger-api/message-requests.ts";
import { waitOrCancel } from "#www/transport/registry/wait-or-cancel.ts";
import { type Delivery, deliverMessage } from "./deliver-message.ts";
import { showRateLimitToast } from "./show-rate-limit-toast.ts";

export type SendOutcome = { result: SentMessage; error?: undefined } | { error: unknown; result?: undefined };

export interface SendOptions extends Delivery {
  callback?: ((outcome: SendOutcome) => void) | undefined;
}

interface WaitingMessage extends SendOptions {
  /** When the user last asked for it, milliseconds. */
  since: number;
  interruptions: number;
  /** It is on its way, or will be after a pause. */
  hasTurn: boolean;
}

/** What each chat has to send. One message goes after another: none overtakes one that needs another try. */
const lines = new Map<string, WaitingMessage[]>();

/** A message that ends the connection each time must not hold up the others for ever. */
const mostInterruptions = 5;

const setStatus =
  ({ chatId, messageId }: MessageRecord, status: MessageStatus): AppThunk =>
  (dispatch, getState) =>
    void dispatch(messagesActions.updateStatus({ authId: getState().authId, chatId, messageId, status }));

/** Seconds until the user may write again; nothing for other errors. */
const getRateLimitWait = (error: unknown): number | undefined =>
  CommitStatusError.is(error) && error.status === CommitStatus.RATE_LIMIT_EXCEEDED
    ? (error.rateLimit?.WaitFor ?? 0)
    : undefined;

const handleNotSent =
  ({ data, callback }: SendOptions, error: unknown): AppThunk =>
  dispatch => {
    const { chatId } = data;
    dispatch(setStatus(data, MessageStatus.FAILED));
    liveAnnouncer.add(i18n("a11y.message_sent_error"));
    const wait = getRateLimitWait(error);
    if (wait !== undefined) {
      const params = { chat_id: chatId, tts: wait };
      dispatch(rateLimitActions.change(chatId, wait));
      dispatch(showRateLimitToast(params));
      tallyxCounter.reachGoal("RATE_LIMITER_MSG_SENT", params);
    }
    logAppError(error, { source: "message", sourceMethod: "sendMessage", additional: { chatId } });
    callback?.({ error });
  };

/** False once it was withdrawn, or the backend had it although the answer was lost. */
const isStillWaiting = (state: RootState, { chatId, messageId }: MessageRecord): boolean =>
  !!getChatRegistry(state, chatId)?.pendingIds.has(messageId);

/** Gives the error of a message that did not go, and nothing for one that needs no more. */
const trySending =
  ({ callback, since, ...delivery }: WaitingMessage): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { data } = delivery;
    if (!isStillWaiting(getState(), data)) return undefined;
    if (Date.now() - since > longestSendingBreak) {
      dispatch(setStatus(data, MessageStatus.FAILED));
      return undefined;
    }
    if (!connectionState.isReady) return cancelSymbol;
    dispatch(setStatus(data, MessageStatus.PENDING));
    let result: SentMessage;
    try {
      result = await dispatch(deliverMessage(delivery));
    } catch (error) {
      return error;
    }
    callback?.({ result });
    return undefined;
  };

/** Tells the user what did not go, and waits while that may pass by itself. False when it will not. */
const sitOut =
  (line: readonly WaitingMessage[], next: WaitingMessage, error: unknown): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    if (!isStillWaiting(getState(), next.data)) return false;
    if (isCanceled(error) || !connectionState.isReady) {
      for (const message of line) dispatch(handleNotSent(message, error));
      next.interruptions += 1;
      await waitForConnection();
      if (next.interruptions < mostInterruptions) return true;
    } else {
      dispatch(handleNotSent(next, error));
      const wait = getRateLimitWait(error);
      if (wait) {
        await waitOrCancel(wait * TimeUnit.SECOND, undefined);
        return true;
      }
    }
    if (isStillWaiting(getState(), next.data)) keepUnsentMessage({ ...next.data, ack: MessageStatus.FAILED });
    return false;
  };

/** Before whatever was written later, unless that has its turn. */
function joinLine(line: WaitingMessage[], message: WaitingMessage): void {
  const next = line.findIndex(({ data, hasTurn }) => !hasTurn && data.timestamp > message.data.timestamp);
  line.splice(next === -1 ? line.length : next, 0, message);
}

const sendLine =
  (chatId: string, line: WaitingMessage[]): AppThunk<Promise<void>> =>
  async dispatch => {
    lines.set(chatId, line);
    await waitForEarlierMessages();
    for (let next = line[0]; next; next = line[0]) {
      next.hasTurn = true;
      const error = await dispatch(trySending(next));
      const staysFirst = error !== undefined && (await dispatch(sitOut(line, next, error)));
      if (!staysFirst) line.shift();
    }
    lines.delete(chatId);
  };

/**
 * Delivers a message that already stands in the chat, after those written before it. Whatever happens, it stays there:
 * sent, or failed for another try.
 */
export const sendChatMessage =
  (options: SendOptions): AppThunk =>
  (dispatch, getState) => {
    const { chatId, messageId } = options.data;
    // The backend had it all along.
    if (getMessage(getState(), options.data)?.version) return;
    const data = { ...options.data, ack: MessageStatus.PENDING };
    dispatch(sharedActions.replaceMessages([data], getState().authId, { force: true }, "sendChatMessage"));
    const message = { ...options, data, since: Date.now(), interruptions: 0, hasTurn: false };
    const line = lines.get(chatId);
    if (!line) {
      void dispatch(sendLine(chatId, [message]));
      return;
    }
    const waiting = line.find(each => each.data.messageId === messageId);
    if (waiting) waiting.since = message.since;
    else joinLine(line, message);
    if (!connectionState.isReady) dispatch(handleNotSent(message, cancelSymbol));
  };
