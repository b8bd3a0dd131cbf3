/*
 * Defines the events the backend sends, as a union in which the event's type decides the shape of
 * its data. The string constants, the payload interfaces and the map from one to the other are
 * joined by a mapped type at the end. Code that tests `type` therefore gets `data` narrowed to the
 * right payload without a cast. A new event needs a constant and an entry under the same key in
 * the map.
 */
import type { WireCallingMessage } from "#shared/protocol/client-message.ts";
import type { StateSyncPayload } from "#shared/protocol/state-sync.ts";
import type { RingingEndReason } from "#shared/protocol/wire-enums.ts";
import type { MeetingCallSettings, MeetingInfo } from "./meeting-info.ts";
import type { SuggestButton } from "./message-buttons.ts";
import type { PollResults } from "./message-content.ts";
import type { ReactionsRecord, TranslationRecord } from "./message-counters.ts";
import type { MessageKey, MessageRecord } from "./message-record.ts";
import type { UserRecord, UserStatusRecord } from "./user-record.ts";

/**
 * Each value equals its key, so the same string can both mark an event and look up its payload
 * type in `ServerEventData`.
 */
export const ServerEventType = {
  PLAIN: "PLAIN",
  EPHEMERAL: "EPHEMERAL",
  SYSTEM: "SYSTEM",
  BOT: "BOT",
  TYPING: "TYPING",
  SEEN_MARKER: "SEEN_MARKER",
  STATE_SYNC: "STATE_SYNC",
  HEARTBEAT: "HEARTBEAT",
  CALLING: "CALLING",
  APPROVAL: "APPROVAL",
  PIN: "PIN",
  REACTIONS: "REACTIONS",
  CLEAR_HISTORY: "CLEAR_HISTORY",
  NOTIFICATION: "NOTIFICATION",
  VOTE: "VOTE",
  MEETING_CALLING: "MEETING_CALLING",
  TRANSLATION: "TRANSLATION",
  USER_STATUS: "USER_STATUS",
} as const;
/**
 * The union of the values above; constant and type share a name, so one import brings both.
 */
export type ServerEventType = (typeof ServerEventType)[keyof typeof ServerEventType];

/**
 * A reply to a button may carry just some of these: payload, action and suggested buttons can each
 * be absent, so test before use.
 */
export interface BotEvent {
  chatId: string;
  fromGuid: string;
  customPayload?: unknown;
  actionId?: string | undefined;
  suggest?: { buttons: SuggestButton[] } | undefined;
}

export interface TypingEvent {
  chat_id: string;
  guid: string;
  type: number;
  processing?: { text: string } | undefined;
  timeout_seconds?: number | undefined;
}

/** `guid` has read the chat up to this message. */
export interface SeenMarkerEvent {
  chat_id: string;
  guid: string;
  timestamp: number;
  seqno: number;
  version: number;
}

/**
 * `meta` is there on every event but its `from` may not be, so the origin of a change can be
 * unknown.
 */
export interface StateSyncEvent {
  payload: StateSyncPayload;
  /** `from` is the guid of whoever made the change. */
  meta: { from?: string | undefined };
}

export interface HeartbeatEvent {
  guid: string;
  /** Seconds. */
  onlineDuration?: number | undefined;
  lastSeenMs: number;
}

/**
 * Sent for both outcomes: the chat is told apart by `approved`, not by whether the event arrives.
 */
export interface ApprovalEvent {
  chat_id: string;
  approved: boolean;
}

/** `timestamp` 0 means that nothing is pinned any more. */
export interface PinEvent {
  chat_id: string;
  timestamp: number;
}

/**
 * The message key says which message of which history is meant; `seqNo` adds a sequence number to
 * it.
 */
export interface ClearHistoryEvent extends MessageKey {
  seqNo: number;
}

export interface NotificationEvent extends MessageKey {
  destinationGuid: string;
  text: string;
}

/**
 * `choices` belong to `fromGuid`; `results` can be missing, in which case the event brings no new
 * totals.
 */
export interface VoteEvent extends MessageKey {
  fromGuid: string;
  choices: number[];
  results?: PollResults | undefined;
  /** The forwarding message, when the poll was voted on inside it. */
  parent?: MessageKey | undefined;
}

/** One kind is filled beside `ringingId`. */
export interface MeetingRingingEvent {
  ringingId: string;
  /**
   * Typed as a bare object because its presence is the whole signal; there are no fields to read.
   */
  ringingEnded?: object | undefined;
  from?: UserRecord | undefined;
  incomingCall?: { meetingInfo: MeetingInfo; callSettings?: MeetingCallSettings | undefined } | undefined;
  ringing?: { toGuid: string } | undefined;
  /**
   * Unlike `ringingEnded`, this names the person called and the reason.
   */
  outgoingRingingEnded?: { toGuid: string; reason: RingingEndReason } | undefined;
}

/**
 * The keys have to cover `ServerEventType` in full: the mapped type below indexes this map by each
 * of them, and a gap fails to compile.
 */
export interface ServerEventData {
  PLAIN: MessageRecord;
  EPHEMERAL: MessageRecord;
  SYSTEM: MessageRecord;
  BOT: BotEvent;
  TYPING: TypingEvent;
  SEEN_MARKER: SeenMarkerEvent;
  STATE_SYNC: StateSyncEvent;
  HEARTBEAT: HeartbeatEvent;
  CALLING: WireCallingMessage;
  APPROVAL: ApprovalEvent;
  PIN: PinEvent;
  REACTIONS: ReactionsRecord;
  CLEAR_HISTORY: ClearHistoryEvent;
  NOTIFICATION: NotificationEvent;
  VOTE: VoteEvent;
  MEETING_CALLING: MeetingRingingEvent;
  TRANSLATION: TranslationRecord;
  USER_STATUS: UserStatusRecord;
}

/** What the backend tells, decoded; `users` came with it and are to be known before it is handled. */
export type ServerEvent = {
  /**
   * Builds one object type per event and then indexes by all the keys, which turns the map into a
   * union. For TYPING that gives `{ type: "TYPING"; data: TypingEvent }`, with `users` optional.
   */
  [Type in ServerEventType]: { type: Type; data: ServerEventData[Type]; users?: UserRecord[] | undefined };
}[ServerEventType];
