export type LogLevel = "info" | "warn" | "error" | "critical";

export interface LogOptions {
  level?: LogLevel | undefined;
  /** The area that failed: "backend", "client", "calls", "media", "message", "worker" and so on. */
  source?: string | undefined;
  sourceMethod?: string | undefined;
  method?: string | undefined;
  /** Put in front of the error's own message. */
  message?: string | undefined;
  additional?: Record<string, unknown> | undefined;
  type?: string | undefined;
}
