/*
 * Works out the name to show for a user and derives first name, last name and sort order from it.
 * All of these go through `getUserDisplayName`, so a change in its precedence shows up in each.
 * The result also depends on the interface locale and a flag, so it can change while the record
 * stays the same.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isHalvoraUIEnabled } from "#www/foundations/flags/static-flags.ts";
import type { UserRecord } from "./user-record.ts";

/** What a name needs: stored users and message authors both have it. */
export type NamedUser = Partial<
  Pick<
    UserRecord,
    | "account_deleted"
    | "employees_info"
    | "localization"
    | "localization_descriptor"
    | "display_name"
    | "contact_name"
    | "nickname"
  >
>;

export function getUserDisplayName(user: NamedUser | undefined): string {
  if (!user) {
    return "";
  }
  // Deletion is settled before anything else, so the stored or localised name of a deleted account
  // is not shown; a name from an employer entry is.
  if (user.account_deleted) {
    const employee = Object.values(user.employees_info ?? {}).find(info => info.display_name);
    return employee?.display_name ?? i18n("user.deleted_account");
  }
  const locale = i18n.locale() ?? "";
  const localized = user.localization?.[locale];
  // When the user's default language is that of the interface, the plain name below is used
  // instead of the localised one.
  if (localized && user.localization_descriptor?.default !== locale) {
    return localized.display_name ?? "";
  }
  const names = [user.display_name, user.contact_name];
  // The flag puts the address book name first; either way an empty name is passed over for the
  // other.
  return (isHalvoraUIEnabled() ? names.reverse() : names).find(name => name) ?? "";
}

export const getUserFirstName = (user: NamedUser | undefined): string => getUserDisplayName(user).split(" ")[0] ?? "";

export const getUserLastName = (user: NamedUser | undefined): string =>
  getUserDisplayName(user).split(" ").filter(Boolean).slice(1).join(" ");

export const getUserNickname = (user: NamedUser | undefined): string => user?.nickname ?? "";

/** By code units, not by locale: the order must not depend on the interface language. */
export function compareUsersByDisplayName(a: NamedUser, b: NamedUser): number {
  // Capitals sort ahead of small letters by code unit, so "Zoe" comes before "ann".
  const [first, second] = [getUserDisplayName(a), getUserDisplayName(b)];
  return first === second ? 0 : first > second ? 1 : -1;
}
