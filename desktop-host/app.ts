import { spawn } from "node:child_process";
import { EventEmitter } from "node:events";
import { readFileSync } from "node:fs";
import { homedir, release } from "node:os";
import { dirname, join } from "node:path";
import { pathToFileURL } from "node:url";
import type { Browser } from "./engine/browser.ts";
import { InstanceLock } from "./single-instance.ts";
import type { BrowserWindow } from "./windows/browser-window.ts";

const ownSwitches = /^--(remote-debugging-pipe|user-data-dir|app)\b/;
const name = "messenger-desktop";

interface AppEvents {
  activate: [];
  "before-quit": [event: { preventDefault(): void }];
  "browser-window-created": [event: object, window: BrowserWindow];
  "child-process-gone": [event: object, details: { type: string; reason: string; exitCode: number }];
  "open-url": [event: { preventDefault(): void }, url: string];
  ready: [];
  "second-instance": [event: object, argv: string[], workingDirectory: string];
  "window-all-closed": [];
}

/** The version lies in the package that holds the entry, some folders up. */
function readVersion(folder: string): string {
  for (let current = folder; ; current = dirname(current)) {
    try {
      const { version } = JSON.parse(readFileSync(join(current, "package.json"), "utf8")) as { version?: string };
      if (version) return version;
    } catch {}
    if (current === dirname(current)) return "0.0.0";
  }
}

class App extends EventEmitter<AppEvents> {
  readonly browsers = new Set<Browser>();
  /** Switches of the command line go on to the engine, as the real shell does it. */
  readonly browserSwitches = process.argv.slice(2).filter(value => value.startsWith("--") && !ownSwitches.test(value));
  readonly name = name;
  readonly userAgentFallback = `MessengerDesktop/${process.platform}`;
  /** What must be there before the application is ready. */
  prepare: () => Promise<void> = async () => {};
  readonly #paths = new Map<string, string>();
  #ready: Promise<void> | undefined;
  #lock: InstanceLock | undefined;
  #isEnding = false;
  #isReady = false;
  #nextLaunch: string[] | undefined;

  constructor() {
    super();
    const home = homedir();
    this.#paths.set("home", home);
    this.#paths.set("userData", join(process.env.XDG_CONFIG_HOME ?? join(home, ".config"), name));
    this.#paths.set("downloads", process.env.XDG_DOWNLOAD_DIR ?? join(home, "Downloads"));
    this.#paths.set("app", dirname(process.argv[1] ?? ""));
    for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"] as const) process.on(signal, () => this.quit());
    process.once("exit", () => {
      for (const browser of this.browsers) browser.kill();
    });
  }

  getVersion(): string {
    return readVersion(this.getAppPath());
  }

  getLocale(): string {
    return Intl.DateTimeFormat().resolvedOptions().locale;
  }

  isReady(): boolean {
    return this.#isReady;
  }

  /** The desktop learns of our scheme and of starting at login from the installed package, not from a running client. */
  isDefaultProtocolClient(_protocol: string): boolean {
    return true;
  }
  setAsDefaultProtocolClient(_protocol: string): boolean {
    return true;
  }
  setLoginItemSettings(_settings: { openAtLogin?: boolean; args?: string[] }): void {}
  setAppUserModelId(_id: string): void {}
  getBadgeCount(): number {
    return 0;
  }

  /** Ready comes when the entry module has run to its end, as in the real shell. */
  whenReady(): Promise<void> {
    this.#ready ??= Promise.all([import(pathToFileURL(process.argv[1] ?? "").href), this.prepare()]).then(() => {
      this.#isReady = true;
      this.emit("ready");
    });
    return this.#ready;
  }

  requestSingleInstanceLock(): boolean {
    this.#lock ??= new InstanceLock(this.getPath("userData"), (argv, workingDirectory) =>
      this.emit("second-instance", {}, argv, workingDirectory),
    );
    return this.#lock.isHeld;
  }

  getPath(name: string): string {
    const path = this.#paths.get(name);
    if (path === undefined) throw new Error(`Failed to get '${name}' path`);
    return path;
  }

  setPath(name: string, path: string): void {
    this.#paths.set(name, path);
  }

  getAppPath(): string {
    return this.getPath("app");
  }

  quit(): void {
    if (this.#isEnding) return;
    let isPrevented = false;
    this.emit("before-quit", {
      preventDefault: () => {
        isPrevented = true;
      },
    });
    if (!isPrevented) this.exit();
  }

  /** Pages may still write what they hold. */
  exit(code = 0): void {
    if (this.#isEnding) return;
    this.#isEnding = true;
    Promise.all([...this.browsers].map(browser => browser.end())).then(() => this.#end(code));
  }

  relaunch({ args = process.argv.slice(1) }: { args?: string[] } = {}): void {
    this.#nextLaunch = args;
  }

  onLastWindowClosed(): void {
    if (this.#isEnding) return;
    if (this.listenerCount("window-all-closed") > 0) this.emit("window-all-closed");
    else this.quit();
  }

  /** Without the engine there is no client, as in the real shell, where both are one process. */
  onEngineCrashed(): void {
    if (this.#isEnding) return;
    console.error("Chromium has ended unexpectedly. Start the client again.");
    this.exit(1);
  }

  /** Whoever started this process still waits for it, so it stays until the next one ends. */
  #end(code: number): void {
    if (!this.#nextLaunch) process.exit(code);
    this.#lock?.release();
    const next = spawn(process.execPath, this.#nextLaunch, { stdio: "inherit" });
    for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"] as const) process.on(signal, () => next.kill(signal));
    next.once("exit", nextCode => process.exit(nextCode ?? 1));
  }
}

export const app = new App();

declare global {
  namespace NodeJS {
    interface Process {
      getSystemVersion(): string;
    }
  }
}
process.getSystemVersion ??= release;
