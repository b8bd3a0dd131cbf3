/*
 * Builds the client messages for what a user does to messages and chats, and hands them to the
 * transport's push. Most methods use the inner push, which waits for the answer and drops it, so a
 * caller learns of a failure only through the rejected promise. sendMessage reads the answer
 * instead, by way of toSentMessage, which the subscription requests share. A message inside a
 * forward is addressed through the message that forwards it.
 */
import type { ClientMessage } from "#shared/protocol/client-message.ts";
import type { PushAnswer } from "#shared/protocol/requests.ts";
import type { NotificationBehaviour, ReportReason } from "#shared/protocol/wire-enums.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { transportPorts } from "#www/transport/ports.ts";
import type { TransportRequests } from "#www/transport/proxy/channel-service.ts";
import { serializeOutgoingMessage } from "#www/transport/wire/outgoing-message.ts";

export interface SentMessage {
  messageInfo: { timestamp: number; seqno: number };
  /** Seconds until the user may write again. */
  rate_limit?: { wait_for: number };
}

export interface SeenPosition {
  timestamp: number;
  seqno: number;
  version: number;
}

/**
 * Missing numbers become 0, so a timestamp of 0 means that the answer named no place. The key
 * rate_limit exists only if the answer has a RateLimit: { WaitFor: 5 } gives { wait_for: 5 }, and
 * an empty RateLimit gives a wait of 0.
 */
export const toSentMessage = ({ MessageInfo, RateLimit }: PushAnswer): SentMessage => ({
  messageInfo: { timestamp: MessageInfo?.Timestamp ?? 0, seqno: MessageInfo?.SeqNo ?? 0 },
  ...(RateLimit && { rate_limit: { wait_for: RateLimit.WaitFor ?? 0 } }),
});

/**
 * Picks two fields, so a longer object passed as a key sends nothing else of itself.
 */
const toWireKey = ({ chatId, timestamp }: MessageKey) => ({ ChatId: chatId, Timestamp: timestamp });

/** Everything that the user does to messages. */
export function createMessageRequests(transport: TransportRequests) {
  const push = async (message: ClientMessage): Promise<void> => {
    await transport.push(message);
  };
  const serialize = (message: MessageRecord, customPayload?: object) =>
    serializeOutgoingMessage(message, customPayload, transportPorts.isNestedForwardsEnabled());

  // Addressed as in requestPollInfo: the parent, if there is one, takes ChatId and Timestamp, and
  // the poll's key moves into ForwardedMessageRef.
  const pushVote = (key: MessageKey, choices: number[], parentKey?: MessageKey) =>
    push({
      Vote: {
        ...toWireKey(parentKey ?? key),
        Choices: choices,
        ForwardedMessageRef: parentKey && toWireKey(key),
      },
    });

  return {
    async sendMessage(
      message: MessageRecord,
      customPayload?: object,
      notificationBehaviour?: NotificationBehaviour,
    ): Promise<SentMessage> {
      const plain = serialize(message, customPayload);
      // Set on the serialized message, as the serializer has no argument for it; 0 counts as not
      // given.
      if (notificationBehaviour) plain.NotificationBehaviour = notificationBehaviour;
      return toSentMessage(await transport.push({ Plain: plain }));
    },
    // An edit goes out as Plain, just like a new message, and its answer is dropped. The service
    // is wrapped only when it is not undefined, so null still makes a custom payload.
    editMessage: (message: MessageRecord, { service }: { service?: unknown } = {}) =>
      push({ Plain: serialize(message, service === undefined ? undefined : { service }) }),
    deleteMessage: (chatId: string, timestamp: number) => push({ Delete: toWireKey({ chatId, timestamp }) }),

    sendReaction: (chatId: string, timestamp: number, type: number) =>
      push({ Reaction: { ChatId: chatId, Timestamp: timestamp, Type: type } }),
    // Differs from sendReaction only by the Remove flag, so the type must name the reaction to
    // take back.
    removeReaction: (chatId: string, timestamp: number, type: number) =>
      push({ Reaction: { ChatId: chatId, Timestamp: timestamp, Type: type, Remove: true } }),

    setVote: pushVote,
    // A vote with no choices is the withdrawal.
    removeVote: (key: MessageKey, parentKey?: MessageKey) => pushVote(key, [], parentKey),

    pinMessage: (key: MessageKey) => push({ Pin: toWireKey(key) }),
    // A pin at timestamp 0 stands for no pinned message, so the chat id is enough.
    unpinMessage: (chatId: string) => push({ Pin: { ChatId: chatId, Timestamp: 0 } }),

    /** `messages` came into view; the newest of them is how far the chat is read. */
    async sendReadMarker(chatId: string, messages: readonly MessageRecord[]): Promise<void> {
      // The list need not be sorted. The comparison is strict, so among equal timestamps the later
      // entry wins: of 5, 9, 9 the last 9 supplies the SeqNo.
      const newest = messages.reduce<MessageRecord | undefined>(
        (last, message) => (last && last.timestamp > message.timestamp ? last : message),
        undefined,
      );
      // An empty list has no newest message, and no marker is sent.
      if (!newest) return;
      await push({
        SeenMarker: {
          ChatId: chatId,
          Timestamp: newest.timestamp,
          SeqNo: newest.seqno,
          Messages: messages.map(({ timestamp }) => timestamp),
        },
      });
    },
    /** Moves the read position, also back when the version is newer. */
    sendSeenMarker: (chatId: string, { timestamp, seqno, version }: SeenPosition) =>
      push({ SeenMarker: { ChatId: chatId, Timestamp: timestamp, SeqNo: seqno, Version: version } }),
    /** The user knows who writes to them there. */
    approveChat: (chatId: string) => push({ ChatApproval: { ChatId: chatId, Approved: true } }),
    // Spelled seqNo here but seqno in SeenPosition, so one cannot be passed in place of the other.
    clearHistory: (chatId: string, { timestamp, seqNo }: { timestamp: number; seqNo: number }) =>
      push({ ClearUserHistory: { ChatId: chatId, Timestamp: timestamp, SeqNo: seqNo } }),
    sendTyping: (chatId: string, { type = 0, text }: { type?: number; text?: string } = {}) =>
      push({ Typing: { ChatId: chatId, Type: type, Text: text } }),

    // The three reports share one wire message, and the fields tell them apart: Guid for a user,
    // ChatId alone for a chat, ChatId with Timestamp for a message.
    reportUser: (guid: string, reason: ReportReason) => push({ Report: { Guid: guid, Reason: reason } }),
    reportChat: (chatId: string, reason: ReportReason) => push({ Report: { ChatId: chatId, Reason: reason } }),
    reportMessage: ({ chatId, timestamp }: MessageKey, reason: ReportReason) =>
      push({ Report: { ChatId: chatId, Timestamp: timestamp, Reason: reason } }),
  };
}
