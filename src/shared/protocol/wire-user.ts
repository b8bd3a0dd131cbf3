/*
 * Shapes of users, from the common `WireUser` to the whole whoami answer. `WireCurrentUser` adds
 * private fields to the common ones by intersection, so code that takes a `WireUser` also accepts
 * the current user. `WhoamiAnswer` joins that user and their status to the general answer fields,
 * so `Status` and `ErrorInfo` sit beside `UserInfo`. Any level may be missing, which calls for
 * optional chaining all the way down.
 */
import type { WireAnswer } from "./status.ts";
import type { AccountCategory, RegistrationStatus } from "./wire-enums.ts";
import type { WireRecord } from "./wire-record.ts";

/** A name and picture for each locale. */
export type WireLocalization = Record<string, WireRecord<{ DisplayName: string; AvatarId: string }>>;

export type WireDepartment = WireRecord<{ DepartmentId: number; Name: string; OrganizationId: number }>;

export type WireGroup = WireRecord<{ GroupId: number; Name: string; OrganizationId: number }>;

/**
 * One user may have several of these, in `EmployeeInfos`. The `DisplayName` here belongs to the
 * entry and is separate from the one on the user.
 */
export type WireEmployeeInfo = WireRecord<{
  OrganizationId: number;
  Department: WireDepartment;
  IsAdmin: boolean;
  IsGuest: boolean;
  Position: string;
  Deleted: boolean;
  OrganizationName: string;
  GuestOrganizationName: string;
  DisplayName: string;
}>;

export type WireUser = WireRecord<{
  Guid: string;
  DisplayName: string;
  PublicName: string;
  Nickname: string;
  AvatarId: string;
  Version: number;
  AccountCategory: AccountCategory;
  AccountType: WireRecord<{ Found: boolean; Value: string }>;
  LocalizationDescriptor: WireRecord<{ Default: string; Langs: string[]; Version: number }>;
  Localization: WireLocalization;
  IsRobot: boolean;
  RobotInfo: WireRecord<{ IsSupport: boolean; CannotBeBlocked: boolean }>;
  PhoneId: string;
  EmployeeInfos: WireEmployeeInfo[];
  /**
   * Separate from `IsDisabled` and from `Deleted` of an employee entry: the types let each be set
   * without the others.
   */
  AccountDeleted: boolean;
  IsDisabled: boolean;
  /** What the viewer sees instead of the user's own name and picture. */
  CustomInfo: WireRecord<{ DisplayName: string; AvatarId: string; Localization: WireLocalization }>;
}>;

export type WireOrganizationInfo = WireRecord<{
  OrganizationId: number;
  OrganizationName: string;
  IsGuest: boolean;
  AvatarId: string;
  RegistrationStatus: RegistrationStatus;
  Disabled: boolean;
  IsPublic: boolean;
  Rights: string[];
  IsFederative: boolean;
}>;

/** `UserInfo` of the whoami answer: the user with everything that only they may see. */
export type WireCurrentUser = WireUser &
  WireRecord<{
    Gender: string;
    RegistrationStatus: RegistrationStatus;
    IsOnboarded: boolean;
    NeedsMigrationOnboarding: boolean;
    DiscoveryOnboarded: boolean;
    DiscoveryInfo: WireRecord<{ Restriction: string }>;
    IsDisplayRestricted: boolean;
    Phone: string;
    Email: string;
    Uid: string;
    IsConnect: boolean;
    IsTeam: boolean;
    IsLegal: boolean;
    OrganizationInfos: WireOrganizationInfo[];
  }>;

/**
 * `Availability` and `NotificationMode` are plain numbers here, so the compiler does not hold them
 * to `UserAvailability` and `UserNotificationMode`.
 */
export type WireUserStatus = WireRecord<{
  Availability: number;
  NotificationMode: number;
  /** Seconds, 0 without end. */
  Duration: number;
  CustomStatus: WireRecord<{
    Emoji: string;
    Text: string;
    Localizations: Record<string, string>;
    IconName: string;
  }>;
}>;

/**
 * Units differ within one answer: `CurrentTime` must be divided by 1000 before it is compared with
 * `Date.now()`, while the status `Duration` is in seconds.
 */
export type WhoamiAnswer = WireAnswer &
  WireRecord<{
    UserInfo: WireCurrentUser;
    UserStatusInfo: WireRecord<{ Timestamp: number; UserStatus: WireUserStatus }>;
    /** Microseconds. */
    CurrentTime: number;
  }>;
