import { type ChildProcess, spawn } from "node:child_process";
import { EventEmitter } from "node:events";
import { mkdirSync } from "node:fs";
import type { Readable, Writable } from "node:stream";
import { type DevtoolsEvent, DevtoolsPipe } from "./devtools-pipe.ts";

const quiet = [
  "--disable-background-networking",
  "--disable-component-update",
  "--disable-sync",
  "--disable-quic",
  "--no-first-run",
  "--no-default-browser-check",
  // Else each window begins with a warning about the switches.
  "--test-type",
  "--disable-features=LocalNetworkAccessChecks,Translate",
  "--password-store=basic",
];

export interface PageTarget {
  sessionId: string;
  targetId: string;
}

/** A page and the browser that shows it. */
export interface OpenPage {
  browser: Browser;
  page: PageTarget;
}

/** One running Chromium with one profile folder. Windows of one session share it. */
export class Browser extends EventEmitter<{ exit: [] }> {
  readonly pipe: DevtoolsPipe;
  readonly #process: ChildProcess;
  readonly #profile: string;
  readonly #switches: string[];
  #waiting: ((page: PageTarget) => void)[] = [];
  #arrived: PageTarget[] = [];

  constructor(profile: string, switches: string[], address: string) {
    super();
    mkdirSync(profile, { recursive: true });
    this.#profile = profile;
    // Without this switch Chromium does not start for root, and users are not root.
    this.#switches = [...quiet, ...(process.getuid?.() === 0 ? ["--no-sandbox"] : []), ...switches];
    this.#process = spawn(
      "chromium",
      ["--remote-debugging-pipe", "--keep-alive-for-test", ...this.#arguments(address)],
      {
        stdio: ["ignore", "ignore", process.env.HOST_DEBUG ? "inherit" : "ignore", "pipe", "pipe"],
      },
    );
    this.#process.once("exit", () => this.emit("exit"));
    this.#process.once("error", () => this.emit("exit"));
    this.pipe = new DevtoolsPipe(this.#process.stdio[3] as Writable, this.#process.stdio[4] as Readable);
    this.pipe.events.on("", (method: string, params: DevtoolsEvent) => this.#onEvent(method, params));
    this.pipe
      .send("Target.setAutoAttach", { autoAttach: true, waitForDebuggerOnStart: true, flatten: true })
      .catch(() => {});
  }

  /** The first window opens with the browser itself, each further one by a second start that hands over and ends. */
  nextPage(): Promise<PageTarget> {
    const arrived = this.#arrived.shift();
    if (arrived) return Promise.resolve(arrived);
    return new Promise(resolve => this.#waiting.push(resolve));
  }

  openWindow(address: string): void {
    spawn("chromium", this.#arguments(address), { stdio: "ignore" }).on("error", () => {});
  }

  /** Lets the browser write what it holds, but not for ever. */
  async end(): Promise<void> {
    if (this.#process.exitCode !== null || this.#process.signalCode !== null) return;
    const ended = new Promise<void>(resolve => this.once("exit", resolve));
    const patience = setTimeout(() => this.#process.kill("SIGKILL"), 3000);
    this.pipe.send("Browser.close").catch(() => {});
    await ended;
    clearTimeout(patience);
  }

  kill(): void {
    this.#process.kill("SIGKILL");
  }

  #arguments(address: string): string[] {
    return [`--user-data-dir=${this.#profile}`, ...this.#switches, `--app=${address}`];
  }

  #onEvent(method: string, params: DevtoolsEvent): void {
    if (method !== "Target.attachedToTarget") return;
    const { sessionId, targetInfo } = params as { sessionId: string; targetInfo: { type: string; targetId: string } };
    if (targetInfo.type !== "page") {
      this.pipe.send("Runtime.runIfWaitingForDebugger", {}, sessionId).catch(() => {});
      return;
    }
    const page = { sessionId, targetId: targetInfo.targetId };
    const waiting = this.#waiting.shift();
    if (waiting) waiting(page);
    else this.#arrived.push(page);
  }
}
