/*
 * Collects what is known of meetings by id and which one is active. Two sources write into the
 * same record: the backend's lists, and single values patched in for one meeting. Either may come
 * first, since both merge over what is there. Only the lists report to $feedback, where changed
 * statuses, ended meetings and changed participant counts are noted.
 */
import { Map as ImmutableMap } from "immutable";
import { MeetingStatus } from "#shared/protocol/wire-enums.ts";
import type { MeetingInfo } from "#www/chats/model/meeting-info.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/** A meeting as the backend tells it, with what its conference reported about this participant. */
export interface MeetingRecord extends MeetingInfo {
  /**
   * This and the next two are kept as they came; nothing here looks inside them.
   */
  permissions?: unknown;
  clientConfiguration?: unknown;
  summarizationMailForParticipants?: unknown;
  /** Permissions switched for this participant alone, by name. */
  personalPermissions?: Record<string, boolean> | undefined;
}

export interface MeetingsState {
  byId: ImmutableMap<string, MeetingRecord>;
  /**
   * Set without asking whether byId knows the meeting, so a lookup may find nothing.
   */
  activeMeetingId: string | undefined;
}

const meetings = createActionNamespace("meetings");

export const updateMeetingsInfo = meetings.createAction("updateInfo", (list: MeetingInfo[]) => ({ list }));
export const setActiveMeeting = meetings.createAction("setActive", (meetingId: string) => ({ meetingId }));
export const clearActiveMeeting = meetings.createAction("clearActive");
export const updateMeetingPermissions = meetings.createAction(
  "updatePermissions",
  (meetingId: string, permissions: unknown) => ({ meetingId, permissions }),
);
export const updateMeetingClientConfiguration = meetings.createAction(
  "updateClientConfiguration",
  (meetingId: string, clientConfiguration: unknown) => ({ meetingId, clientConfiguration }),
);
export const updateSummarizationMailForParticipants = meetings.createAction(
  "updateSummarizationMail",
  (meetingId: string, summarizationMailForParticipants: unknown) => ({ meetingId, summarizationMailForParticipants }),
);
export const setMeetingPersonalPermission = meetings.createAction(
  "setPersonalPermission",
  (meetingId: string, permission: string, allowed: boolean) => ({ meetingId, permission, allowed }),
);

/**
 * A meeting not heard of yet gets a record with just its id, so a value that arrives before the
 * backend's list isn't lost.
 */
function patchMeeting(state: MeetingsState, meetingId: string, patch: Partial<MeetingRecord>): MeetingsState {
  const known = state.byId.get(meetingId) ?? { meetingId };
  return { ...state, byId: state.byId.set(meetingId, { ...known, ...patch }) };
}

export const meetingsReducer = createSliceReducer<MeetingsState>({ byId: ImmutableMap(), activeMeetingId: undefined })
  .add(updateMeetingsInfo, (state, { list, $feedback }) => {
    let { byId } = state;
    for (const info of list) {
      // Read from the map as changed so far, so a meeting listed twice is compared with its first
      // entry.
      const known = byId.get(info.meetingId);
      // A meeting met for the first time counts as changed if it has a status; if that is ENDED,
      // it lands in both sets.
      if (known?.status !== info.status) {
        $feedback.meetingStatusChanged.add(info.meetingId);
        if (info.status === MeetingStatus.ENDED) $feedback.endedMeetingsIds.add(info.meetingId);
      }
      // A first record reports no count. One created earlier by patchMeeting has no count yet, so
      // the first number from a list is reported as a change.
      if (known && known.participantCount !== info.participantCount) {
        $feedback.meetingsParticipantCountChanged.add(info.meetingId);
      }
      // Fields that the list doesn't carry, such as personalPermissions, survive; those it does
      // carry win.
      byId = byId.set(info.meetingId, { ...known, ...info });
    }
    return { ...state, byId };
  })
  .add(setActiveMeeting, (state, { meetingId }) => ({ ...state, activeMeetingId: meetingId }))
  .add(clearActiveMeeting, state => ({ ...state, activeMeetingId: undefined }))
  .add(updateMeetingPermissions, (state, { meetingId, permissions }) => patchMeeting(state, meetingId, { permissions }))
  .add(updateMeetingClientConfiguration, (state, { meetingId, clientConfiguration }) =>
    patchMeeting(state, meetingId, { clientConfiguration }),
  )
  .add(updateSummarizationMailForParticipants, (state, { meetingId, summarizationMailForParticipants }) =>
    patchMeeting(state, meetingId, { summarizationMailForParticipants }),
  )
  .add(setMeetingPersonalPermission, (state, { meetingId, permission, allowed }) => {
    // Merged here because patchMeeting replaces whole fields: with one permission held, switching
    // a second keeps the first.
    const personalPermissions = { ...state.byId.get(meetingId)?.personalPermissions, [permission]: allowed };
    return patchMeeting(state, meetingId, { personalPermissions });
  });
