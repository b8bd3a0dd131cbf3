/*
 * Describes a meeting, of which only the id is certain to be known, and the choices with which a
 * call is entered; both are plain data without any behaviour.
 */
import type { MeetingStatus } from "#shared/protocol/wire-enums.ts";

export interface MeetingInfo {
  meetingId: string;
  chatId?: string | undefined;
  roomId?: string | undefined;
  type?: string | undefined;
  status?: MeetingStatus | undefined;
  /** Microseconds. */
  createTimestamp?: number | undefined;
  /** Microseconds. */
  startTimestamp?: number | undefined;
  participantCount?: number | undefined;
  maxParticipantsCount?: number | undefined;
  participantGuids?: string[] | undefined;
}

export interface MeetingCallSettings {
  mic: boolean;
  camera: boolean;
  skipConnectionScreen?: boolean | undefined;
}
