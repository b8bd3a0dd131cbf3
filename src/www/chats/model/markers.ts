/*
 * Chooses the badges for a user or a chat and turns them into something to draw. The choosing
 * functions return light `Marker` objects without translated labels, and `resolveMarkers` adds
 * texts, design and icon from the table when it is called, so the labels follow the language of
 * that moment. An empty choice is returned as undefined, not as an empty list.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isColleague } from "./organization-model.ts";
import { isDomainAccount, isGuestUser, isRobotUser } from "./user-model.ts";
import type { UserOrganization, UserRecord } from "./user-record.ts";

interface MarkerDefinition {
  textKey?: string;
  tooltipKey?: string;
  design: string;
  iconName?: string;
}

/** The badges beside the names of users and chats. */
export const userMarkers = {
  guest: { textKey: "guests.guest_marker", tooltipKey: "guests.guest_marker_tooltip", design: "warning" },
  guests: { textKey: "guests.guests_marker", tooltipKey: "guests.guests_marker_tooltip", design: "warning" },
  federation: {
    textKey: "federation.federation_marker",
    tooltipKey: "federation.federation_marker_tooltip",
    design: "info",
  },
  "federation-unit": { tooltipKey: "federation.federation_unit_marker_tooltip", design: "info" },
  federations: {
    textKey: "federation.federation_marker",
    tooltipKey: "federation.federations_marker_tooltip",
    design: "info",
  },
  bot: { textKey: "bot.bot_marker", design: "bot" },
  colleague: {
    textKey: "colleague.colleague_marker",
    tooltipKey: "colleague.colleague_marker_tooltip",
    design: "info",
  },
  contact: { textKey: "contact.contact_marker", design: "contact" },
  "idgate-name-domain": { design: "idgate-name", iconName: "case-solid" },
  "idgate-name-portal": { design: "idgate-name", iconName: "zw-id-solid" },
  account_blocked: {
    textKey: "account_blocked.account_blocked_marker",
    tooltipKey: "account_blocked.account_blocked_marker_tooltip",
    design: "account-blocked",
  },
  group: { textKey: "group.group_marker", design: "organization-unit" },
  department: { textKey: "department.department_marker", design: "organization-unit" },
} as const satisfies Record<string, MarkerDefinition>;

/**
 * Taken from the table's keys, so a new entry there becomes a valid type by itself.
 */
export type MarkerType = keyof typeof userMarkers;

export interface Marker {
  type: MarkerType;
  customText?: string | undefined;
}

export interface MarkerView {
  type: MarkerType;
  text: string;
  tooltipText: string | undefined;
  design: string;
  iconName: string | undefined;
  testTag: string;
  /** Texts that users choose may be long. */
  truncate: boolean;
}

export const resolveMarkers = (markers: readonly Marker[]): MarkerView[] =>
  markers.flatMap(({ type, customText }) => {
    // Typed as possibly undefined so that a type the table lacks is dropped and does not throw.
    const definition: MarkerDefinition | undefined = userMarkers[type];
    if (!definition) {
      return [];
    }
    // A custom text replaces the label but not a defined tooltip. A federation marker with the
    // text "North" shows "North" and keeps its translated tooltip; an `idgate-name-domain` marker
    // has no tooltip key, so its custom text serves as both.
    const { textKey, tooltipKey, design, iconName } = definition;
    return {
      type,
      text: customText || (textKey ? i18n(textKey) : ""),
      tooltipText: tooltipKey ? i18n(tooltipKey) : customText,
      design,
      iconName,
      testTag: `marker-${type}`,
      truncate: !!customText,
    };
  });

const noneWhenEmpty = (markers: Marker[]): Marker[] | undefined => (markers.length > 0 ? markers : undefined);

/**
 * Undefined types are skipped, which lets callers pass conditions inline.
 */
export const markersOfTypes = (...types: (MarkerType | undefined)[]): Marker[] | undefined =>
  noneWhenEmpty(types.flatMap(type => (type ? [{ type }] : [])));

export interface UserMarkersOptions {
  user: UserRecord;
  currentUserOrganizations: Readonly<Record<number, UserOrganization>> | undefined;
  isUserContact: boolean;
  enableOtherMarkers: boolean;
  enableIdgateNameMarker: boolean;
  withFederationCustomText?: boolean;
}

export function getUserMarkers({
  user,
  currentUserOrganizations: organizations = {},
  isUserContact,
  enableOtherMarkers,
  enableIdgateNameMarker,
  withFederationCustomText = true,
}: UserMarkersOptions): Marker[] | undefined {
  // A robot gets this one marker and nothing else, not even its public name.
  if (enableOtherMarkers && isRobotUser(user)) {
    return [{ type: "bot" }];
  }
  const markers: Marker[] = [];
  // Pushed first, so the name stands before the other badges.
  if (enableIdgateNameMarker && user.public_name) {
    const type = isDomainAccount(user) ? "idgate-name-domain" : "idgate-name-portal";
    markers.push({ type, customText: user.public_name });
  }
  if (enableOtherMarkers) {
    // Finds the first current employment in an organisation that the current user does not share.
    // When the user's organisations are not given, any employment that is not deleted qualifies.
    const federation = Object.values(user.employees_info ?? {}).find(
      info => !info.deleted && !organizations[info.organization_id],
    );
    // Colleague, federation and guest exclude each other in this order, so someone who shares an
    // organisation is a colleague even when also employed elsewhere.
    if (isColleague(user, { guid: "", organizations })) {
      markers.push({ type: "colleague" });
    } else if (federation) {
      const customText = withFederationCustomText ? federation.organization_name : undefined;
      markers.push({ type: "federation", customText });
    } else if (isGuestUser(user)) {
      markers.push({ type: "guest" });
    }
    // Stands outside the chain above: a contact may be a colleague or a guest as well.
    if (isUserContact) {
      markers.push({ type: "contact" });
    }
  }
  return noneWhenEmpty(markers);
}

export function getChatMarkers(
  unitName: string | undefined,
  orgId: number | undefined,
  otherOrgId: number | undefined,
  type?: MarkerType,
): Marker[] | undefined {
  const markers: Marker[] = type ? [{ type }] : [];
  // The unit is named only across organisations; two equal ids, or two undefined ones, add
  // nothing.
  if (unitName && orgId !== otherOrgId) {
    markers.push({ type: "federation-unit", customText: unitName });
  }
  return noneWhenEmpty(markers);
}
