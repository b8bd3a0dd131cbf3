/*
 * Turns a backend system message into a message record for the chat model.
 * deserializeSystemMessage builds the identity and takes the data from deserializeSystemContent,
 * which tests the possible kinds in a fixed order and returns at the first hit. The readers for
 * membership and meetings answer undefined when their fields are absent, which lets the search go
 * on to the next kind. Wire fields get the model's names on the way, and no state is kept between
 * calls.
 */
import type { WireSystemMessage } from "#shared/protocol/client-message.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { CallMediaType, UserAction } from "#shared/protocol/wire-enums.ts";
import type { WireDepartment, WireGroup } from "#shared/protocol/wire-user.ts";
import { type MessageRecord, MessageType } from "#www/chats/model/message-record.ts";
import type { MemberDepartment, MemberGroup, SystemMessageContent } from "#www/chats/model/system-message-content.ts";
import { asWords } from "./as-words.ts";
import { readMessageBase } from "./message-base.ts";
import { addPresent, omitAbsent } from "./omit-absent.ts";
import { deserializePartialUsers } from "./user-readers.ts";

/**
 * An absent list gives [], and a group without an id gets 0. These defaults replace undefined, not
 * null. organization_id has no default and stays undefined when the wire leaves it out.
 */
const readGroups = (groups: readonly WireGroup[] = []): MemberGroup[] =>
  groups.map(({ GroupId = 0, OrganizationId, Name = "" }) => ({
    group_id: GroupId,
    organization_id: OrganizationId,
    name: Name,
  }));

const readDepartments = (departments: readonly WireDepartment[] = []): MemberDepartment[] =>
  departments.map(({ DepartmentId = 0, OrganizationId, Name = "" }) => ({
    department_id: DepartmentId,
    organization_id: OrganizationId,
    name: Name,
  }));

/**
 * Keyed by the wire number. An action without an entry reads as undefined, so
 * deserializeSystemContent goes on to the later kinds.
 */
const userActions: Readonly<Record<number, SystemMessageContent>> = {
  [UserAction.LEAVE]: { left: true },
  [UserAction.ENTER]: { joined: true },
  [UserAction.ENTER_BY_LINK]: { joined_by_link: true },
};

function readMembersChange(message: WireSystemMessage): SystemMessageContent | undefined {
  const { ParticipantsChangedDiff: first, ParticipantsChangedDiffV2: second } = message;
  // With both forms present the first wins: users come from it, and the groups, departments and
  // guests of the second are not read.
  const diff = first ?? second;
  if (!diff) return undefined;
  const users = {
    added_users: deserializePartialUsers(diff.AddedUsers),
    removed_users: deserializePartialUsers(diff.RemovedUsers),
  };
  // When `first` is absent, `diff` can only be `second`, so `!second` adds no case at run time; it
  // narrows the type for the fields below.
  if (first || !second) return { members_changed: users };
  return {
    members_changed: {
      ...users,
      added_groups: readGroups(second.AddedGroups),
      removed_groups: readGroups(second.RemovedGroups),
      added_departments: readDepartments(second.AddedDepartments),
      removed_departments: readDepartments(second.RemovedDepartments),
      guests_guids: second.GuestsGuids,
    },
  };
}

function readMeeting(message: WireSystemMessage): SystemMessageContent | undefined {
  const { MeetingStartedMessage, MeetingEndedMessage, PersonalMeetingEndedMessage: personal } = message;
  if (MeetingStartedMessage) return { meeting_started_id: MeetingStartedMessage.MeetingId };
  if (MeetingEndedMessage) return { meeting_ended_id: MeetingEndedMessage.MeetingId };
  if (!personal) return undefined;
  // A call without a type counts as video: an undefined CallType becomes VIDEO before the
  // comparison, so isVideoCall is true.
  return {
    meeting_info: {
      meetingId: personal.MeetingId ?? "",
      reason: personal.Reason ?? 0,
      duration: personal.DurationSeconds,
      isVideoCall: (personal.CallType ?? CallMediaType.VIDEO) === CallMediaType.VIDEO,
    },
  };
}

/** What a system message tells; the first kind that is present decides. */
export function deserializeSystemContent(message: WireSystemMessage): SystemMessageContent | undefined {
  const { ChatCreatedInfo, ChatInfoDiff, CallInfo, GenericMessage } = message;
  if (ChatCreatedInfo) {
    // Without InitialInfo both names are undefined, yet the result still has `created`, so the
    // chat's creation is reported all the same.
    const { Name: name, Description: description } = ChatCreatedInfo.InitialInfo ?? {};
    return { created: omitAbsent({ name, description }) };
  }
  if (ChatInfoDiff) {
    const { Name: name, Description: description, AvatarUrl: avatar_id } = ChatInfoDiff;
    return { info_changed: omitAbsent({ name, description, avatar_id }) };
  }
  if (CallInfo) {
    const { CallGuid: callGuid = "", Status: status = 0, Duration: duration } = CallInfo;
    return { call_info: { callGuid, status, duration } };
  }
  // Comparing with undefined, not testing for truth, lets an action numbered 0 reach the table. A
  // missing action gives false and an unknown one undefined; both fail the test below and the
  // search continues.
  const change = readMembersChange(message) ?? (message.UserAction !== undefined && userActions[message.UserAction]);
  if (change) return change;
  if (GenericMessage) {
    const { MessageText, LocKey } = GenericMessage;
    return omitAbsent({
      generic_message_text: asWords(MessageText) ?? "",
      generic_message_loc_key: asWords(LocKey),
    });
  }
  // Last in the order, so a message that fits no kind at all ends as undefined here.
  return readMeeting(message);
}

export function deserializeSystemMessage({ ClientMessage, ServerMessageInfo: info }: ServerMessage): MessageRecord {
  // The empty object fails every kind test, so an envelope without a system message still yields a
  // record, with undefined as its content.
  const system = ClientMessage?.SystemMessage ?? {};
  // The id is made from the server's timestamp: 1700 gives "system-1700", and a message without
  // info gets "system-0".
  const identity = {
    type: MessageType.SYSTEM,
    chatId: system.ChatId ?? "",
    messageId: `system-${info?.Timestamp ?? 0}`,
  };
  return addPresent(readMessageBase(identity, info), { data: deserializeSystemContent(system) });
}
