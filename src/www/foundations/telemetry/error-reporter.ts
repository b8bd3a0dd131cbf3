/*
 * Errors come in through logError, or through logUncaught once initErrors has begun to listen;
 * both build a record and pass it to one private step that decides whether it goes out. That step
 * checks the page's age, then the limit for the kind of error, then throttling, and hands the
 * finished line to the MonitoringSender. Events skip all these checks. Settings are one mutable
 * object read at each report, so a change affects the next report.
 */
import type { LogOptions } from "#shared/logging/log-options.ts";
import type { ErrorCounter, EventOptions } from "./error-counter.ts";
import { type ErrorKind, type ErrorRecord, type ErrorSettings, makeErrorSettings } from "./error-settings.ts";
import { type EventValueType, getErrorVariables, getEventVariables } from "./error-variables.ts";
import { findExternalMarks } from "./external-errors.ts";
import type { MonitoringSender } from "./monitoring-sender.ts";
import { normalizeError } from "./normalize-error.ts";
import { listenToUncaughtErrors } from "./uncaught-errors.ts";
import { toVariablesText } from "./variables-text.ts";

interface KindRules {
  path: string;
  limit: number;
  silentLimit: number;
}

/**
 * With these defaults the first 100 client errors are sent as loud, the next 900 as silent, and
 * the rest are dropped.
 */
const kinds: Readonly<Record<ErrorKind, KindRules>> = {
  client: { path: "690.2354", limit: 1000, silentLimit: 100 },
  uncaught: { path: "690.2361", limit: 100, silentLimit: 10 },
  external: { path: "690.2854", limit: 100, silentLimit: 10 },
  script: { path: "690.2609", limit: 100, silentLimit: 10 },
};
const eventPath = "690.32";

/**
 * A limit of 0 lets nothing through. As a silent limit, -1 means that reports never turn silent.
 */
const isBelow = (count: number, limit: number) => limit === -1 || count < limit;

export interface ReportFields extends LogOptions {
  ignoreErrorMessage?: boolean;
  service?: string;
  block?: string;
  page?: string;
  coordinates_gp?: string;
}

const reportedFields = [
  "service",
  "source",
  "type",
  "block",
  "additional",
  "level",
  "page",
  "method",
  "sourceMethod",
  "coordinates_gp",
] as const;

/** Turns errors and events of a page into lines for the operator. It never fails its caller. */
export class ErrorReporter implements ErrorCounter {
  readonly settings: ErrorSettings = makeErrorSettings();
  readonly #sender: MonitoringSender;
  readonly #counts: Record<ErrorKind, number> = { client: 0, uncaught: 0, external: 0, script: 0 };
  /**
   * Messages whose delayed report has not gone out yet; used only when throttleSend is set.
   */
  readonly #waitingMessages = new Set<string | undefined>();
  #isListening = false;

  constructor(sender: MonitoringSender) {
    this.#sender = sender;
  }

  /** The first call begins to listen to uncaught errors; later ones only change settings. */
  initErrors(settings: Partial<ErrorSettings>): void {
    this.updateErrors(settings);
    if (this.#isListening) return;
    this.#isListening = true;
    listenToUncaughtErrors(this);
  }

  updateErrors(settings: Partial<ErrorSettings>): void {
    // The merge is shallow: a new limits, silent or filters object replaces the old one whole.
    Object.assign(this.settings, settings);
  }

  updateAdditional(fields: Readonly<Record<string, unknown>>): void {
    // Merges key by key, so fields set earlier stay unless they are named again.
    this.settings.additional = { ...this.settings.additional, ...fields };
  }

  /** Both messages count: what was being done, and what went wrong. */
  logError(error: unknown, fields: ReportFields = {}, overrides?: Partial<ErrorSettings>): void {
    // Anything that is not an Error is reduced to its text, and falsy values such as null or 0 to
    // an empty message, which ends up as "Empty error" if the fields bring no message either.
    const source = (error instanceof Error ? error : { message: error ? String(error) : "" }) as ErrorRecord;
    const own = fields.ignoreErrorMessage ? "" : source.message;
    const record: ErrorRecord = normalizeError(source);
    record.message = [fields.message, own].filter(Boolean).join("; ") || "Empty error";
    // The caller's field wins over the error's own. For additional this replaces the object and
    // does not merge the two.
    for (const name of reportedFields) Object.assign(record, { [name]: fields[name] ?? source[name] });
    this.#report("client", record, overrides);
  }

  logUncaught(event: unknown): void {
    const record = normalizeError(event);
    const { file, message, stack } = record;
    const { common, custom, hasExternal } = findExternalMarks(file, message, stack, this.settings.filters);
    // Used only if no external mark was found: an external error counts as external whatever its
    // message says.
    const kind = /^Script error\.?$/.test(message ?? "") ? "script" : "uncaught";
    Object.assign(record, hasExternal && { external: common, externalCustom: custom });
    // The hook sees the record before transform and before any limit, so it also hears of errors
    // that are never sent.
    this.settings.onError?.(record);
    const transformed = this.settings.transform ? this.settings.transform(record) : record;
    // The kind was settled before transform, so a changed message or stack does not move the error
    // to another limit.
    if (transformed) this.#report(hasExternal ? "external" : kind, transformed, transformed.settings);
  }

  logEventString(name: string, value?: string, options?: EventOptions): void {
    this.#logEvent("string", name, value, options);
  }

  logEventFloat(name: string, value: number, options?: EventOptions): void {
    this.#logEvent("float", name, value, options);
  }

  logEventInteger(name: string, value: number, options?: EventOptions): void {
    this.#logEvent("integer", name, value, options);
  }

  #logEvent(type: EventValueType, name: string, value: unknown, options: EventOptions = {}): void {
    const vars = toVariablesText(getEventVariables(type, name, value, options, this.settings));
    this.#sender.send({ path: eventPath, vars, parts: ["table=rum_events"] });
  }

  #report(kind: ErrorKind, record: ErrorRecord, overrides?: Partial<ErrorSettings>): void {
    const settings = { ...this.settings, ...overrides };
    const { pageMaxAge, initTimestamp, throttleSend, debug } = settings;
    if (pageMaxAge !== -1 && initTimestamp + pageMaxAge < Date.now()) return;
    const { path, limit, silentLimit } = kinds[kind];
    const count = this.#counts[kind];
    if (!isBelow(count, settings.limits[kind] ?? limit)) return;
    const isSilent = !isBelow(count, settings.silent[kind] ?? silentLimit);
    // Built now rather than in send, so a delayed report keeps the time and the silent flag of the
    // moment it was made.
    const variables = getErrorVariables(record, settings, isSilent);
    if (debug) console.error(`[error-counter] ${record.message}`, Object.fromEntries(variables), record.stack);
    // The count grows when a line goes out, so a repeat dropped by throttling uses up none of the
    // limit. Deleting the message lets the same error be reported again later.
    const send = () => {
      this.#waitingMessages.delete(record.message);
      this.#counts[kind] += 1;
      this.#sender.send({ path, vars: toVariablesText(variables) });
    };
    // Zero is not the same as undefined here: it still defers the report and drops repeats until
    // the timer runs.
    if (throttleSend === undefined) {
      send();
    } else if (!this.#waitingMessages.has(record.message)) {
      this.#waitingMessages.add(record.message);
      setTimeout(send, throttleSend);
    }
  }
}
