import { AuthenticationFailedError, TeamAuthRefusedError } from "#www/transport/errors/authentication-errors.ts";
import type { BackendError } from "#www/transport/errors/backend-error.ts";
import type { TransportInfo } from "#www/transport/errors/status-error.ts";
import { BackendErrorCode } from "#www/transport/registry/backend-error-code.ts";
import { getCloseCodeName } from "#www/transport/socket/close-code.ts";

const maxRefusals = 3;

export interface RefusedSession {
  closeCode: number;
  closeReason: string;
  /** Refusals in a row before this one. */
  refusals: number;
  transportInfo: TransportInfo;
}

/** The end of a session that no further try can save: what to tell and why to stop; nothing when a try is left. */
export function getFinalRefusal(session: RefusedSession): { error: BackendError; stopReason: string } | undefined {
  const { closeCode: code, closeReason: reason, refusals, transportInfo } = session;
  if (reason === BackendErrorCode.TEAM_AUTH_IS_FORBIDDEN) {
    return { error: new TeamAuthRefusedError(), stopReason: "team authorization without sso failed" };
  }
  const isCookieBlocked = reason === BackendErrorCode.BAD_CSRF_TOKEN;
  if (!isCookieBlocked && refusals < maxRefusals) return undefined;
  const error = new AuthenticationFailedError({
    source: "backend",
    sourceMethod: "handleStatusChanged",
    level: "critical",
    message: isCookieBlocked ? "Cookie was blocked by itp" : "Too many auth retries",
    additional: { ...transportInfo, humanizedCloseCode: getCloseCodeName(code), code, reason },
  });
  return { error, stopReason: "athorization failed" };
}
