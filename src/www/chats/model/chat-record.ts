import type { MeetingInfo } from "./meeting-info.ts";
import type { MessageRecord } from "./message-record.ts";

/** What the current user may do in a chat. */
export interface ChatRelationsRecord {
  /** Mask over the ordered list of rights. */
  rights: number;
  version: number;
  /** A `ChatRole`, present when known. */
  role?: number | undefined;
}

/** A thread names the message it hangs on. */
export interface ThreadData {
  chatId: string;
  /** Microseconds. */
  timestamp: number;
}

/** A group, channel, private chat or thread; its id tells which. */
export interface ChatRecord {
  chat_id: string;
  name: string;
  description?: string | undefined;
  avatar_id?: string | undefined;
  alias?: string | undefined;
  /** -1 for a private chat that only this client knows. */
  version: number;
  members: string[];
  members_count?: number | undefined;
  public?: boolean | undefined;
  is_public?: boolean | undefined;
  roles: { admin: string[] };
  relations: ChatRelationsRecord;
  channel: boolean;
  is_business: boolean;
  private: boolean;
  threadData?: ThreadData | undefined;
  namespace?: number | undefined;
  is_robot?: boolean | undefined;
  is_support?: boolean | undefined;
  partner_guid?: string | undefined;
  invite_hash?: string | undefined;
  pinned_messages?: MessageRecord[] | undefined;
  pinned_timestamp?: number | undefined;
  /** The record came without its full data. */
  lazy?: boolean | undefined;
  current_profile_id?: string | undefined;
  is_transient?: boolean | undefined;
  organization_ids?: number[] | undefined;
  has_guests?: boolean | undefined;
  federative?: boolean | undefined;
  threadParentMessage?: MessageRecord | undefined;
  meetingInfo?: MeetingInfo | undefined;
  /** `types` is a bit mask of the events that the bot accepts. */
  supported_events?: { types: number; version: number } | undefined;
}
