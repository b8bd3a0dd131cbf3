import type {
  AccountCategory,
  RegistrationStatus,
  UserAvailability,
  UserNotificationMode,
} from "#shared/protocol/wire-enums.ts";

/** Name and picture in one locale. */
export interface LocalizedName {
  display_name?: string | undefined;
  avatar_id?: string | undefined;
}

export interface EmployeeInfo {
  organization_id: number;
  organization_name?: string | undefined;
  guest_organization_name?: string | undefined;
  department?: { id?: number | undefined; name?: string | undefined } | undefined;
  position?: string | undefined;
  display_name?: string | undefined;
  is_admin?: boolean | undefined;
  is_guest?: boolean | undefined;
  deleted?: boolean | undefined;
}

export interface UserOrganization {
  organization_id: number;
  organization_name?: string | undefined;
  avatar_id?: string | undefined;
  registration_status?: RegistrationStatus | undefined;
  is_guest: boolean;
  disabled: boolean;
  public: boolean;
  rights?: string[] | undefined;
  is_federative?: boolean | undefined;
}

export interface UserContact {
  type: string;
  value: string;
  organization_id?: number | undefined;
}

/** One person or robot; records of different completeness are merged by `version`. */
export interface UserRecord {
  guid: string;
  /** 0 marks a placeholder made from a contact or a message author. */
  version?: number | undefined;
  uid?: string | undefined;
  display_name?: string | undefined;
  public_name?: string | undefined;
  /** The name in the current user's address book. */
  contact_name?: string | undefined;
  contact_version?: number | undefined;
  nickname?: string | undefined;
  avatar_id?: string | undefined;
  account_category?: AccountCategory | undefined;
  account_type?: { found: boolean; value: string } | undefined;
  registration_status?: RegistrationStatus | undefined;
  is_robot?: boolean | undefined;
  robot_info?: { is_support?: boolean | undefined; cannot_be_blocked?: boolean | undefined } | undefined;
  status?: string[] | undefined;
  phone_id?: string | undefined;
  phone?: string | undefined;
  email?: string | undefined;
  contacts?: UserContact[] | undefined;
  /** Made from partial data, such as a message's author. */
  partial_info?: boolean | undefined;
  /** By organisation id. */
  employees_info?: Record<number, EmployeeInfo> | undefined;
  account_deleted?: boolean | undefined;
  is_disabled?: boolean | undefined;
  deleted?: boolean | undefined;
  /** By locale. */
  localization?: Record<string, LocalizedName> | undefined;
  localization_descriptor?:
    | { default?: string | undefined; langs?: string[] | undefined; version?: number | undefined }
    | undefined;
  metadata?: { opening_hours?: unknown; [name: string]: unknown } | undefined;
  is_display_restricted?: boolean | undefined;
  is_legal?: boolean | undefined;
  is_onboarded?: boolean | undefined;
  needs_migration_onboarding?: boolean | undefined;
  discovery_onboarded?: boolean | undefined;
  discovery_info?: { restriction: string } | undefined;
  gender?: string | undefined;
  is_connect?: boolean | undefined;
  is_team?: boolean | undefined;
  /** By organisation id. */
  organizations?: Record<number, UserOrganization> | undefined;
  userStatus?: UserStatusRecord | undefined;
}

/** The signed-in user, as the backend confirms it on every connection. */
export interface WhoamiUser extends UserRecord {
  version: number;
  partial_info: false;
}

/** A user as a message names them: with what the viewer sees in place of the user's own name and picture. */
export interface MessageAuthor extends UserRecord {
  custom_display_name?: string | undefined;
  custom_avatar_id?: string | undefined;
  custom_localization?: Record<string, LocalizedName> | undefined;
}

export interface ContactRecord extends UserRecord {
  contact_name?: string | undefined;
}

export const Availability = {
  DEFAULT: "default",
  AWAY: "away",
  BUSY: "busy",
  DO_NOT_DISTURB: "do_not_disturb",
} as const satisfies Record<keyof typeof UserAvailability, string>;
export type Availability = (typeof Availability)[keyof typeof Availability];

export const StatusNotificationMode = {
  DEFAULT: "default",
  DISABLED: "disabled",
} as const satisfies Record<keyof typeof UserNotificationMode, string>;
export type StatusNotificationMode = (typeof StatusNotificationMode)[keyof typeof StatusNotificationMode];

export interface UserStatusRecord {
  guid: string;
  availability: Availability;
  notificationMode: StatusNotificationMode;
  /** Microseconds: when it was set. */
  timestamp: number;
  /** Milliseconds, 0 without end. */
  duration: number;
  customStatus?:
    | {
        emoji?: string | undefined;
        text?: string | undefined;
        localizations?: Record<string, string> | undefined;
        iconName?: string | undefined;
      }
    | undefined;
  /** Milliseconds. */
  serverCurrentTime?: number | undefined;
}
