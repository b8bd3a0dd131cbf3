/*
 * Gives a stored person the shapes that clients expect, each wider than the last: the author
 * beside a message, the full user, and the user's own account. Each of these spreads the narrower
 * one, so a field added to `toWireAuthor` reaches all three. The registry record has other key
 * names and is built separately, so a change may have to be made there too.
 */
import type { Person } from "#service/model/person.ts";
import type { RegistryUser } from "#shared/protocol/registry-records.ts";
import { AccountCategory } from "#shared/protocol/wire-enums.ts";
import type { WireCurrentUser, WireUser } from "#shared/protocol/wire-user.ts";

/** The people of one machine share one organisation: each user's own. */
const ownOrganizationId = 0;

/** What comes along with every message of the person. */
export function toWireAuthor(person: Person): WireUser {
  // For a person who is no robot `IsRobot` is undefined rather than false, and JSON leaves it out.
  return {
    Guid: person.guid,
    DisplayName: person.displayName,
    AvatarId: person.avatarId,
    Version: person.version,
    IsRobot: person.robot && true,
  };
}

/**
 * The position decides whether there is an employee entry: without one, department and admin mark
 * are left out as well.
 */
export function toWireUser(person: Person): WireUser {
  return {
    ...toWireAuthor(person),
    Nickname: person.nickname,
    AccountCategory: AccountCategory.ACCOUNT_CATEGORY_INDIVIDUAL,
    RobotInfo: person.robot && { IsSupport: person.robot.support },
    EmployeeInfos: person.position
      ? [
          {
            OrganizationId: ownOrganizationId,
            Position: person.position,
            Department: person.department && { DepartmentId: person.department.id, Name: person.department.name },
            IsAdmin: person.admin,
          },
        ]
      : undefined,
  };
}

export function toCurrentUser(person: Person): WireCurrentUser {
  // A missing `onboarded` counts as true; a stored false stays false, which `||` would not keep.
  return {
    ...toWireUser(person),
    RegistrationStatus: person.registration,
    IsOnboarded: person.onboarded ?? true,
    DiscoveryOnboarded: true,
    Phone: person.phone,
    Email: person.email,
    Uid: person.uid,
    OrganizationInfos: [{ OrganizationId: ownOrganizationId, IsPublic: true, RegistrationStatus: person.registration }],
  };
}

/** `own`: with what only the person may see. */
export function toRegistryUser(person: Person, own = false): RegistryUser {
  // Unlike `IsRobot` above, `is_robot` is a plain true or false. With `own` false the last spread
  // adds nothing.
  return {
    guid: person.guid,
    version: person.version,
    uid: person.uid,
    display_name: person.displayName,
    nickname: person.nickname,
    avatar_id: person.avatarId,
    account_category: AccountCategory.ACCOUNT_CATEGORY_INDIVIDUAL,
    registration_status: person.registration,
    is_robot: person.robot !== undefined,
    robot_info: person.robot && { is_support: person.robot.support },
    contacts: person.email ? [{ type: "email", value: person.email, organization_id: ownOrganizationId }] : undefined,
    employees_info: person.position
      ? [
          {
            organization_id: ownOrganizationId,
            position: person.position,
            department: person.department,
            is_admin: person.admin,
          },
        ]
      : undefined,
    ...(own && {
      phone: person.phone,
      email: person.email,
      is_onboarded: person.onboarded ?? true,
      organizations: [{ organization_id: ownOrganizationId, public: true, registration_status: person.registration }],
    }),
  };
}
