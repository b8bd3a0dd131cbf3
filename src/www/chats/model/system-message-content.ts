/*
 * Describes the content of messages that report an event in a chat, such as members joining or a
 * call, instead of something a person wrote. The content is one object with an optional field per
 * kind, so readers find the kind by testing which field is present. The member lists hang below
 * one of those fields.
 */
import type { MessageAuthor } from "./user-record.ts";

/**
 * The values are spelled like the fields of `SystemMessageContent`; the meeting fields have no
 * constant here.
 */
export const SystemMessageKind = {
  CREATED: "created",
  INFO_CHANGED: "info_changed",
  MEMBERS_CHANGED: "members_changed",
  LEFT: "left",
  JOINED: "joined",
  JOINED_BY_LINK: "joined_by_link",
  CALL_INFO: "call_info",
  GENERIC_MESSAGE_TEXT: "generic_message_text",
} as const;
export type SystemMessageKind = (typeof SystemMessageKind)[keyof typeof SystemMessageKind];

export interface MemberGroup {
  group_id: number;
  organization_id?: number | undefined;
  name: string;
}

export interface MemberDepartment {
  department_id: number;
  organization_id?: number | undefined;
  name: string;
}

/**
 * One change can add and remove at once. Both user lists are required, though they may be empty;
 * the group and department lists may be missing altogether.
 */
export interface MembersChange {
  added_users: MessageAuthor[];
  removed_users: MessageAuthor[];
  added_groups?: MemberGroup[] | undefined;
  removed_groups?: MemberGroup[] | undefined;
  added_departments?: MemberDepartment[] | undefined;
  removed_departments?: MemberDepartment[] | undefined;
  guests_guids?: string[] | undefined;
}

/** One kind is filled; `generic_message_loc_key` stands beside its text. */
export interface SystemMessageContent {
  created?: { name?: string | undefined; description?: string | undefined } | undefined;
  info_changed?:
    | { name?: string | undefined; description?: string | undefined; avatar_id?: string | undefined }
    | undefined;
  members_changed?: MembersChange | undefined;
  /**
   * Typed as `true`, not boolean: the kind is either present or absent, so there is no false to
   * handle.
   */
  left?: true | undefined;
  joined?: true | undefined;
  joined_by_link?: true | undefined;
  /** `status` is the call status's wire number, `duration` in milliseconds. */
  call_info?: { callGuid: string; status: number; duration?: number | undefined } | undefined;
  /**
   * An empty string is a possible text, so presence has to be tested against undefined and not by
   * truthiness.
   */
  generic_message_text?: string | undefined;
  generic_message_loc_key?: string | undefined;
  meeting_started_id?: string | undefined;
  meeting_ended_id?: string | undefined;
  /** `duration` in seconds. */
  meeting_info?: { meetingId: string; reason: number; duration?: number | undefined; isVideoCall: boolean } | undefined;
}
