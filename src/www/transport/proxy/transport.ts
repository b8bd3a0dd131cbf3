/*
 * Creates the shared connection and closes it as UNAUTHORIZED when a response or a commit is
 * refused for lack of authorization. That close then runs through the refusal handling of
 * TransportProxy, which renews the session or stops for good.
 */
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { CommitStatusError } from "#www/transport/errors/commit-status-error.ts";
import { ResponseError } from "#www/transport/errors/response-error.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { CloseCode } from "#www/transport/socket/close-code.ts";
import { TransportProxy } from "./transport-proxy.ts";

/** The page's one connection. */
export const transport = new TransportProxy({
  transportOpenTimeout: Number(getStaticFlag("transportOpenTimeout")) || undefined,
  requestUser: registryApi.requestUser,
});

const closeRefusedSession = () => transport.close(CloseCode.UNAUTHORIZED, "Unauthorized fanout response");

transport.addErrorHandlers(
  ResponseError.handleStatus.UNAUTHORIZED(closeRefusedSession),
  CommitStatusError.handleStatus.PUSH_UNAUTHORIZED(closeRefusedSession),
);
