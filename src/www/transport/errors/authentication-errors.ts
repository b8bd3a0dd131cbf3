import type { LogOptions } from "#shared/logging/log-options.ts";
import { BackendError } from "./backend-error.ts";

export class AuthenticationFailedError extends BackendError {
  constructor(
    loggerFields?: LogOptions,
    stack?: string,
    readonly navigateTo?: string,
  ) {
    super("Authentication was failed", loggerFields, stack);
  }

  get isCritical(): boolean | undefined {
    return this.loggerFields && this.loggerFields.level === "critical";
  }
}

/** The confirmed user is older than the one already known. */
export class IncompatibleOrganizationError extends AuthenticationFailedError {}

/** An account of the internal edition used in the public one. */
export class InternalAccountLoginError extends BackendError {
  constructor() {
    super("Сannot login external messenger by an internal account");
  }
}

/** The internal edition asks for single sign-on. */
export class TeamAuthRefusedError extends BackendError {
  constructor() {
    super("Login to internal account is disabled, switch to external using SSO account");
  }
}

/** The push service ended the session: the user has to sign in again. */
export class AuthExpiredError extends BackendError {
  constructor(loggerFields?: LogOptions, stack?: string) {
    super("Authentication was expired", loggerFields, stack);
  }
}
