import { MeetingStatus } from "#shared/protocol/wire-enums.ts";
import type { MeetingRecord } from "#www/state/slices/meetings.ts";
import type { RootState } from "#www/state/types.ts";

/** The meeting that this client takes part in. */
export const getActiveMeeting = ({ meetings }: RootState): MeetingRecord | undefined =>
  meetings.activeMeetingId === undefined ? undefined : meetings.byId.get(meetings.activeMeetingId);

export const hasActiveMeetingRecord = (state: RootState): boolean => getActiveMeeting(state) !== undefined;

/** The meeting going on in a chat; what was heard of it since counts more than the chat's own record. */
export function getChatMeeting({ chats, meetings }: RootState, chatId: string): MeetingRecord | undefined {
  const info = chats.get(chatId)?.meetingInfo;
  const meeting = info && (meetings.byId.get(info.meetingId) ?? info);
  return meeting?.status === MeetingStatus.ENDED ? undefined : meeting;
}

/** Seconds since 1970; nothing before the meeting has begun. */
export function getActiveMeetingStartTime(state: RootState): number | undefined {
  const startTimestamp = getActiveMeeting(state)?.startTimestamp;
  return startTimestamp ? Math.floor(startTimestamp / 1_000_000) : undefined;
}

export const getChatMeetingMaxMembers = (state: RootState, chatId: string): number =>
  getChatMeeting(state, chatId)?.maxParticipantsCount ?? state.config.meetings.max_participants_count;
