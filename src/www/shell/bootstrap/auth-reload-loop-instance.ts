/*
 * Creates the shared guard over session storage and logs a detected reload loop as critical, with
 * the name and message of the error that triggered it.
 */
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { AuthReloadLoop } from "./auth-reload-loop.ts";

export const authReloadLoop = new AuthReloadLoop({
  // A function delays the access, which can throw where storage is blocked.
  getStorage: () => window.sessionStorage,
  report: ({ name, message }) =>
    logAppError(new Error("Authentication reload loop detected"), {
      source: "idgate",
      sourceMethod: "AuthReloadLoop:register",
      level: "critical",
      additional: { reloadAttempt: 2, triggerErrorName: name, triggerErrorMessage: message },
    }),
});
