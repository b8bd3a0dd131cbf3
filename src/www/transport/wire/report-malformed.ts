import { logAppError } from "#www/foundations/logging/log-app-error.ts";

const reportedKinds = new Set<string>();

/** A backend that sends one broken record sends many: each kind is reported once, the records are skipped. */
export function reportMalformed(kind: string, error: unknown): void {
  if (reportedKinds.has(kind)) return;
  reportedKinds.add(kind);
  logAppError(error, { source: "backend", level: "error", type: "malformed", message: `Malformed ${kind}` });
}
