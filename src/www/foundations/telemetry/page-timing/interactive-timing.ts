/*
 * Estimates when the page became able to respond, from the long tasks that the browser reports. An
 * observer keeps the latest tasks from construction on, and sendTTI polls them until there has
 * been enough quiet or the wait is too long. The result goes to the PageCounter as a time mark.
 */
import { observeEntries } from "./observe-entries.ts";
import type { PageCounter } from "./page-counter.ts";
import { normalize } from "./timing-fields.ts";

const quietTime = 3000;
const maxWait = 20000;
const checkInterval = 1000;
const maxTasks = 300;
const earlyTask = 50;

/** "u-120-190": the initials of the task's kind, its start and its end. */
export const describeLongTasks = (tasks: readonly PerformanceEntry[], start: number): string =>
  tasks
    .filter(({ startTime }) => startTime >= start - earlyTask)
    .map(({ name, startTime, duration }) => {
      // "same-origin-ancestor" becomes "soa"; an entry without a name becomes "u".
      const initials = name
        ? name
            .split("-")
            .map(word => word.charAt(0))
            .join("")
        : "u";
      return `${initials}-${Math.floor(startTime)}-${Math.floor(startTime + duration)}`;
    })
    .join(".");

/** The page answers when nothing has held it up for three seconds. */
export class InteractiveTiming {
  readonly #counter: PageCounter;
  readonly #hasLongTasks: boolean;
  #tasks: PerformanceEntry[] = [];

  constructor(counter: PageCounter) {
    this.#counter = counter;
    const observer = observeEntries("longtask", entries => {
      this.#tasks = [...this.#tasks, ...entries].slice(-maxTasks);
    });
    this.#hasLongTasks = observer !== undefined;
  }

  sendTTI(name = "2795", start?: number, params?: Readonly<Record<string, unknown>>): void {
    // Without long task entries the page would always look quiet, so nothing is sent.
    if (!this.#hasLongTasks) return;
    const callTime = this.#counter.getTime();
    const from = start ?? callTime;
    const send = (time: number) =>
      this.#counter.sendTimeMark(name, time, true, {
        "2796.2797": describeLongTasks(this.#tasks, start ?? 0),
        "689.2322": normalize(callTime),
        ...params,
      });
    const check = () => {
      const last = this.#tasks.at(-1);
      const lastEnd = last ? Math.floor(last.startTime + last.duration) : 0;
      // The moment reported is the end of the last task, not the time of the check: from 1000,
      // with a task ending at 2500, the first check at or after 5500 sends 2500.
      const candidate = Math.max(from, lastEnd);
      const now = this.#counter.getTime();
      if (now - candidate >= quietTime) send(candidate);
      else if (now - from >= maxWait) send(from + maxWait);
      else setTimeout(check, checkInterval);
    };
    check();
  }
}
