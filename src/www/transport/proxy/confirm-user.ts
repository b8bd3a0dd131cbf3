/*
 * Turns the whoami answer of a service into a confirmed user or throws, so a caller that gets a
 * value can rely on checkUser having run.
 */
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import {
  AuthenticationFailedError,
  IncompatibleOrganizationError,
} from "#www/transport/errors/authentication-errors.ts";
import { deserializeWhoami } from "#www/transport/wire/user-readers.ts";
import type { ChannelService } from "./channel-service.ts";

/** Asks the backend whose connection this is. */
export async function confirmUser(service: ChannelService): Promise<WhoamiUser> {
  const user = deserializeWhoami(await service.whoami({}));
  if (!user) throw new AuthenticationFailedError({ source: "backend", message: "User was not found" });
  try {
    service.checkUser(user);
  } catch (error) {
    // Only an organisation mismatch may pass, and only while enableOrgValidation is off: it is
    // then logged as a warning and the user is still returned.
    if (!IncompatibleOrganizationError.is(error) || getStaticFlag("enableOrgValidation")) throw error;
    logAppError(error, { level: "warn", source: "backend" });
  }
  return user;
}
