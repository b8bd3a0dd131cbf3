/*
 * Sends one stored message to the backend and records that it was taken. The chat is ensured
 * first, then the request runs under retry, and only an accepted message gets the sent status,
 * moves the seen marker and is announced. A failure of either wait rejects the returned promise
 * before any of that happens; nothing here changes the message's status then, so the caller has to
 * handle it.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { type MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import { liveAnnouncer } from "#www/foundations/a11y/live-announcer.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { readMarkerSender } from "#www/state/controllers/read-marker-sender.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { rateLimitActions } from "#www/state/slices/rate-limit.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import type { SentMessage } from "#www/transport/messenger-api/message-requests.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { ensureChat } from "./ensure-chat.ts";
import { getSentMessageParams } from "./sent-message-params.ts";

export interface Delivery {
  /** A local message that stands in the chat. */
  data: MessageRecord;
  /** Goes to bots with the message. */
  customPayload?: object | undefined;
  /**
   * Handed on to ensureChat: a stored private chat then counts as existing only when its version
   * is above 0, otherwise its creation is requested before the message goes out.
   */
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
    // Status and marker go out as one combined action. The user has seen what they wrote, so both
    // the last and the last seen positions move to the new message.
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
      // The record at hand is the local one, so the seqno and timestamp from the backend are laid
      // over it before the marker goes out.
      readMarkerSender.sendMarker(chatId, [{ ...message, seqno, timestamp }]);
    }
  };

/** Hands one message to the backend, and its chat first when that is new. Rejects when the backend does not take it. */
export const deliverMessage =
  ({ data: message, customPayload, strict, uploadTransferDuration }: Delivery): AppThunk<Promise<SentMessage>> =>
  async dispatch => {
    await new Promise<void>((resolve, reject) => {
      // ensureChat reports through a callback, where undefined means success; this turns it into a
      // promise that can be awaited.
      const done = (error?: unknown) => (error === undefined ? resolve() : reject(error));
      dispatch(ensureChat(message.chatId, done, strict));
    });
    const result = await retry(() => messengerApi.sendMessage(message, customPayload, message.notificationBehaviour), {
      cancelInOffline: true,
    });
    dispatch(handleSent(message, result));
    tallyxCounter.params({ event: "message_sent", ...getSentMessageParams(message), uploadTransferDuration });
    return result;
  };
