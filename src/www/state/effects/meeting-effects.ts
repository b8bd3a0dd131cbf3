/*
 * Reacts to changes of meetings that an action left in its feedback: the running call follows its
 * meeting into another chat, outgoing ringing stops, ended meetings are handed over, and status
 * changes are reported. Apart from reading moved meetings again, which dispatches the answer, the
 * effects only call the meeting ports.
 */
import { MeetingStatus } from "#shared/protocol/wire-enums.ts";
import { isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { statePorts } from "#www/state/ports.ts";
import { updateMeetingsInfo } from "#www/state/slices/meetings.ts";
import type { RootState } from "#www/state/types.ts";
import type { Effect } from "./effect.ts";

/**
 * Gives undefined without an active meeting, without its record, and for one that has ended, so
 * callers need not check the status.
 */
const getRunningMeeting = ({ meetings }: RootState) => {
  const meeting = meetings.activeMeetingId === undefined ? undefined : meetings.byId.get(meetings.activeMeetingId);
  return meeting?.status === MeetingStatus.ENDED ? undefined : meeting;
};

/** A meeting has moved into another chat: the running call follows, and its record is read again. */
export const followMeetingChat: Effect = ({ $feedback }, after, _before, _getState, dispatch) => {
  for (const meetingId of $feedback.meetingsChangedChatId) {
    const active = getRunningMeeting(after);
    if (active?.meetingId === meetingId) statePorts.meetings.setActiveChatId(active.chatId);
    // Read again for each moved meeting, whether or not it is the running one; a failed request is
    // logged and leaves the state as it is.
    statePorts.meetings
      .getReducedMeetingsInfo([meetingId])
      .then(list => dispatch(updateMeetingsInfo(list)))
      .catch(error => logAppError(error, { source: "backend", sourceMethod: "getReducedMeetingsInfo" }));
  }
};

/** The other side has come: it need not be rung any longer. */
export const stopOutgoingRinging: Effect = ({ $feedback }, after) => {
  if ($feedback.meetingsParticipantCountChanged.size === 0) return;
  const active = getRunningMeeting(after);
  if (!active?.chatId || !$feedback.meetingsParticipantCountChanged.has(active.meetingId)) return;
  // Ringing concerns private chats only. More than one participant means that somebody besides the
  // caller is there; an unknown count is taken as 0 and stops nothing.
  if (isPrivateChatId(active.chatId) && (active.participantCount ?? 0) > 1) statePorts.meetings.cancelOutgoingRinging();
};

export const leaveEndedMeetings: Effect = ({ $feedback }) => {
  for (const meetingId of $feedback.endedMeetingsIds) statePorts.meetings.handleEnded(meetingId);
};

/**
 * Looks the name up by its value. An unknown status gives "none", and so does the missing earlier
 * one of a new meeting.
 */
const getStatusName = (status: number | undefined): string =>
  Object.entries(MeetingStatus).find(([, value]) => value === status)?.[0] ?? "none";

export const markMeetingTimes: Effect = ({ $feedback, type }, after, before) => {
  for (const meetingId of $feedback.meetingStatusChanged) {
    const meeting = after.meetings.byId.get(meetingId);
    if (!meeting) continue;
    // No earlier record means that the meeting came with this action, which is reported as new and
    // not as a change.
    const old = before.meetings.byId.get(meetingId);
    statePorts.meetings.sendTimeMark(old ? "statusChange" : "newMeeting", {
      meetingId,
      ...(meeting.chatId && { chatId: meeting.chatId }),
      prevStatus: getStatusName(old?.status),
      newStatus: getStatusName(meeting.status),
      source: type,
    });
  }
};
