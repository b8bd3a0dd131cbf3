/*
 * Maps meetings from two wire shapes, the camel-case protocol message and the snake-case registry
 * entry, onto the same MeetingInfo record. Fields without a value are left out by omitAbsent, so a
 * partial answer does not blank what a merge already knows.
 */
import type { RegistryMeeting } from "#shared/protocol/state-sync.ts";
import type { MeetingStatus } from "#shared/protocol/wire-enums.ts";
import type { WireMeetingCallSettings, WireMeetingInfo } from "#shared/protocol/wire-meeting.ts";
import type { MeetingCallSettings, MeetingInfo } from "#www/chats/model/meeting-info.ts";
import { omitAbsent } from "./omit-absent.ts";

/**
 * The id is the one field with a fallback: it becomes an empty string when absent.
 */
export const deserializeMeetingInfo = (info: WireMeetingInfo): MeetingInfo =>
  omitAbsent<MeetingInfo>({
    meetingId: info.MeetingId ?? "",
    chatId: info.ChatId,
    roomId: info.RoomId,
    type: info.Type,
    status: info.Status,
    createTimestamp: info.CreateTimestamp,
    startTimestamp: info.StartTimestamp,
    participantCount: info.ParticipantCount,
    maxParticipantsCount: info.MaxParticipantsCount,
    participantGuids: info.ParticipantGuids,
  });

/**
 * Mic and camera become plain false when absent, but skipConnectionScreen passes as sent and may
 * be undefined.
 */
export const deserializeCallSettings = (settings: WireMeetingCallSettings): MeetingCallSettings => ({
  mic: Boolean(settings.Mic),
  camera: Boolean(settings.Camera),
  skipConnectionScreen: settings.SkipConnectionScreen,
});

/** A meeting as the registry tells it, without the people in it. */
export const deserializeVeskReducedMeetingInfo = (meeting: RegistryMeeting): MeetingInfo =>
  omitAbsent<MeetingInfo>({
    meetingId: meeting.meeting_id,
    chatId: meeting.chat_id,
    roomId: meeting.room_id,
    type: meeting.type,
    status: meeting.status as MeetingStatus | undefined,
    createTimestamp: meeting.create_timestamp,
    startTimestamp: meeting.start_timestamp,
    participantCount: meeting.participant_count,
    maxParticipantsCount: meeting.max_participants_count,
  });

/**
 * Builds on the reduced form and adds the participants; if the registry sends no guids, both forms
 * come out the same.
 */
export const deserializeVeskMeetingInfo = (meeting: RegistryMeeting): MeetingInfo =>
  omitAbsent<MeetingInfo>({
    ...deserializeVeskReducedMeetingInfo(meeting),
    participantGuids: meeting.participant_guids,
  });
