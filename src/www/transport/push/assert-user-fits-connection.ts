/*
 * Checks a user reported by the backend against the sign-in state and the user known to the page's
 * ports, and throws if they do not fit.
 */
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import {
  AuthenticationFailedError,
  IncompatibleOrganizationError,
} from "#www/transport/errors/authentication-errors.ts";
import { transportPorts } from "#www/transport/ports.ts";

/** Whoever signed in must not end up anonymous, nor as an older state of the user already known. */
export function assertUserFitsConnection(user: WhoamiUser, isSignedIn: boolean): void {
  if (user.registration_status === "L" && isSignedIn) {
    throw new AuthenticationFailedError({ source: "backend", message: "User status is L, but should be Lu or U" });
  }
  const known = transportPorts.getKnownUser();
  // With version 7 known, 5 is refused while 7 and 8 pass; without a known user nothing is
  // compared. In the details below, "old" means the user just received.
  if (known && user.version < known.version) {
    throw new IncompatibleOrganizationError({
      source: "backend",
      message: "Organization data is incompatible",
      additional: {
        guid: user.guid,
        oldVersion: user.version,
        newVersion: known.version,
        oldOrgIds: Object.keys(user.organizations ?? {}),
        newOrgIds: Object.keys(known.organizations ?? {}),
      },
    });
  }
}
