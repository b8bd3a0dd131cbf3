/*
 * Defines the envelope around a client message once the backend has handled it. The message itself
 * sits in `ClientMessage`, its sender and position in `ServerMessageInfo`, and the reactions and
 * reads lie flat beside them. Forwarded messages have a smaller envelope that can contain further
 * ones, so code that walks them has to recurse.
 */
import type { ClientMessage, WirePlainMessage } from "./client-message.ts";
import type { ModerationAction, NotificationBehaviour } from "./wire-enums.ts";
import type { WireRecord } from "./wire-record.ts";
import type { WireTranslation } from "./wire-translation.ts";
import type { WireUser } from "./wire-user.ts";

/**
 * Read and sequence state of a thread, with the same field names as a chat in a history answer.
 */
export type WireThreadState = WireRecord<{
  LastSeqNo: number;
  LastTsMcs: number;
  LastSeenByMeSeqNo: number;
  LastSeenByMeTsMcs: number;
  LastSeenByMeVersion: number;
  LastSeenByMeVersion2: number;
  MentionTsMcs: number[];
  HistoryStartTsMcs: number;
}>;

/** Who sent a message and where it stands; times are microseconds and never end in 998 or 999. */
export type ServerMessageInfo = WireRecord<{
  From: WireUser;
  /**
   * Microseconds still fit exactly into a number: 1700000000000000 is below the safe limit of
   * 9007199254740991. Divide by 1000 before giving one to Date, which takes milliseconds.
   */
  Timestamp: number;
  SeqNo: number;
  PrevTimestamp: number;
  Version: number;
  LastEditTsMcs: number;
  Deleted: boolean;
  Views: number;
  ForwardCount: number;
  ModerationAction: ModerationAction;
  NotificationBehaviour: NotificationBehaviour;
  ThreadState: WireThreadState;
  Translation: WireTranslation;
}>;

export type WireReactionCount = WireRecord<{ Type: number; Count: number }>;

export type WireUserReaction = WireRecord<{ User: WireUser; Timestamp: number; Type: number }>;

export type WireUserRead = WireRecord<{ User: WireUser; Timestamp: number }>;

/** Reactions and reads of a message. */
export type WireMessageReactions = WireRecord<{
  Reactions: WireReactionCount[];
  UserReactions: WireUserReaction[];
  ReactionsVersion: number;
  MyReaction: number;
  ReadsCount: number;
  ReadsVersion: number;
  ShowReadsCount: boolean;
  RecentUserReads: WireUserRead[];
  SeenByPartnerMcs: number;
}>;

export type WireForwardedMessage = WireRecord<{
  /**
   * Plain content only, so a forwarded entry has no place for system messages or other kinds.
   */
  Payload: WirePlainMessage;
  ServerMessageInfo: ServerMessageInfo;
  MentionedUsers: WireUser[];
  ForwardedMessages: WireForwardedMessage[];
}>;

/** The envelope of every message that the backend pushes or returns. */
export type ServerMessage = WireMessageReactions &
  WireRecord<{
    ClientMessage: ClientMessage;
    ServerMessageInfo: ServerMessageInfo;
    ForwardedMessages: WireForwardedMessage[];
    MentionedUsers: WireUser[];
  }>;
