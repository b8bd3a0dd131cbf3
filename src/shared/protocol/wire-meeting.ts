/*
 * The shape of a meeting and the settings for joining its call; since any field may be missing,
 * even `MeetingId` needs a check before use.
 */
import type { MeetingStatus } from "./wire-enums.ts";
import type { WireRecord } from "./wire-record.ts";

export type WireMeetingInfo = WireRecord<{
  MeetingId: string;
  ChatId: string;
  RoomId: string;
  Type: string;
  Status: MeetingStatus;
  CreateTimestamp: number;
  StartTimestamp: number;
  ParticipantCount: number;
  MaxParticipantsCount: number;
  ParticipantGuids: string[];
}>;

export type WireMeetingCallSettings = WireRecord<{ Mic: boolean; Camera: boolean; SkipConnectionScreen: boolean }>;
