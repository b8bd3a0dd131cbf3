/*
 * Answers questions about a user record: registration, account kind, contacts, and what may be
 * done with the user. Nearly all the functions accept a missing user and then give the negative
 * answer or undefined, so callers need not check first. They read the record without changing it;
 * a few also depend on the build, a page parameter or a static flag.
 */
import { AccountCategory, type RegistrationStatus } from "#shared/protocol/wire-enums.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { hasRightInList } from "./chat-rights.ts";
import type { UserRecord } from "./user-record.ts";

type MaybeUser = UserRecord | undefined;

/** "L" made-up user, "Lu" account that has to complete registration, "U" fully registered. */
export const registrationStatusRank: Readonly<Record<RegistrationStatus, number>> = { L: 0, Lu: 1, U: 2 };

export const getRegistrationStatus = (user: UserRecord): RegistrationStatus | undefined => user.registration_status;
export const isAnonymousStatus = (status: string | undefined): boolean => status === "L";
export const isLimitedStatus = (status: string | undefined): boolean => status === "Lu";
export const isRegisteredStatus = (status: string | undefined): boolean => status === "U";
/**
 * A missing user or status is neither anonymous, limited nor registered, so the negation of one
 * check does not imply another.
 */
export const isAnonymousUser = (user: MaybeUser): boolean => isAnonymousStatus(user?.registration_status);
export const isLimitedUser = (user: MaybeUser): boolean => isLimitedStatus(user?.registration_status);
export const isRegisteredUser = (user: MaybeUser): boolean => isRegisteredStatus(user?.registration_status);

/**
 * Compared with true, so an unset field reads as not a robot.
 */
export const isRobotUser = (user: MaybeUser): boolean => user?.is_robot === true;
export const isHelpDeskRobot = (user: MaybeUser): boolean => !!user?.robot_info?.is_support;
export const isDeletedAccount = (user: MaybeUser): boolean => user?.account_deleted === true;
export const isDisplayRestricted = (user: MaybeUser): boolean => user?.is_display_restricted === true;
export const isSameUserGuid = (guid: string, user: MaybeUser): boolean => user?.guid === guid;
/**
 * One current guest entry is enough, even if the user is a full member elsewhere; entries marked
 * deleted are passed over.
 */
export const isGuestUser = (user: MaybeUser): boolean =>
  Object.values(user?.employees_info ?? {}).some(info => !info.deleted && info.is_guest);
/**
 * A user without a category is neither a domain nor an individual account.
 */
export const isDomainAccount = (user: MaybeUser): boolean =>
  user?.account_category === AccountCategory.ACCOUNT_CATEGORY_DOMAIN;
export const isIndividualAccount = (user: MaybeUser): boolean =>
  user?.account_category === AccountCategory.ACCOUNT_CATEGORY_INDIVIDUAL;

/** Signed in through the internal single sign-on. */
export const isSsoAccountUser = (): boolean => !!getGlobalParam("isTamrixSsoUser", false);

export const getUserOpeningHours = (user: MaybeUser): unknown => user?.metadata?.opening_hours;

/**
 * Without `orgId` the first email contact is returned, whatever its organisation. With one, the
 * organisation must match exactly, so a contact that names none is skipped. Only `contacts` is
 * searched, not the record's own `email` field.
 */
export function getUserEmail(user: MaybeUser, orgId?: number): string | undefined {
  return user?.contacts?.find(
    contact => contact.type === "email" && (orgId === undefined || contact.organization_id === orgId),
  )?.value;
}

export const isAdminRole = (member: { role?: string | undefined } | undefined): boolean => member?.role === "admin";

/**
 * The constant tuple limits `right` below to these three names, and the same list is passed along
 * with the mask to look the right up.
 */
export const MemberActionRight = ["can_remove", "can_promote_admin", "can_demote_admin"] as const;
export const hasMemberActionRight = (mask: number, right: (typeof MemberActionRight)[number]): boolean =>
  hasRightInList(mask, right, MemberActionRight);

export interface BlockUserOptions {
  user: MaybeUser;
  currentUserGuid: string;
  isPublicOrganization: boolean;
}

/**
 * All conditions have to hold. A missing user, oneself and a deleted account cannot be blocked,
 * nor can a robot marked so; without `robot_info` the last condition is met. In a team build the
 * answer is false for everyone.
 */
export function canBlockUser({ user, currentUserGuid, isPublicOrganization }: BlockUserOptions): boolean {
  return (
    !isTeamBuild &&
    isPublicOrganization &&
    !!user &&
    user.guid !== currentUserGuid &&
    !isDeletedAccount(user) &&
    !user.robot_info?.cannot_be_blocked
  );
}

/**
 * The user's own mark and the static flag must both be set; the flag counts as off by default.
 */
export const needsClosedContourMigrationOnboarding = (user: MaybeUser): boolean =>
  !!user?.needs_migration_onboarding && !!getStaticFlag("enableClosedContourMigrationOnboarding", false);
