/*
 * Turns an answer that arrived but was refused into an exception, and returns silently when its
 * status maps to `ResponseCode.OK`. Pushed messages are judged by commit statuses and other
 * requests by response statuses, each through its own table.
 */
import type { PushAnswer } from "#shared/protocol/requests.ts";
import { CommitStatus, type WireAnswer } from "#shared/protocol/status.ts";
import { ResponseCode } from "#www/transport/socket/response-code.ts";
import { InternalAccountLoginError, TeamAuthRefusedError } from "./authentication-errors.ts";
import { commitStatusToResponseCode } from "./commit-status-codes.ts";
import { CommitStatusError } from "./commit-status-error.ts";
import { getResponseStatus, ResponseError } from "./response-error.ts";
import { responseStatusToCode } from "./response-status-codes.ts";
import type { TransportInfo } from "./status-error.ts";

export function assertCommitStatus(response: PushAnswer, transportInfo: TransportInfo): void {
  // An answer without a status counts as fully committed. `DUPLICATE` also maps to OK, so a
  // message that the backend already has passes as a success.
  const status = response.Status ?? CommitStatus.FULLY_COMMITTED;
  const code = commitStatusToResponseCode(status);
  if (code !== ResponseCode.OK) throw new CommitStatusError(status, code, { response, transportInfo });
}

export function assertResponseStatus(response: WireAnswer, transportInfo: TransportInfo, method?: string): void {
  const status = getResponseStatus(response);
  const code = responseStatusToCode(status);
  if (code === ResponseCode.OK) return;
  if (code === ResponseCode.FORBIDDEN) {
    // These two refusals are told apart only by the exact message text. Their errors carry no
    // status and are not retryable; any other forbidden answer falls through to `ResponseError`.
    const refusal = response.ErrorInfo?.Message;
    if (refusal === "sso_auth_is_forbidden") throw new InternalAccountLoginError();
    if (refusal === "team_auth_is_forbidden") throw new TeamAuthRefusedError();
  }
  throw new ResponseError(status, code, { response, transportInfo, method });
}
