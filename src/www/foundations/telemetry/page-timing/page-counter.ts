/*
 * Collects time marks, durations and resource timings and turns each into a line for the
 * MonitoringSender. Marks, ended measures and resource look-ups requested before setReady are held
 * as callbacks and run in order once it is called; sendCounter and a direct sendDelta do not wait.
 * Times are taken when a method is called, so waiting does not distort them, but settings, vars
 * and cancellation are read when the line is built. init should therefore come before setReady, as
 * the sender drops lines while it has no address.
 */
import type { MonitoringSender, SenderSettings } from "#www/foundations/telemetry/monitoring-sender.ts";
import type { RumCounter } from "#www/foundations/telemetry/rum-counter.ts";
import { encodeVariable } from "#www/foundations/telemetry/variables-text.ts";
import { isVisibilityChanged } from "./page-visibility.ts";
import { getTimingFields, normalize } from "./timing-fields.ts";

type Params = Readonly<Record<string, unknown>> & { isCanceled?: () => boolean };

export interface TimingSettings extends SenderSettings {
  sendClientUa?: boolean;
  sendFirstRaf?: boolean;
  sendUrlInResTiming?: boolean;
  sendAutoResTiming?: boolean;
  sendAutoElementTiming?: boolean;
  /** Also where the page was not seen all the time. */
  forcePaintTimeSending?: boolean;
  disableOnLoadTasks?: boolean;
  /** Null is never. */
  periodicStatsIntervalMs?: number | null;
  maxTrafficCounters?: number;
}

/**
 * The delay doubles after each miss, from 100 ms to 51200 ms, so ten waits follow the first look
 * and the search ends after about 102 seconds.
 */
const maxResourceTries = 11;
const firstResourceDelay = 100;

/**
 * The field must contain "="; the first one ends the key, so the value may hold more of them.
 */
const keyOf = (field: string) => field.slice(0, field.indexOf("="));

/** Nothing when the params say that the measure was given up. */
function mergeParams(fields: readonly string[], params: Params = {}): string[] | undefined {
  // Asked at sending time, so cancelling also stops marks that are still waiting.
  if (params.isCanceled?.()) return undefined;
  // Keyed by id so that a param replaces a common field of the same id instead of adding a second
  // one.
  const merged = new Map(fields.map(field => [keyOf(field), field]));
  for (const [key, value] of Object.entries(params)) {
    // Leaves out isCanceled and cancel, which travel among the params.
    if (typeof value !== "function") merged.set(key, `${key}=${value}`);
  }
  return [...merged.values()];
}

/** Times of the page and its operations, as lines for the operator. Until the page is ready, marks wait. */
export class PageCounter implements RumCounter {
  settings: TimingSettings = {};
  vars: Readonly<Record<string, unknown>> = {};
  readonly #sender: MonitoringSender;
  /**
   * Measures by name: time() sets the start, timeEnd() the end, and sending removes the entry.
   */
  readonly #deltas = new Map<string, { start: number; end?: number; params?: Params | undefined }>();
  readonly #listeners = new Map<string, ((time: number) => void)[]>();
  readonly #sentMarks = new Map<string, number[]>();
  readonly #subpageIndexes = new Map<string, number>();
  /**
   * Undefined means that the page is ready; an empty list means that nothing has been held back
   * yet.
   */
  #waiting: (() => void)[] | undefined = [];

  constructor(sender: MonitoringSender) {
    this.#sender = sender;
  }

  init(settings: TimingSettings, vars: Readonly<Record<string, unknown>>): void {
    this.settings = settings;
    // The sender shares this object and takes its address, request id and slots from it.
    this.#sender.settings = settings;
    this.vars = vars;
  }

  setVars(vars: Readonly<Record<string, unknown>>): void {
    this.vars = { ...this.vars, ...vars };
  }

  getTime(): number {
    return performance.now();
  }

  getVarsList(): string[] {
    return Object.entries(this.vars).map(([name, value]) => `${name}=${encodeVariable(value)}`);
  }

  getCommonVars(): string[] {
    const agent = this.settings.sendClientUa ? [`1042=${encodeVariable(navigator.userAgent)}`] : [];
    return [...this.getVarsList(), ...agent];
  }

  canMeasurePaint(): boolean {
    return Boolean(this.settings.forcePaintTimeSending) || !isVisibilityChanged();
  }

  /** From here on nothing waits; what has waited goes out. */
  setReady(): void {
    const waiting = this.#waiting ?? [];
    // Cleared before the loop, so that a mark made by a listener during it is sent at once and not
    // added to a list that nobody will run again.
    this.#waiting = undefined;
    for (const send of waiting) send();
  }

  sendCounter(path: string, fields: readonly string[]): void {
    this.#sender.send({ path, vars: [...fields, "-cdn=unknown"].filter(Boolean).join(",") });
  }

  time(name: string): void {
    // Calling it again with the same name restarts the measure.
    this.#deltas.set(name, { start: this.getTime() });
  }

  timeEnd(name: string, params?: Params): void {
    const delta = this.#deltas.get(name);
    if (!delta) return;
    this.#deltas.set(name, { ...delta, end: this.getTime(), params });
    this.#whenReady(() => this.sendDelta(name));
  }

  sendTimeMark(name: string, time = this.getTime(), addPerformanceMark = true, params?: Params): void {
    // The browser's own mark is set right away, even if the line has to wait or is later
    // cancelled.
    if (addPerformanceMark) performance.mark(name);
    this.#whenReady(() => {
      const fields = mergeParams([...this.#getCounterFields(name), `207=${normalize(time)}`], params);
      // A cancelled mark is neither recorded nor told to the listeners.
      if (!fields) return;
      this.sendCounter("690.2096.207", fields);
      this.#sentMarks.set(name, [...(this.#sentMarks.get(name) ?? []), time]);
      for (const listener of this.#listeners.get(name) ?? []) listener(time);
    });
  }

  /**
   * Without a duration it needs a finished time() and timeEnd() pair. With one, the span ends now:
   * a duration of 50 at time 500 gives a start of about 450.
   */
  sendDelta(name: string, duration?: number, params?: Params): void {
    const known = this.#deltas.get(name);
    const end = duration === undefined ? known?.end : this.getTime();
    const start = duration === undefined ? known?.start : this.getTime() - duration;
    // An unknown or unfinished measure is left as it is, so it can still be ended and sent.
    if (start === undefined || end === undefined) return;
    const times = [`207.2154=${normalize(start)}`, `207.1428=${normalize(end)}`, `2877=${normalize(end - start)}`];
    // Params given to timeEnd win over those given here.
    const fields = mergeParams([...this.#getCounterFields(name), ...times], { ...params, ...known?.params });
    if (fields) this.sendCounter("690.2096.2877", fields);
    this.#deltas.delete(name);
  }

  /** The engine lists a resource some time after it has come. */
  sendResTiming(name: string, url: string): void {
    // Resource entries are listed under their absolute address, so a relative one would not be
    // found.
    const address = new URL(url, document.baseURI).href;
    const look = (tries: number, delay: number) => {
      const entry = performance.getEntriesByName(address, "resource")[0];
      if (entry) this.#sendResource(name, address, entry);
      else if (tries > 1) setTimeout(() => look(tries - 1, delay * 2), delay);
    };
    this.#whenReady(() => look(maxResourceTries, firstResourceDelay));
  }

  sendRaf(name: string): void {
    const onNextFrame = (callback: () => void) =>
      requestAnimationFrame(() => {
        // Checked again in each frame, because the page may have been hidden since the call.
        if (this.canMeasurePaint()) callback();
      });
    if (!this.canMeasurePaint()) return;
    onNextFrame(() => {
      if (this.settings.sendFirstRaf) this.sendTimeMark(`2616.${name}.205`);
      // A callback runs before its frame is painted, so the second one shows that the first frame
      // is over.
      onNextFrame(() => this.sendTimeMark(`2616.${name}.1928`));
    });
  }

  /**
   * Listeners hear marks sent from now on; earlier ones can be read from getTimeMarks.
   */
  on(name: string, listener: (time: number) => void): void {
    this.#listeners.set(name, [...(this.#listeners.get(name) ?? []), listener]);
  }

  getTimeMarks(): Readonly<Record<string, readonly number[]>> {
    return Object.fromEntries(this.#sentMarks);
  }

  /** Params for the marks of a page within the page. */
  makeSubPage(name: string, start = this.getTime()): Params & { cancel: () => void } {
    // Pages of the same name are numbered from 0, so repeated visits can be told apart.
    const index = (this.#subpageIndexes.get(name) ?? -1) + 1;
    this.#subpageIndexes.set(name, index);
    let isCanceled = false;
    return {
      "689.2322": normalize(start),
      "2924": name,
      "2925": index,
      isCanceled: () => isCanceled,
      cancel: () => {
        isCanceled = true;
      },
    };
  }

  #whenReady(send: () => void): void {
    if (this.#waiting) this.#waiting.push(send);
    else send();
  }

  #getCounterFields(name: string): string[] {
    return [...this.getCommonVars(), `143.2129=${normalize(performance.timeOrigin)}`, `1701=${name}`];
  }

  #sendResource(name: string, address: string, entry: PerformanceEntry): void {
    const url = this.settings.sendUrlInResTiming ? [`13=${encodeVariable(address)}`] : [];
    this.sendCounter("690.2096.2044", [...this.#getCounterFields(name), ...url, ...getTimingFields(entry)]);
  }
}
