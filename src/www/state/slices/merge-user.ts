/*
 * Decides field by field what to keep when a user record arrives for a user who may already be
 * stored. Versions settle which side wins, and partial_info tells whether a missing field means
 * removed or just not sent. mergeUser either patches a full record from a newer partial one, or
 * lays the records over each other, or keeps the stored one; corrections for discovery info and
 * deleted contacts come last.
 */
import isEqual from "fast-deep-equal";
import type { UserRecord } from "#www/chats/model/user-record.ts";

export interface MergedUser {
  user: UserRecord;
  /** The backend knows more about this user than what came. */
  needsUpdate: boolean;
}

interface LocalizationRequest {
  locale: string | undefined;
  enabled: boolean;
}

/**
 * Equal versions aren't newer, and a missing incoming version never is. Any incoming version beats
 * a missing stored one.
 */
const isNewer = (incoming: number | undefined, stored: number | undefined) =>
  incoming !== undefined && (stored === undefined || incoming > stored);

function mergeLocalization(stored: UserRecord | undefined, incoming: UserRecord): UserRecord["localization"] {
  const descriptor = incoming.localization_descriptor;
  // Without a descriptor nothing tells the age of the texts, so the stored ones stay.
  if (!descriptor) return stored?.localization;
  const storedDescriptor = stored?.localization_descriptor;
  if (!storedDescriptor || isNewer(descriptor.version, storedDescriptor.version)) return incoming.localization;
  // A higher version replaces all texts, but the same version adds to them, so locales fetched one
  // after another gather in one record.
  if (descriptor.version === storedDescriptor.version) return { ...stored?.localization, ...incoming.localization };
  return stored?.localization;
}

function mergeOrganizations(stored: UserRecord | undefined, incoming: UserRecord): UserRecord["organizations"] {
  const newer = isNewer(incoming.version, stored?.version);
  // A newer full record without organizations clears them; a newer partial one without them falls
  // through and keeps the stored ones.
  if (newer && (incoming.organizations || !incoming.partial_info)) return incoming.organizations;
  const older = isNewer(stored?.version, incoming.version);
  // An older record can't fill the gap either: version 3 with organizations leaves a stored
  // version 5 without them.
  return stored?.organizations ?? (older ? undefined : incoming.organizations);
}

function mergeRegistrationStatus(stored: UserRecord | undefined, incoming: UserRecord) {
  if (!stored?.registration_status) return incoming.registration_status;
  // A missing incoming version counts as 0 here, so it still wins over a stored record that has no
  // version.
  const newer = isNewer(incoming.version ?? 0, stored.version);
  return (newer && incoming.registration_status) || stored.registration_status;
}

/** The locale asked for exists on the backend but did not come along. */
function lacksLocale(stored: UserRecord | undefined, incoming: UserRecord, locale: string): boolean {
  const descriptor = incoming.localization_descriptor;
  const storedDescriptor = stored?.localization_descriptor;
  // Texts no newer than the stored ones give no reason to ask again.
  if (!descriptor || (storedDescriptor && !isNewer(descriptor.version, storedDescriptor.version))) return false;
  return Boolean(descriptor.langs?.includes(locale)) && descriptor.default !== locale;
}

const withoutGaps = (record: UserRecord): UserRecord =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as unknown as UserRecord;

function overlay(stored: UserRecord | undefined, incoming: UserRecord): UserRecord {
  // Fields with rules of their own come after the two spreads and override them. A partial record
  // loses its undefined fields first, since these would otherwise erase stored values.
  const merged: UserRecord = {
    ...stored,
    ...(incoming.partial_info ? withoutGaps(incoming) : incoming),
    contact_name: incoming.contact_name ?? stored?.contact_name,
    contact_version: incoming.contact_version ?? stored?.contact_version,
    organizations: mergeOrganizations(stored, incoming),
    localization: mergeLocalization(stored, incoming),
    registration_status: mergeRegistrationStatus(stored, incoming),
    is_display_restricted: incoming.is_display_restricted === true,
  };
  const descriptor = stored?.localization_descriptor;
  // Keeps the descriptor in step with mergeLocalization, so older texts can't lower the stored
  // version.
  if (descriptor && !isNewer(incoming.localization_descriptor?.version, descriptor.version)) {
    merged.localization_descriptor = descriptor;
  }
  return merged;
}

/** Joins what two records of different age and completeness say about one user. */
export function mergeUser(
  stored: UserRecord | undefined,
  incoming: UserRecord,
  localization?: LocalizationRequest,
): MergedUser {
  const newer = isNewer(incoming.version, stored?.version);
  // Two records that both lack a version count as the same version.
  const sameVersion = stored !== undefined && stored.version === incoming.version;

  if (stored && !stored.partial_info && incoming.partial_info && newer) {
    const display_name = incoming.display_name || stored.display_name;
    // The stored version stays on purpose of the comparison: with full version 3 and partial
    // version 5 the result remains at 3, so a full record of version 5 still counts as newer when
    // it comes.
    return { user: { ...stored, avatar_id: incoming.avatar_id, display_name }, needsUpdate: true };
  }

  let user = stored;
  let needsUpdate = false;
  if (stored && sameVersion && incoming.is_legal && stored.is_legal !== incoming.is_legal) {
    user = { ...stored, is_legal: incoming.is_legal };
  }
  // At the same version a record is still merged if it can fill something: a partial stored
  // record, missing organizations, or more texts.
  const completes =
    sameVersion && (stored.partial_info || (!stored.organizations && incoming.organizations) || incoming.localization);
  if (!stored || newer || completes) {
    const merged = overlay(stored, incoming);
    // The same author comes with every message: an unchanged record keeps its identity.
    user = isEqual(stored, merged) ? stored : merged;
    if (localization?.enabled && localization.locale) needsUpdate = lacksLocale(stored, incoming, localization.locale);
  }

  user ??= incoming;
  const discovery = incoming.discovery_info ?? stored?.discovery_info;
  // Discovery info is taken even when the rest of the record wasn't, unless the stored record is
  // newer.
  if (discovery && user.discovery_info !== discovery && !isNewer(stored?.version, incoming.version)) {
    user = { ...user, discovery_info: discovery };
  }
  // Applies whichever record won above, so a deleted user doesn't keep a contact name.
  if (incoming.deleted && user.contact_name !== undefined) user = { ...user, contact_name: undefined };
  return { user, needsUpdate };
}
