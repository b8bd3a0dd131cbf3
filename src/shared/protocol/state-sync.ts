/*
 * Each notice is a pair of `type` and `data`, so a check of `type` tells the compiler which shape
 * `data` has. Users, chats and buckets come as registry records, with names in snake case unlike
 * the wire records. `you_added` brings the chat record itself, while `you_removed` names the chat
 * by its id.
 */
import type { RegistryBucket, RegistryChat, RegistryChatMember, RegistryUser } from "./registry-records.ts";

/** What a `StateSync` message tells: something changed on the server for this user. */
export type StateSyncPayload =
  | { type: "chat_info_changed"; data: RegistryChat }
  | {
      type: "members_changed_v2";
      data: {
        chat_id: string;
        version?: number;
        members_count?: number;
        added_users?: RegistryUser[];
        removed_users?: RegistryUser[];
      };
    }
  | {
      type: "roles_changed";
      data: { chat_id: string; version?: number; roles?: { admin: string[] }; chat_member?: RegistryChatMember };
    }
  | { type: "user_bucket"; data: RegistryBucket }
  | { type: "you_added"; data: RegistryChat & { user?: RegistryUser } }
  | { type: "you_removed"; data: { chat_id: string; chat_member?: RegistryChatMember } }
  | { type: "you_added_to_thread"; data: { thread_id: string; chat_member?: RegistryChatMember } }
  | { type: "you_removed_from_thread"; data: { thread_id: string; chat_member?: RegistryChatMember } }
  | { type: "user_reload"; data: RegistryUser }
  | { type: "meeting_updated"; data: RegistryMeeting };

/**
 * The same fields as `WireMeetingInfo` under snake case names, but here `meeting_id` is required
 * and `status` is a plain number, not checked against `MeetingStatus`.
 */
export type RegistryMeeting = {
  meeting_id: string;
  chat_id?: string;
  room_id?: string;
  type?: string;
  status?: number;
  create_timestamp?: number;
  start_timestamp?: number;
  participant_count?: number;
  max_participants_count?: number;
  participant_guids?: string[];
};
