/*
 * Gets the credentials and reports the outcome through callbacks: signed in, or failed with a
 * close code and a reason. updateAuth belongs before start, because it renews a refused session
 * and its false answer means that the sign-in has to wait. Errors from the authenticator and
 * errors while its credentials are stored meet in one method, which logs them and chooses the
 * close code. cancel reaches both steps, whichever is running.
 */
import { isCanceled } from "#shared/async/cancellation.ts";
import type { LogOptions } from "#shared/logging/log-options.ts";
import { isHttpErrorStatus } from "#shared/values/values.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { Authenticator, type AuthenticatorOptions } from "#www/transport/auth/authenticator.ts";
import { clearFakeUserCredentials } from "#www/transport/auth/fake-user-cache.ts";
import { transportPorts } from "#www/transport/ports.ts";
import { BackendErrorCode } from "#www/transport/registry/backend-error-code.ts";
import { RegistryApiError } from "#www/transport/registry/registry-error.ts";
import { CloseCode } from "#www/transport/socket/close-code.ts";
import { getErrorMessage } from "#www/transport/socket/socket-errors.ts";
import type { ChannelConfig, Credentials } from "./channel-service.ts";

export interface SessionSignInOptions {
  requestUser: AuthenticatorOptions["requestUser"];
  /** Renews the session after a refusal, where the page can. */
  updateAuth?: ((signal: AbortSignal) => Promise<unknown> | undefined) | undefined;
  getConfig: () => ChannelConfig;
  onSignedIn: () => void;
  onFailed: (closeCode: number, closeReason: string) => void;
}

/** Everything over HTTP that has to be done before the socket may open. */
export class SessionSignIn {
  /** The last session was refused. */
  shouldUpdateAuth = false;
  readonly #options: SessionSignInOptions;
  readonly #authenticator: Authenticator;
  #updateController: AbortController | undefined;

  constructor(options: SessionSignInOptions) {
    this.#options = options;
    this.#authenticator = new Authenticator({
      requestUser: options.requestUser,
      onAuth: credentials => this.#handleCredentials(credentials),
      onError: error => this.#handleRefusal(error),
    });
  }

  /** False when the connection has to wait for another try. */
  async updateAuth(): Promise<boolean> {
    const controller = new AbortController();
    // Without an earlier refusal, or where the page offers no renewal, there is nothing to wait
    // for and the answer is true.
    const update = this.shouldUpdateAuth && this.#options.updateAuth?.(controller.signal);
    if (!update) return true;
    this.#updateController = controller;
    try {
      await update;
    } catch (error) {
      // A canceled or offline renewal says nothing about the session. shouldUpdateAuth stays true
      // here, so the next try renews again.
      if (isCanceled(error) || controller.signal.aborted || !navigator.onLine) return false;
      // The connection is tried with the old session: it may still be good.
    } finally {
      this.#updateController = undefined;
    }
    // Also reached after a renewal that failed online: one refusal leads to one such attempt, not
    // to a repeat on every try.
    this.shouldUpdateAuth = false;
    return true;
  }

  start(): Promise<void> {
    const { fakeUser: fake, secretSignNeeded } = this.#options.getConfig();
    return this.#authenticator.auth({ fake, secretSignNeeded });
  }

  cancel(reason: string): void {
    this.#authenticator.cancel();
    this.#updateController?.abort(reason);
  }

  #handleCredentials(credentials: Credentials): void {
    try {
      const { user } = credentials;
      if (!user.guid) throw new Error("Credentials without user");
      // The config must hold the credentials before onSignedIn runs, since that callback may go on
      // to use them.
      this.#options.getConfig().setCredentials(credentials);
      transportPorts.setUser({ ...user, version: user.version ?? 0, partial_info: false });
      // Still inside the try: an error thrown by this callback is handled as a failed sign-in too.
      this.#options.onSignedIn();
    } catch (error) {
      this.#fail(error, { sourceMethod: "TransportProxy:authenticator:onAuth" });
    }
  }

  #handleRefusal(error: RegistryApiError): void {
    const { status, code } = error;
    // Only an HTTP error status is a verdict on the credentials. After a failure without a status
    // they are kept for the next try.
    if (status !== undefined && isHttpErrorStatus(status)) {
      const config = this.#options.getConfig();
      config.clearCredentials();
      if (config.fakeUser) clearFakeUserCredentials();
    }
    this.#fail(error, { sourceMethod: "TransportProxy:authenticator:onError", additional: { status, code } });
  }

  #fail(error: unknown, fields: LogOptions): void {
    logAppError(error, { level: "error", source: "backend", ...fields });
    const registryError = RegistryApiError.is(error) ? error : undefined;
    // Only a registry error can count as a network failure, and a missing status is tested as 0. A
    // user without guid throws a plain Error, so it ends as UNAUTHORIZED.
    const isNetworkFailure = registryError && !isHttpErrorStatus(registryError.status ?? 0);
    const cause = registryError?.code ?? getErrorMessage(error);
    // The team refusal is passed on bare because getFinalRefusal compares the reason for equality;
    // with the prefix it would look like an ordinary refusal and be retried.
    this.#options.onFailed(
      isNetworkFailure ? CloseCode.NETWORK_ERROR : CloseCode.UNAUTHORIZED,
      cause === BackendErrorCode.TEAM_AUTH_IS_FORBIDDEN ? cause : `authenticator error ${cause}`,
    );
  }
}
