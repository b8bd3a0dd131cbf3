/*
 * Turns incoming server messages into the events that the client handles, with one reader for each
 * kind. The readers share a pattern: take the kind's record out of ClientMessage, or an empty one,
 * and fill the missing fields with defaults. The caller has to pick the reader that fits, because
 * a message of another kind gives an event full of empty ids and zeros. State sync and reactions
 * are stricter: the first throws and the second answers undefined when the essential fields are
 * missing.
 */
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import type { StateSyncPayload } from "#shared/protocol/state-sync.ts";
import { isObject } from "#shared/values/values.ts";
import type { ReactionsRecord, TranslationRecord } from "#www/chats/model/message-counters.ts";
import type {
  ApprovalEvent,
  BotEvent,
  ClearHistoryEvent,
  HeartbeatEvent,
  NotificationEvent,
  PinEvent,
  SeenMarkerEvent,
  StateSyncEvent,
  TypingEvent,
  VoteEvent,
} from "#www/chats/model/server-event.ts";
import type { UserStatusRecord } from "#www/chats/model/user-record.ts";
import { deserializeSuggestButtons } from "./button-readers.ts";
import { deserializePollResults } from "./content-reader.ts";
import { parseJsonData } from "./json-data.ts";
import { deserializeTranslation } from "./message-state-readers.ts";
import { omitAbsent } from "./omit-absent.ts";
import { deserializeReactions } from "./reaction-readers.ts";
import { deserializeUserStatus as readUserStatus } from "./user-status.ts";

/**
 * Sender and time come from ServerMessageInfo, which stands beside ClientMessage. An unknown
 * sender becomes an empty string.
 */
const getSender = (message: ServerMessage): string => message.ServerMessageInfo?.From?.Guid ?? "";
const getTimestamp = (message: ServerMessage): number => message.ServerMessageInfo?.Timestamp ?? 0;

export function deserializeStateSync(message: ServerMessage): StateSyncEvent {
  // The payload is JSON text inside the message, so it has to be parsed before its type can be
  // looked at.
  const payload = parseJsonData(message.ClientMessage?.StateSync?.Payload ?? "");
  // Only the presence of type is checked; its value and the other fields are passed on under the
  // StateSyncPayload type as they came.
  if (!isObject(payload) || !("type" in payload)) throw new Error("State sync without type");
  return { payload: payload as StateSyncPayload, meta: omitAbsent({ from: message.ServerMessageInfo?.From?.Guid }) };
}

export function deserializeTyping(message: ServerMessage): TypingEvent {
  // An empty Text leaves processing out, so an event has it only when there are words to show.
  const { ChatId = "", Type = 0, Text, TimeoutSeconds } = message.ClientMessage?.Typing ?? {};
  return omitAbsent<TypingEvent>({
    chat_id: ChatId,
    guid: getSender(message),
    type: Type,
    processing: Text ? { text: Text } : undefined,
    timeout_seconds: TimeoutSeconds,
  });
}

export function deserializeSeenMarker(message: ServerMessage): SeenMarkerEvent {
  const { ChatId = "", Timestamp = 0, SeqNo = 0, Version = 0 } = message.ClientMessage?.SeenMarker ?? {};
  return { chat_id: ChatId, guid: getSender(message), timestamp: Timestamp, seqno: SeqNo, version: Version };
}

export function deserializeBotRequest(message: ServerMessage): BotEvent {
  // An empty CustomPayload is treated as absent and is not parsed. An empty Suggest record gives
  // no suggest, but one with an empty Buttons list gives suggest with no buttons.
  const { ChatId = "", CustomPayload, ActionId, Suggest } = message.ClientMessage?.BotRequest ?? {};
  return omitAbsent<BotEvent>({
    chatId: ChatId,
    fromGuid: getSender(message),
    customPayload: CustomPayload ? parseJsonData(CustomPayload) : undefined,
    actionId: ActionId,
    suggest:
      Suggest && Object.keys(Suggest).length > 0 ? { buttons: deserializeSuggestButtons(Suggest.Buttons) } : undefined,
  });
}

export function deserializeHeartbeat(message: ServerMessage): HeartbeatEvent {
  // LastSeenTsMcs is divided by 1000 and rounded down, so 5000999 gives 5000. OnlineDuration has
  // no default and is left out when absent.
  const { OnlineDuration, LastSeenTsMcs = 0 } = message.ClientMessage?.Heartbeat ?? {};
  return omitAbsent<HeartbeatEvent>({
    guid: getSender(message),
    onlineDuration: OnlineDuration,
    lastSeenMs: Math.floor(LastSeenTsMcs / 1000),
  });
}

export function deserializeChatApproval(message: ServerMessage): ApprovalEvent {
  const { ChatId = "", Approved = false } = message.ClientMessage?.ChatApproval ?? {};
  return { chat_id: ChatId, approved: Approved };
}

export function deserializePin(message: ServerMessage): PinEvent {
  const { ChatId = "", Timestamp = 0 } = message.ClientMessage?.Pin ?? {};
  return { chat_id: ChatId, timestamp: Timestamp };
}

export function deserializeClearHistoryMessage(message: ServerMessage): ClearHistoryEvent {
  const { ChatId = "", Timestamp = 0, SeqNo = 0 } = message.ClientMessage?.ClearUserHistory ?? {};
  return { chatId: ChatId, timestamp: Timestamp, seqNo: SeqNo };
}

/** Nothing unless the reaction names its message. */
export function deserializeReactionsFromIncomingMessage(message: ServerMessage): ReactionsRecord | undefined {
  const { ChatId: chatId, Timestamp: timestamp } = message.ClientMessage?.Reaction ?? {};
  // Chat and timestamp are the key of the record, so a timestamp of 0 is refused like a missing
  // one.
  if (!chatId || !timestamp) return undefined;
  // Chat and timestamp follow the spread so that they name the message reacted to. The read
  // counters come from the envelope, and unlike deserializeReactionsRecord this sets no
  // recentUserReads.
  return omitAbsent<ReactionsRecord>({
    reactions: [],
    userReactions: [],
    ...deserializeReactions(message),
    chatId,
    timestamp,
    myReaction: message.MyReaction,
    readsCount: message.ReadsCount,
    readsVersion: message.ReadsVersion ?? 0,
    showReadsCount: message.ShowReadsCount ?? false,
    seenByPartnerMcs: message.SeenByPartnerMcs ?? 0,
  });
}

export function deserializeNotificationMessage(message: ServerMessage): NotificationEvent {
  const { ChatId = "", DestinationGuid = "", Text = "" } = message.ClientMessage?.Notification ?? {};
  // The time is that of the server message, since the notification record is not asked for one.
  return { chatId: ChatId, timestamp: getTimestamp(message), destinationGuid: DestinationGuid, text: Text };
}

export function deserializeVote(message: ServerMessage): VoteEvent {
  const { ChatId = "", Timestamp = 0, Choices = [], Results, ForwardedMessageRef } = message.ClientMessage?.Vote ?? {};
  // Names the message in which the vote was cast, which for a forwarded poll is not the one that
  // holds the votes.
  const key = { chatId: ChatId, timestamp: Timestamp };
  const voted = ForwardedMessageRef && {
    chatId: ForwardedMessageRef.ChatId ?? "",
    timestamp: ForwardedMessageRef.Timestamp ?? 0,
  };
  // The event points at the original poll, and parent at the forward. A vote in chat "x" at 5 that
  // refers to chat "y" at 2 gives y and 2, with x and 5 as parent. Without a reference it gives x
  // and 5 and no parent.
  return omitAbsent<VoteEvent>({
    ...(voted ?? key),
    parent: voted && key,
    fromGuid: getSender(message),
    choices: Choices,
    results: Results && deserializePollResults(Results),
  });
}

/**
 * Takes the inner TranslationMessage, not the whole ServerMessage as the other readers do. When
 * nothing can be read from it, translations is an empty object, not undefined.
 */
export function deserializeTranslationMessage(
  message: NonNullable<NonNullable<ServerMessage["ClientMessage"]>["TranslationMessage"]>,
): TranslationRecord {
  const { ChatId = "", Timestamp = 0, Translation } = message;
  return { chatId: ChatId, timestamp: Timestamp, translations: deserializeTranslation(Translation) ?? {} };
}

/**
 * Adds the sender and the server's time to the shared status reader, which is imported under
 * another name because this export has the same one.
 */
export const deserializeUserStatus = (message: ServerMessage): UserStatusRecord =>
  readUserStatus(getSender(message), getTimestamp(message), message.ClientMessage?.UserStatus ?? {});
