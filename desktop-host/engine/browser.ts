import { type ChildProcess, spawn } from "node:child_process";
import { randomBytes } from "node:crypto";
import { EventEmitter } from "node:events";
import { mkdirSync } from "node:fs";
import { createConnection } from "node:net";
import { join } from "node:path";
import type { Readable, Writable } from "node:stream";
import { type DevtoolsEvent, DevtoolsPipe } from "./devtools-pipe.ts";
import type { PausedRequest } from "./paused-request.ts";

const quiet = [
  "--disable-background-networking",
  "--disable-component-update",
  "--disable-sync",
  "--disable-quic",
  "--no-first-run",
  "--no-default-browser-check",
  "--disable-auto-reload",
  // Else each window begins with a warning about the switches.
  "--test-type",
  "--disable-features=LocalNetworkAccessChecks,Translate",
  "--password-store=basic",
  // Showing and hiding go through the X display, which other desktops offer too.
  "--ozone-platform=x11",
  // Driven from outside, the engine notes for each request where in the code it began. Unless it keeps the places
  // when it first reads a script, it has to read all of it again, and the first picture waits for that.
  "--js-flags=--no-enable-lazy-source-positions",
];
const endingPatience = 10_000;
/** On the session bus each engine would put an icon of its own into the tray. What pages need of it the host does. */
const withoutBus = { DBUS_SESSION_BUS_ADDRESS: "disabled:" };

/** What a window shows until it is given an address. The engine names the window's class after it. */
export const blankPage = "https://files/.host/window-";

/** A page and the browser that shows it. */
export interface OpenPage {
  browser: Browser;
  sessionId: string;
  targetId: string;
  windowName: string;
}

type Target = Pick<OpenPage, "sessionId" | "targetId">;
interface AttachedTarget {
  sessionId: string;
  targetInfo: { type: string; targetId: string; openerId?: string };
}

/** One running Chromium with one profile folder. Windows of one session share it. */
export class Browser extends EventEmitter<{ exit: []; request: [paused: PausedRequest] }> {
  readonly pipe: DevtoolsPipe;
  readonly #process: ChildProcess;
  readonly #profile: string;
  readonly #switches: string[];
  readonly #ended: Promise<never>;
  #isEnding = false;
  #opening: Promise<unknown> = Promise.resolve();
  #expected: ((target: Target) => void) | undefined;
  readonly #first: { windowName: string; target: Promise<Target> };
  #isFirstTaken = false;
  readonly #refusedPages = new Set<string>();

  constructor(profile: string, switches: string[]) {
    super();
    mkdirSync(profile, { recursive: true });
    this.#profile = profile;
    // Without this switch Chromium does not start for root, and users are not root.
    this.#switches = [...quiet, ...(process.getuid?.() === 0 ? ["--no-sandbox"] : []), ...switches];
    this.#first = { windowName: randomBytes(8).toString("hex"), target: this.#nextTarget() };
    this.#process = spawn(
      "chromium",
      ["--remote-debugging-pipe", "--keep-alive-for-test", ...this.#arguments(this.#first.windowName)],
      {
        stdio: ["ignore", "ignore", process.env.HOST_DEBUG ? "inherit" : "ignore", "pipe", "pipe"],
        env: { ...process.env, ...withoutBus },
      },
    );
    const guard = this.#guard();
    this.#ended = new Promise((_resolve, reject) => {
      const end = () => {
        guard.kill();
        guard.stdin?.destroy();
        reject(new Error("The browser has ended"));
        this.emit("exit");
      };
      this.#process.once("exit", end).once("error", end);
    });
    this.#ended.catch(() => {});
    this.pipe = new DevtoolsPipe(this.#process.stdio[3] as Writable, this.#process.stdio[4] as Readable);
    this.pipe.events.on("", (method: string, params: DevtoolsEvent) => this.#onEvent(method, params));
    // Asked of the browser and not of a page, this covers what frames and workers request, too.
    const patterns = [{ urlPattern: "*" }, { urlPattern: "*", resourceType: "Document", requestStage: "Response" }];
    this.pipe.send("Fetch.enable", { patterns }).catch(() => {});
    this.pipe
      .send("Target.setAutoAttach", { autoAttach: true, waitForDebuggerOnStart: true, flatten: true })
      .catch(() => {});
  }

  /** True when the browser went away without being asked to. */
  get hasCrashed(): boolean {
    return !this.#isEnding;
  }

  /** The first window comes with the browser itself. Windows open one after another, so that none is mistaken. */
  openPage(): Promise<OpenPage> {
    const open = async (): Promise<OpenPage> => {
      const { windowName, target } = this.#isFirstTaken ? this.#requestWindow() : this.#first;
      this.#isFirstTaken = true;
      return { browser: this, windowName, ...(await Promise.race([target, this.#ended])) };
    };
    const opened = this.#opening.then(open, open);
    this.#opening = opened;
    return opened;
  }

  /** Lets the browser write what it holds, but not for ever. */
  async end(): Promise<void> {
    this.#isEnding = true;
    if (this.#process.exitCode !== null || this.#process.signalCode !== null) return;
    const ended = new Promise<void>(resolve => this.once("exit", resolve));
    const patience = setTimeout(() => this.kill(), endingPatience);
    this.pipe.send("Browser.close").catch(() => {});
    await ended;
    clearTimeout(patience);
  }

  kill(): void {
    this.#isEnding = true;
    this.#process.kill("SIGKILL");
  }

  /** When the host dies, a page that asks before it closes would keep the browser for ever. */
  #guard(): ChildProcess {
    const script = 'trap "" INT HUP; cat > /dev/null; sleep 1; kill -9 "$0"';
    const guard = spawn("sh", ["-c", script, String(this.#process.pid)], { stdio: ["pipe", "ignore", "ignore"] });
    guard.on("error", () => {}).unref();
    return guard;
  }

  #arguments(windowName: string): string[] {
    // The engine keeps the cache of some profiles elsewhere, where clearing the profile does not reach it.
    const folders = [`--user-data-dir=${this.#profile}`, `--disk-cache-dir=${this.#profile}`];
    return [...folders, ...this.#switches, `--app=${blankPage}${windowName}`];
  }

  #nextTarget(): Promise<Target> {
    return new Promise(resolve => {
      this.#expected = resolve;
    });
  }

  /** Says what a second start with the same profile would say, without the time that such a start takes. */
  #requestWindow(): { windowName: string; target: Promise<Target> } {
    const windowName = randomBytes(8).toString("hex");
    const target = this.#nextTarget();
    const args = this.#arguments(windowName);
    const socket = createConnection(join(this.#profile, "SingletonSocket"));
    socket.once("connect", () => socket.write(["START", process.cwd(), "chromium", ...args].join("\0")));
    socket.once("data", () => socket.end());
    socket.once("error", () => spawn("chromium", args, { stdio: "ignore" }).on("error", () => {}));
    return { windowName, target };
  }

  /** A window asks for its page while it is being closed. */
  #onRequest(paused: PausedRequest): void {
    if (!this.#refusedPages.delete(paused.frameId)) this.emit("request", paused);
    else {
      const { requestId } = paused;
      this.pipe.send("Fetch.failRequest", { requestId, errorReason: "Aborted" }).catch(() => {});
    }
  }

  #onEvent(method: string, params: DevtoolsEvent): void {
    if (method === "Fetch.requestPaused") this.#onRequest(params as unknown as PausedRequest);
    if (method !== "Target.attachedToTarget") return;
    const { sessionId, targetInfo } = params as unknown as AttachedTarget;
    const { type, targetId, openerId } = targetInfo;
    if (type !== "page") {
      this.pipe.send("Runtime.runIfWaitingForDebugger", {}, sessionId).catch(() => {});
    } else if (this.#expected && !openerId) {
      this.#expected({ sessionId, targetId });
      this.#expected = undefined;
    } else {
      // A child window, which its opener has heard of already.
      this.#refusedPages.add(targetId);
      this.pipe.send("Target.closeTarget", { targetId }).catch(() => {});
    }
  }
}
