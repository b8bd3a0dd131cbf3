export interface MonitoringLine {
  /** Ids of the monitoring dictionary, joined by dots. */
  path?: string | undefined;
  vars?: string | undefined;
  events?: string | undefined;
  /** Further parts of the line's address. */
  parts?: readonly string[] | undefined;
}

export interface SenderSettings {
  /** Where lines go; without it they are dropped. */
  rokkel?: string | undefined;
  reqid?: string | undefined;
  beacon?: boolean | undefined;
  slots?: readonly string[] | undefined;
  experiments?: readonly string[] | undefined;
}

const maxBatch = 42;
const batchDelay = 15;

const listPart = (name: string, list: readonly string[] = []) => (list.length > 0 ? `/${name}=${list.join(";")}` : "");
const textPart = (name: string, text: string | undefined) => (text ? `/${name}=${text}` : "");

export const formatLine = (
  { path, vars, events, parts = [] }: MonitoringLine,
  { reqid = "", slots, experiments }: SenderSettings,
): string =>
  [
    `/reqid=${reqid}`,
    parts.length > 0 ? `/${parts.join("/")}` : "",
    textPart("path", path),
    textPart("events", events),
    listPart("slots", slots),
    listPart("experiments", experiments),
    textPart("vars", vars),
    `/cts=${Date.now()}`,
    "/*",
  ].join("");

/** Collects lines: a burst of them costs one request. */
export class MonitoringSender {
  settings: SenderSettings = {};
  #lines: string[] = [];
  #timer: ReturnType<typeof setTimeout> | undefined;

  send(line: MonitoringLine): void {
    clearTimeout(this.#timer);
    this.#lines.push(formatLine(line, this.settings));
    if (this.#lines.length >= maxBatch) this.#flush();
    else this.#timer = setTimeout(() => this.#flush(), batchDelay);
  }

  #flush(): void {
    const body = this.#lines.join("\r\n");
    this.#lines = [];
    const { rokkel, beacon = true } = this.settings;
    if (!rokkel || (beacon && navigator.sendBeacon?.(rokkel, body))) return;
    fetch(rokkel, { method: "POST", body, keepalive: true }).catch(() => {
      // Nobody waits for an answer, and a lost line is lost.
    });
  }
}
