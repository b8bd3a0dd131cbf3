import type { ServerMessage } from "./server-message.ts";
import type { WireAnswer } from "./status.ts";
import type { ChatRoleName } from "./wire-enums.ts";
import type { WireMeetingInfo } from "./wire-meeting.ts";
import type { WireRecord } from "./wire-record.ts";
import type { WireUser } from "./wire-user.ts";

/**
 * Both time bounds are exclusive. `Offset` messages are taken from `MaxTimestamp` on, the rest of `Limit` before it;
 * `Limit` 0 asks for chats without messages. Without `ChatId` and `ChatIds` it asks for all chats of the user
 * (`Threads`: all threads) that hold something newer than `MinTimestamp`.
 */
export type HistoryRequest = WireRecord<{
  ChatId: string;
  ChatIds: string[];
  InviteHash: string;
  Limit: number;
  Offset: number;
  MaxTimestamp: number;
  MinTimestamp: number;
  Threads: boolean;
  DropPersonalFields: boolean;
  /** An empty record asks for the chat records too. */
  ChatDataFilter: object;
  MessageDataFilter: WireRecord<{ DropPayload: boolean; OnlyTimestamps: boolean; DropThreadParentMessage: boolean }>;
  TranslationDataFilter: WireRecord<{ LanguageCode: string; TranslationFor: number[] }>;
}>;

export type WireChatInfo = WireRecord<{
  Name: string;
  Alias: string;
  AvatarUrl: string;
  Version: number;
  Description: string;
  MemberCount: number;
  InviteHash: string;
  IsPublic: boolean;
  OrganizationIds: number[];
  HasGuests: boolean;
  Federative: boolean;
}>;

export type WirePrivateChatInfo = WireRecord<{
  Version: number;
  HasGuests: boolean;
  Federative: boolean;
  OrganizationIds: number[];
}>;

export type WireMyRole = WireRecord<{
  Role: ChatRoleName;
  Rights: string[];
  Version: number;
  ProfileId: string;
  IsTransient: boolean;
}>;

/** A message of a history: the envelope, and what only the answer of the history adds. */
export type WireHistoryEntry = WireRecord<{ ServerMessage: ServerMessage }>;

/** One chat of a history answer. */
export type WireChatHistory = WireRecord<{
  ChatId: string;
  /** A group, channel or business chat. */
  ChatInfo: WireChatInfo;
  /** The other user of a private chat, or the partner of a business chat. */
  PartnerInfo: WireUser;
  PrivateChatInfo: WirePrivateChatInfo;
  MyRole: WireMyRole;
  /** Oldest first. */
  Messages: WireHistoryEntry[];
  LastTsMcs: number;
  LastSeqNo: number;
  LastEditTsMcs: number;
  /** What others have read of this user's messages. */
  LastSeenTsMcs: number;
  LastSeenSeqNo: number;
  LastSeenByMeTsMcs: number;
  LastSeenByMeSeqNo: number;
  LastSeenByMeVersion: number;
  LastSeenByMeVersion2: number;
  HistoryStartTsMcs: number;
  MentionTsMcs: number[];
  ApproximateOnlineUserCount: number;
  ApprovedByMe: boolean;
  PinnedMessages: WireHistoryEntry[];
  PinnedTsMcs: number;
  ThreadParentMessage: ServerMessage;
  MeetingInfo: WireMeetingInfo;
  SupportedEvents: WireRecord<{ Types: number; Version: number }>;
}>;

export type HistoryAnswer = WireAnswer & WireRecord<{ Chats: WireChatHistory[] }>;
