import { logAppError } from "#www/foundations/logging/log-app-error.ts";

export interface LoggedNavigation {
  sourceMethod: string;
  additional?: Record<string, unknown>;
  navigate: () => void;
}

// The report needs a moment to leave the page before the page goes.
const reportDelay = 100;

/** Every reload and every change of the page goes this way, so that none happens unseen. */
export function logAndNavigate({ sourceMethod, additional, navigate }: LoggedNavigation): void {
  const error = new Error("Navigation or reload has been triggered");
  logAppError(error, { source: "other", level: "info", sourceMethod, additional });
  setTimeout(navigate, reportDelay);
}
