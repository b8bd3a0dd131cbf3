import { EventEmitter } from "node:events";
import { homedir } from "node:os";
import { dirname, join } from "node:path";
import { pathToFileURL } from "node:url";
import type { Browser } from "./browser.ts";
import { checkRequirements } from "./requirements.ts";
import { lockFolder } from "./single-instance.ts";

const ownSwitches = /^--(remote-debugging-pipe|user-data-dir|app)\b/;

class App extends EventEmitter {
  readonly browsers = new Set<Browser>();
  /** Switches of the command line go on to the engine, as the real shell does it. */
  readonly browserSwitches = process.argv.slice(2).filter(value => value.startsWith("--") && !ownSwitches.test(value));
  readonly #paths = new Map<string, string>();
  #ready: Promise<void> | undefined;
  #hasLock: boolean | undefined;
  #quitting = false;
  #isReady = false;

  constructor() {
    super();
    const entry = process.argv[1] ?? "";
    this.#paths.set("userData", join(process.env.XDG_CONFIG_HOME ?? join(homedir(), ".config"), "messenger-desktop"));
    this.#paths.set("home", homedir());
    this.#paths.set("app", dirname(entry));
    for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"] as const) process.once(signal, () => this.quit());
    process.once("exit", () => {
      for (const browser of this.browsers) browser.kill();
    });
  }

  readonly name = "messenger-desktop";
  readonly userAgentFallback = `MessengerDesktop/${process.platform}`;
  getVersion = () => process.env.npm_package_version ?? "1.0.0";
  getLocale = () => Intl.DateTimeFormat().resolvedOptions().locale;
  isReady = () => this.#isReady;
  getBadgeCount = () => 0;
  isDefaultProtocolClient = () => true;
  setLoginItemSettings(): void {}
  setAppUserModelId(): void {}

  /** Ready comes when the entry module has run to its end, as in the real shell. */
  whenReady(): Promise<void> {
    this.#ready ??= Promise.all([import(pathToFileURL(process.argv[1] ?? "").href), checkRequirements()]).then(() => {
      this.#isReady = true;
      this.emit("ready");
    });
    return this.#ready;
  }

  requestSingleInstanceLock(): boolean {
    this.#hasLock ??= lockFolder(this.getPath("userData"), (argv, workingDirectory) =>
      this.emit("second-instance", {}, argv, workingDirectory),
    );
    return this.#hasLock;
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
    if (this.#quitting) return;
    this.#quitting = true;
    this.emit("before-quit", { preventDefault() {} });
    Promise.all([...this.browsers].map(browser => browser.end())).then(() => process.exit(0));
  }

  exit(code: number): void {
    process.exit(code);
  }
}

export const app = new App();
