import { i18n } from "#shared/i18n/i18n.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { type MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { liveAnnouncer } from "#www/foundations/a11y/live-announcer.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { readMarkerSender } from "#www/state/controllers/read-marker-sender.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { rateLimitActions } from "#www/state/slices/rate-limit.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { CommitStatusError } from "#www/transport/errors/commit-status-error.ts";
import type { SentMessage } from "#www/transport/messenger-api/message-requests.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { ensureChat } from "./ensure-chat.ts";
import { getSentMessageParams } from "./sent-message-params.ts";
import { showRateLimitToast } from "./show-rate-limit-toast.ts";

export type SendOutcome = { result: SentMessage; error?: undefined } | { error: unknown; result?: undefined };

export interface SendOptions {
  /** A local message that stands in the chat. */
  data: MessageRecord;
  /** Goes to bots with the message. */
  customPayload?: object | undefined;
  callback?: ((outcome: SendOutcome) => void) | undefined;
  strict?: boolean | undefined;
  /** Milliseconds that the upload of its files took. */
  uploadTransferDuration?: number | undefined;
}

const handleSent =
  (message: MessageRecord, result: SentMessage): AppThunk =>
  (dispatch, getState) => {
    const { authId } = getState();
    const { chatId, messageId } = message;
    const { seqno, timestamp } = result.messageInfo;
    dispatch(
      combineActions(
        messagesActions.updateStatus({ authId, chatId, messageId, status: MessageStatus.SENT, response: result }),
        sharedActions.updateSeenMarker({
          chat_id: chatId,
          last_seqno: seqno,
          last_timestamp: timestamp,
          last_seen_by_me_seqno: seqno,
          last_seen_by_me_timestamp: timestamp,
        }),
      ),
    );
    liveAnnouncer.add(i18n("a11y.message_sent"));
    if (result.rate_limit) {
      dispatch(rateLimitActions.change(chatId, result.rate_limit.wait_for));
    }
    if (isChannelId(chatId)) {
      readMarkerSender.sendMarker(chatId, [{ ...message, seqno, timestamp }]);
    }
  };

const handleNotSent =
  (message: MessageRecord, error: unknown): AppThunk =>
  (dispatch, getState) => {
    const { chatId, messageId } = message;
    dispatch(
      messagesActions.updateStatus({ authId: getState().authId, chatId, messageId, status: MessageStatus.FAILED }),
    );
    liveAnnouncer.add(i18n("a11y.message_sent_error"));
    if (CommitStatusError.is(error) && error.status === CommitStatus.RATE_LIMIT_EXCEEDED) {
      const wait = error.rateLimit?.WaitFor ?? 0;
      const params = { chat_id: chatId, tts: wait };
      dispatch(rateLimitActions.change(chatId, wait));
      dispatch(showRateLimitToast(params));
      tallyxCounter.reachGoal("RATE_LIMITER_MSG_SENT", params);
    }
    logAppError(error, { source: "message", sourceMethod: "sendMessage", additional: { chatId } });
  };

/** Delivers a message that already stands in the chat. Whatever happens, it stays there: sent, or failed for another try. */
export const sendChatMessage =
  ({ data: message, customPayload, callback, strict, uploadTransferDuration }: SendOptions): AppThunk =>
  (dispatch, getState) => {
    const fail = (error: unknown) => {
      dispatch(handleNotSent(message, error));
      callback?.({ error });
    };
    const send = async () => {
      const pending = { ...message, ack: MessageStatus.PENDING };
      // Another try of a message that the backend had all along.
      const isKnown = !!getMessage(getState(), message)?.version;
      if (!isKnown) {
        dispatch(sharedActions.replaceMessages([pending], getState().authId, { force: true }, "sendChatMessage"));
      }
      let result: SentMessage;
      try {
        result = await retry(() => messengerApi.sendMessage(pending, customPayload, message.notificationBehaviour), {
          cancelInOffline: true,
        });
      } catch (error) {
        fail(error);
        return;
      }
      dispatch(handleSent(message, result));
      callback?.({ result });
      tallyxCounter.params({ event: "message_sent", ...getSentMessageParams(message), uploadTransferDuration });
    };
    dispatch(ensureChat(message.chatId, error => (error === undefined ? void send() : fail(error)), strict));
  };
