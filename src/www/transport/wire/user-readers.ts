/*
 * Turns wire users into the user records of the chat model. readNames is the common core:
 * deserializePartialUser adds the viewer's own names for that user, and deserializeUser adds
 * nickname, employment and account flags. deserializeWhoami builds its record by itself, since the
 * signed-in user has more fields and counts as complete, which partial_info tells. The small
 * readers for nested objects pass an absent value through, so the record builders can call them
 * without a check. Lists of employments and organizations become records keyed by organization id.
 */
import type {
  WhoamiAnswer,
  WireEmployeeInfo,
  WireLocalization,
  WireOrganizationInfo,
  WireUser,
} from "#shared/protocol/wire-user.ts";
import type {
  EmployeeInfo,
  LocalizedName,
  MessageAuthor,
  UserOrganization,
  UserRecord,
  WhoamiUser,
} from "#www/chats/model/user-record.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { addPresent, omitAbsent } from "./omit-absent.ts";
import { deserializeUserStatus } from "./user-status.ts";

/**
 * An absent localization stays undefined, while an empty one becomes {}, so callers can tell the
 * two apart.
 */
function readLocalization(localization: WireLocalization | undefined): Record<string, LocalizedName> | undefined {
  if (!localization) return undefined;
  const byLocale: Record<string, LocalizedName> = {};
  for (const [locale, { DisplayName, AvatarId }] of Object.entries(localization)) {
    byLocale[locale] = omitAbsent({ display_name: DisplayName, avatar_id: AvatarId });
  }
  return byLocale;
}

/**
 * `&&` hands an absent type on as undefined. A present one is filled up: Found becomes a real
 * boolean and a missing Value becomes "".
 */
const readAccountType = (type: WireUser["AccountType"]): UserRecord["account_type"] =>
  type && { found: Boolean(type.Found), value: type.Value ?? "" };

const readDescriptor = (descriptor: WireUser["LocalizationDescriptor"]): UserRecord["localization_descriptor"] =>
  descriptor && { default: descriptor.Default, langs: descriptor.Langs, version: descriptor.Version };

const readRobotInfo = (info: WireUser["RobotInfo"]): UserRecord["robot_info"] =>
  info && { is_support: info.IsSupport, cannot_be_blocked: info.CannotBeBlocked };

/**
 * public_name uses `||`, so an empty public name also falls back: PublicName "" with DisplayName
 * "Anna" gives "Anna". A missing guid becomes "". partial_info is true for whatever is built on
 * this, deserializeUser included.
 */
const readNames = (user: WireUser): MessageAuthor =>
  omitAbsent<MessageAuthor>({
    guid: user.Guid ?? "",
    display_name: user.DisplayName,
    public_name: user.PublicName || user.DisplayName,
    account_category: user.AccountCategory,
    account_type: readAccountType(user.AccountType),
    avatar_id: user.AvatarId,
    version: user.Version,
    partial_info: true,
    localization_descriptor: readDescriptor(user.LocalizationDescriptor),
    localization: readLocalization(user.Localization),
    is_robot: user.IsRobot,
  });

/** A user as a message names them, with what the viewer sees in place of their own name and picture. */
export function deserializePartialUser(user: WireUser): MessageAuthor {
  const { CustomInfo: custom } = user;
  if (!custom) return readNames(user);
  // The viewer's names go into separate custom_ fields, so the user's own display_name and
  // avatar_id remain readable beside them.
  return addPresent(readNames(user), {
    custom_display_name: custom.DisplayName,
    custom_avatar_id: custom.AvatarId,
    custom_localization: readLocalization(custom.Localization),
  });
}

export const deserializePartialUsers = (users: readonly WireUser[] = []): MessageAuthor[] =>
  users.map(deserializePartialUser);

/**
 * Two entries for the same organization share a key, and the later one replaces the earlier as a
 * whole; their fields are not merged.
 */
function readEmployees(list: readonly WireEmployeeInfo[]): Record<number, EmployeeInfo> {
  const byOrganization: Record<number, EmployeeInfo> = {};
  for (const employee of list) {
    // An entry without an organization is filed under 0, and 0 itself is kept, unlike in
    // readOrganizations, where it turns into defaultOrgId.
    const organization_id = employee.OrganizationId ?? 0;
    const { Department: department } = employee;
    byOrganization[organization_id] = omitAbsent<EmployeeInfo>({
      organization_id,
      department: department && { id: department.DepartmentId, name: department.Name },
      is_admin: employee.IsAdmin,
      is_guest: employee.IsGuest,
      position: employee.Position,
      deleted: employee.Deleted,
      organization_name: employee.OrganizationName,
      guest_organization_name: employee.GuestOrganizationName,
      display_name: employee.DisplayName,
    });
  }
  return byOrganization;
}

/** A user with what everybody may know of them. */
export function deserializeUser(user: WireUser): UserRecord {
  // For a robot the status is the list ["is_robot"], for others undefined. An absent EmployeeInfos
  // stays undefined, while an empty list gives {}, since an empty array is truthy.
  return addPresent<UserRecord>(readNames(user), {
    nickname: user.Nickname,
    status: user.IsRobot ? ["is_robot"] : undefined,
    robot_info: readRobotInfo(user.RobotInfo),
    phone_id: user.PhoneId,
    employees_info: user.EmployeeInfos && readEmployees(user.EmployeeInfos),
    account_deleted: user.AccountDeleted,
    is_disabled: user.IsDisabled,
  });
}

function readOrganizations(list: readonly WireOrganizationInfo[]): Record<number, UserOrganization> {
  const byId: Record<number, UserOrganization> = {};
  for (const organization of list) {
    // `||` sends both a missing id and 0 to defaultOrgId. The same value serves as key and as
    // organization_id, so the two agree.
    const organization_id = organization.OrganizationId || defaultOrgId;
    // Absent flags become false through Boolean, so code reading them gets a definite answer;
    // avatar_id, rights and registration_status have no such default.
    byId[organization_id] = omitAbsent<UserOrganization>({
      organization_id,
      organization_name: organization.OrganizationName,
      is_guest: Boolean(organization.IsGuest),
      avatar_id: organization.AvatarId,
      registration_status: organization.RegistrationStatus,
      disabled: Boolean(organization.Disabled),
      public: Boolean(organization.IsPublic),
      rights: organization.Rights,
      is_federative: Boolean(organization.IsFederative),
    });
  }
  return byId;
}

/** The signed-in user; nothing when the backend knows none. */
export function deserializeWhoami({ UserInfo, UserStatusInfo, CurrentTime }: WhoamiAnswer): WhoamiUser | undefined {
  // An empty Guid counts as no user, just like a missing UserInfo. Past this line the guid is a
  // non-empty string, which the status below also relies on.
  if (!UserInfo?.Guid) return undefined;
  const { Guid: guid } = UserInfo;
  // organizations is {} when the backend sends no list, unlike employees_info in deserializeUser.
  // The status is read when UserStatusInfo is present, with 0 for a missing timestamp and {} for a
  // missing body, and it gets CurrentTime as the server's clock.
  return omitAbsent<WhoamiUser>({
    guid,
    version: UserInfo.Version ?? 0,
    avatar_id: UserInfo.AvatarId,
    display_name: UserInfo.DisplayName,
    public_name: UserInfo.PublicName || UserInfo.DisplayName,
    phone_id: UserInfo.PhoneId,
    gender: UserInfo.Gender,
    nickname: UserInfo.Nickname,
    registration_status: UserInfo.RegistrationStatus,
    is_onboarded: UserInfo.IsOnboarded,
    needs_migration_onboarding: UserInfo.NeedsMigrationOnboarding,
    discovery_onboarded: UserInfo.DiscoveryOnboarded,
    discovery_info: UserInfo.DiscoveryInfo && { restriction: UserInfo.DiscoveryInfo.Restriction ?? "" },
    is_display_restricted: UserInfo.IsDisplayRestricted,
    phone: UserInfo.Phone,
    email: UserInfo.Email,
    uid: UserInfo.Uid,
    is_connect: UserInfo.IsConnect,
    is_team: UserInfo.IsTeam,
    is_legal: UserInfo.IsLegal,
    account_category: UserInfo.AccountCategory,
    account_type: readAccountType(UserInfo.AccountType),
    organizations: readOrganizations(UserInfo.OrganizationInfos ?? []),
    userStatus:
      UserStatusInfo &&
      deserializeUserStatus(guid, UserStatusInfo.Timestamp ?? 0, UserStatusInfo.UserStatus ?? {}, CurrentTime),
    partial_info: false,
  });
}
