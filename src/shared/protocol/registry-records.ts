/*
 * Describes the JSON that goes to the registry API and the users, chats, organizations and buckets
 * in its records. A request names a method and carries untyped params, so the compiler does not
 * check that the two belong together. User and chat records nest the smaller ones, and their role
 * and status values come from the enums shared with the rest of the protocol. Field names are
 * snake_case here, unlike the PascalCase of the other wire types, so records cannot be passed from
 * one side to the other without mapping.
 */
import type { AccountCategory, ChatRoleName, RegistrationStatus } from "./wire-enums.ts";
import type { WireRecord } from "./wire-record.ts";

/** The JSON text in the multipart field `request` of every call of the registry API. */
export type RegistryRequest = { method: string; params: unknown };

/**
 * All three details are optional, so a reader must cope with an empty `data`.
 */
export type RegistryErrorBody = { status: "error"; data: { code?: string; text?: string; source?: string } };

export type RegistryEmployeeInfo = WireRecord<{
  organization_id: number;
  organization_name: string;
  guest_organization_name: string;
  department: WireRecord<{ id: number; name: string }>;
  position: string;
  display_name: string;
  is_admin: boolean;
  is_guest: boolean;
  deleted: boolean;
}>;

export type RegistryOrganization = WireRecord<{
  organization_id: number;
  organization_name: string;
  avatar_id: string;
  registration_status: RegistrationStatus;
  is_guest: boolean;
  disabled: boolean;
  public: boolean;
  rights: string[];
  is_federative: boolean;
}>;

/**
 * `guid` stands outside the WireRecord and is therefore required whatever that wrapper does to the
 * other fields; the chat record treats `chat_id` the same way.
 */
export type RegistryUser = { guid: string } & WireRecord<{
  version: number;
  uid: string;
  display_name: string;
  public_name: string;
  nickname: string;
  avatar_id: string;
  account_category: AccountCategory;
  /**
   * `value` is a string even when `found` is false, so test `found` first.
   */
  account_type: { found: boolean; value: string };
  registration_status: RegistrationStatus;
  is_robot: boolean;
  robot_info: WireRecord<{ is_support: boolean; cannot_be_blocked: boolean }>;
  phone_id: string;
  phone: string;
  email: string;
  contacts: { type: string; value: string; organization_id?: number | undefined }[];
  /**
   * One record here, a list in the next field; both have the same shape, with the organization
   * named inside each.
   */
  employee_info: RegistryEmployeeInfo;
  employees_info: RegistryEmployeeInfo[];
  organizations: RegistryOrganization[];
  account_deleted: boolean;
  is_disabled: boolean;
  is_onboarded: boolean;
  discovery_info: WireRecord<{ restriction: string }>;
}>;

export type RegistryChatMember = WireRecord<{ role: ChatRoleName; rights: string[]; version: number }>;

export type RegistryChat = { chat_id: string } & WireRecord<{
  name: string;
  description: string;
  avatar_id: string;
  alias: string;
  version: number;
  invite_hash: string;
  public: boolean;
  members: string[];
  members_count: number;
  roles: { admin: string[] };
  rights: string[];
  role: ChatRoleName;
  role_version: number;
  chat_member: RegistryChatMember;
  organization_ids: number[];
  partner_guid: string;
  has_guests: boolean;
  federative: boolean;
  supported_events: { types: number; version: number };
}>;

/**
 * `bucket_value` is unknown because its shape depends on the bucket; narrow it before use.
 */
export type RegistryBucket = { bucket_name: string; bucket_value: unknown; version: number };
