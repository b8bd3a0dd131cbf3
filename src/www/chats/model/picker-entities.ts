/*
 * Gives the users, groups and departments offered by a member picker one common treatment: a key,
 * an avatar, a summary of a selection and a text to confirm it. The entity field tells the three
 * apart and decides which id is read from data. The two flags of the summary have the form that
 * the confirmation text takes.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { type AvatarDescriptor, getUserAvatarDescriptor, makeAvatar } from "./avatar-model.ts";
import type { UserRecord } from "./user-record.ts";

interface Unit {
  organization_id: number;
  name: string;
  members_count?: number | undefined;
}

export type GroupEntity = { entity: "group"; data: Unit & { group_id: number } };
export type DepartmentEntity = { entity: "department"; data: Unit & { department_id: number } };
/** Whom the member picker offers. */
export type MemberEntity = { entity: "user"; data: UserRecord } | GroupEntity | DepartmentEntity;

/**
 * Kind and organisation are part of the key because bare numbers could clash: group 3 and
 * department 3 of organisation 7 become group_3_7 and department_3_7.
 */
export const groupEntityKey = (groupId: number, orgId: number): string => `group_${groupId}_${orgId}`;
export const departmentEntityKey = (departmentId: number, orgId: number): string =>
  `department_${departmentId}_${orgId}`;

export function getMemberEntityKey({ entity, data }: MemberEntity): string {
  // A user's key is the bare guid, with no prefix and no organisation.
  if (entity === "user") return data.guid;
  return entity === "group"
    ? groupEntityKey(data.group_id, data.organization_id)
    : departmentEntityKey(data.department_id, data.organization_id);
}

/** Units are drawn in a colour of their own. */
export const getMemberEntityAvatar = ({ entity, data }: MemberEntity): AvatarDescriptor | undefined => {
  if (entity === "user") return getUserAvatarDescriptor(data);
  return makeAvatar(undefined, data.name, String(entity === "group" ? data.group_id : data.department_id));
};

export interface MembersSummary {
  hasGroups: boolean;
  hasDepartments: boolean;
  /** Unknown as soon as one unit does not tell its size. */
  totalMembersCount: number | undefined;
}

export function summarizeMemberEntities(entities: readonly MemberEntity[]): MembersSummary {
  // A user counts as 1 and a unit as its members_count, so a user and a group of 5 make 6.
  // Somebody chosen directly who also belongs to the group is counted twice. One missing size
  // makes the total undefined for good, while an empty selection gives 0.
  const counts = entities.map(({ entity, data }) => (entity === "user" ? 1 : data.members_count));
  return {
    hasGroups: entities.some(({ entity }) => entity === "group"),
    hasDepartments: entities.some(({ entity }) => entity === "department"),
    totalMembersCount: counts.reduce<number | undefined>(
      (total, count) => (total === undefined || count === undefined ? undefined : total + count),
      0,
    ),
  };
}

export function getGroupsAndDepartmentsConfirmText(hasGroups: boolean, hasDepartments: boolean): string {
  // When neither flag is set this still picks "departments", so call it only for a selection that
  // holds at least one unit.
  const units = hasGroups && hasDepartments ? "groups_and_departments" : hasGroups ? "groups" : "departments";
  return i18n(`confirm_groups_and_departments.${units}`);
}
