import type { LogOptions } from "#shared/logging/log-options.ts";
import type { ErrorFilters } from "./external-errors.ts";

export type ErrorKind = "client" | "uncaught" | "external" | "script";

/** One error as it will be reported. */
export interface ErrorRecord extends LogOptions {
  file?: string | undefined;
  line?: number | undefined;
  col?: number | undefined;
  stack?: string | undefined;
  service?: string | undefined;
  block?: string | undefined;
  page?: string | undefined;
  coordinates_gp?: string | undefined;
  external?: string | undefined;
  externalCustom?: string | undefined;
  /** Overrides for this report. */
  settings?: Partial<ErrorSettings> | undefined;
}

export interface ErrorSettings {
  project: string;
  page: string;
  env: string;
  experiments: readonly string[];
  additional: Readonly<Record<string, unknown>>;
  platform: string;
  region: string | number;
  dc: string;
  host: string;
  service: string;
  version: string;
  tamrixuid: string;
  loggedin: boolean;
  coordinates_gp: string;
  referrer: boolean | string | (() => string);
  preventError: boolean;
  unhandledRejection: boolean;
  uncaughtException: boolean;
  resourceFails: boolean;
  debug: boolean;
  /** -1 is no limit. */
  limits: Partial<Record<ErrorKind, number>>;
  silent: Partial<Record<ErrorKind, number>>;
  filters: ErrorFilters;
  /** Milliseconds after which a page reports no more errors; -1 is never. */
  pageMaxAge: number;
  initTimestamp: number;
  /** Delays reports and drops those whose message is already waiting. */
  throttleSend: number | undefined;
  onError: ((error: ErrorRecord) => void) | undefined;
  /** May replace an uncaught error, or drop it by returning nothing. */
  transform: ((error: ErrorRecord) => ErrorRecord | undefined) | undefined;
}

export const makeErrorSettings = (): ErrorSettings => ({
  project: "unknown",
  page: "",
  env: "",
  experiments: [],
  additional: {},
  platform: "",
  region: "",
  dc: "",
  host: "",
  service: "",
  version: "",
  tamrixuid: "",
  loggedin: false,
  coordinates_gp: "",
  referrer: true,
  preventError: false,
  unhandledRejection: false,
  uncaughtException: true,
  resourceFails: false,
  debug: false,
  limits: {},
  silent: {},
  filters: {},
  pageMaxAge: 864000000,
  initTimestamp: Date.now(),
  throttleSend: undefined,
  onError: undefined,
  transform: undefined,
});
