/*
 * Pairs the requests that a client sends with the answers it gets back: pushing a message, reading
 * edits, single messages, polls and reactions, and subscribing to events. Each answer is a
 * WireAnswer joined with its own fields, so the outcome can be read the same way for all of them
 * before the specific part is touched. Messages come back in the same envelope that the backend
 * pushes, either directly or inside a history entry.
 */
import type { ClientMessage, WireMessageRef } from "./client-message.ts";
import type { WireHistoryEntry } from "./history.ts";
import type { ServerMessage, WireUserReaction, WireUserRead } from "./server-message.ts";
import type { WireAnswer } from "./status.ts";
import type { SubscriptionMessageType } from "./transport-method.ts";
import type { WirePollResults } from "./wire-content.ts";
import type { CountersFilter } from "./wire-enums.ts";
import type { WireRecord } from "./wire-record.ts";
import type { WireUser, WireUserStatus } from "./wire-user.ts";

/**
 * Used by both push and subscribe requests, so the two can name the same subscription.
 */
export type ClientTransportId = WireRecord<{ PellunSubscriptionId: string }>;

/** A `push`: one filled kind of client message. A repeated `PayloadId` answers DUPLICATE with the first result. */
export type PushRequest = ClientMessage &
  WireRecord<{ RequestId: string; ClientTransportId: ClientTransportId; UserAgent: string }>;

/**
 * `MessageInfo` gives the place the message received: its timestamp and sequence number, which the
 * client does not know beforehand.
 */
export type PushAnswer = WireAnswer &
  WireRecord<{
    MessageInfo: WireRecord<{ Timestamp: number; SeqNo: number }>;
    /** Seconds. */
    RateLimit: WireRecord<{ WaitFor: number }>;
  }>;

/**
 * Unlike a history request this has only a lower time bound, so there is no field for paging
 * backwards from a given time.
 */
export type EditHistoryRequest = WireRecord<{
  ChatId: string;
  InviteHash: string;
  MinTimestamp: number;
  Limit: number;
}>;
export type EditHistoryAnswer = WireAnswer & WireRecord<{ Messages: WireHistoryEntry[] }>;

export type MessageInfoRequest = WireRecord<{ ChatId: string; Timestamp: number; InviteHash: string }>;
export type MessageInfoAnswer = WireAnswer & WireRecord<{ Message: ServerMessage }>;

/**
 * `AnswerFilter` holds an answer and a time bound of its own, apart from the `Timestamp` that,
 * with `ChatId`, names the poll message.
 */
export type PollInfoRequest = WireRecord<{
  ChatId: string;
  Timestamp: number;
  Limit: number;
  AnswerFilter: WireRecord<{ AnswerId: number; MaxTimestamp: number }>;
  ForwardedMessageRef: WireMessageRef;
  ReturnResults: boolean;
}>;
export type PollInfoAnswer = WireAnswer &
  WireRecord<{
    Results: WirePollResults;
    MyChoices: number[];
    /**
     * Votes are grouped by answer. `TotalCount` is separate from the list, so do not take the
     * length of `Votes` for the total.
     */
    AnswerVotes: WireRecord<{
      AnswerId: number;
      Votes: WireRecord<{ User: WireUser; Timestamp: number }>[];
      TotalCount: number;
    }>[];
  }>;

export type ListReactionsRequest = WireRecord<{
  ChatId: string;
  Timestamp: number;
  InviteHash: string;
  Limit: number;
  MaxTimestamp: number;
  Mode: CountersFilter;
}>;
/**
 * Reactions and reads are separate lists, and a user may stand in both.
 */
export type ListReactionsAnswer = WireAnswer &
  WireRecord<{ UserReactions: WireUserReaction[]; UserReads: WireUserRead[]; MyReaction: number }>;

/** One of `ChatId`, `Guid` and `Guids`; `Duration` in microseconds. */
export type SubscribeRequest = WireRecord<{
  ClientTransportId: ClientTransportId;
  UserAgent: string;
  ChatId: string;
  InviteHash: string;
  Guid: string;
  Guids: string[];
  Duration: number;
  Type: SubscriptionMessageType;
}>;
export type SubscribeAnswer = WireAnswer &
  WireRecord<{
    /** Presence of `Guid`. */
    OnlineDuration: number;
    LastSeenTsMcs: number;
    /** Last statuses of `Guids`. */
    UserStatuses: WireRecord<{ Guid: string; Timestamp: number; UserStatus: WireUserStatus }>[];
    CurrentTime: number;
  }>;
