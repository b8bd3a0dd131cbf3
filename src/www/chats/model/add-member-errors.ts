/*
 * Chooses the texts shown when people could not be added to a chat, or a member could not be added
 * to groups and departments. One part maps the reasons for denial to a text key; the other
 * resolves unit ids to names and builds a shortened sentence.
 */
import { i18n } from "#shared/i18n/i18n.ts";

export const AddMemberDenialReason = {
  BLOCKED_BY_PRIVACY_SETTINGS: "blocked_by_privacy_settings",
  NO_GUEST_ACCESS: "no_guest_access",
  FEDERATION_NO_MUTUAL_FRIENDSHIP: "federation_no_mutual_friendship",
  USER_IN_GROUP_REMOVED_AS_MEMBER: "user_in_group_removed_as_member",
  USER_IS_GROUP_MEMBER: "user_is_group_member",
  JOIN_DENIED: "join_denied",
} as const;

export interface AddMemberDenial {
  reason: string;
  guid?: string | undefined;
}

const isPrivacyDenial = ({ reason }: AddMemberDenial) => reason === AddMemberDenialReason.BLOCKED_BY_PRIVACY_SETTINGS;
const isJoinWallDenial = ({ reason }: AddMemberDenial) => reason === AddMemberDenialReason.JOIN_DENIED;

/** Key of the text that tells why users were not added; `total` counts all that were to be added. */
export function getAddToChatErrorKey(denials: readonly AddMemberDenial[], total = 0): string {
  // An empty list would pass `every`, hence the length check. One denial for another reason is
  // enough to leave this branch.
  if (denials.length > 0 && denials.every(isPrivacyDenial)) {
    return denials.length === 1 ? "error.add_to_chat_privacy_blocked" : "error.add_to_chat_many_blocked";
  }
  const behindJoinWall = denials.filter(isJoinWallDenial).length;
  // Two or more join denials decide the text whatever the total or the other reasons.
  if (behindJoinWall > 1) {
    return "error.add_to_chat_blocked_by_joinwall_many";
  }
  // One denial out of a total of 1 gets the single text, out of 5 the one-of-many text. With the
  // default total of 0 it falls through to the general error.
  if (behindJoinWall === 1 && total > 0) {
    return total === 1 ? "error.add_to_chat_blocked_by_joinwall" : "error.add_to_chat_blocked_by_joinwall_one_of_many";
  }
  return "error.default";
}

interface UnitRef {
  id: number;
  organization_id: number;
}

/** Groups and departments of a member change, by plain id or with their organisation. */
export interface MemberUnits {
  group_ids?: readonly number[] | undefined;
  group_refs?: readonly UnitRef[] | undefined;
  department_ids?: readonly number[] | undefined;
  department_refs?: readonly UnitRef[] | undefined;
}

export interface UnitNames {
  groups: ReadonlyMap<number, string>;
  departments: ReadonlyMap<number, string>;
}

const maxShownNames = 3;

/**
 * Plain ids are taken as they are, refs only from the given organisation, and duplicates go. For
 * organisation 7, ids 1 and 2 with refs 2 (of 7) and 3 (of 8) give 1 and 2.
 */
const getIds = (ids: readonly number[] = [], refs: readonly UnitRef[] = [], orgId: number): number[] => [
  ...new Set([...ids, ...refs.filter(ref => ref.organization_id === orgId).map(ref => ref.id)]),
];

export function getGroupsNotAddedText(
  units: MemberUnits,
  textKey: string,
  lookup: UnitNames,
  userName: string,
  orgId: number,
): string {
  // Groups come before departments. Units without a known name drop out here, so they are not
  // counted in the rest either.
  const names = [
    ...getIds(units.group_ids, units.group_refs, orgId).map(id => lookup.groups.get(id)),
    ...getIds(units.department_ids, units.department_refs, orgId).map(id => lookup.departments.get(id)),
  ].filter(name => name !== undefined);
  const shown = names.slice(0, maxShownNames);
  const text = i18n(textKey, { names: shown.map(name => `«${name}»`).join(", "), userName }, shown.length);
  // Five names show three and leave a rest of 2; with three or fewer there is no such addition.
  const more = names.length - shown.length;
  return `${text}${more > 0 ? ` ${i18n("common.andmore", { quantity: more })}` : ""}.`;
}
