import { EventEmitter } from "node:events";
import { rm } from "node:fs/promises";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { app } from "#host/app.ts";
import { giveUp } from "#host/give-up.ts";
import type { WebContents } from "#host/windows/web-contents.ts";
import { Browser, type OpenPage } from "./browser.ts";
import { engineOrigin, fromEngineUrl, setOwnScheme } from "./own-scheme.ts";
import { RequestGate } from "./request-gate.ts";
import { WebRequest } from "./web-request.ts";

type SchemeHandler = (request: Request) => Response | Promise<Response>;
type PermissionCheck = (contents: WebContents | null, permission: string, requestingOrigin: string) => boolean;
type PermissionRequest = (
  contents: WebContents,
  permission: string,
  callback: (isGranted: boolean) => void,
  details: { requestingUrl: string; isMainFrame: boolean },
) => void;

/**
 * The shell's permissions and the engine's names for what they open. Notifications are not among them: the engine
 * would open those to every frame in our pages, and ours go through the main process.
 */
const permissionNames: Record<string, string[]> = {
  media: ["audioCapture", "videoCapture"],
  "clipboard-read": ["clipboardReadWrite"],
  "clipboard-sanitized-write": ["clipboardSanitizedWrite"],
};
const startAttempts = 10;
const startDelay = 300;

export class Session extends EventEmitter {
  /** Pages by the id of their main frame. */
  readonly pages = new Map<string, WebContents>();
  readonly webRequest = new WebRequest();
  readonly #profile: string;
  #handler?: SchemeHandler;
  #permissionCheck: PermissionCheck = () => false;
  #browser: Browser | undefined;
  #userAgent: string | undefined;
  #isSpellChecking = true;

  readonly protocol = {
    handle: (scheme: string, handler: SchemeHandler): void => {
      setOwnScheme(scheme);
      this.#handler = handler;
    },
  };

  constructor(profile: string) {
    super();
    this.#profile = profile;
  }

  /** The engine wants to know before it is asked, so the check below decides for both. */
  setPermissionRequestHandler(_handler: PermissionRequest): void {}

  setPermissionCheckHandler(check: PermissionCheck): void {
    this.#permissionCheck = check;
  }

  getUserAgent(): string {
    return this.#userAgent ?? app.userAgentFallback;
  }

  /** Holds for windows that open after it. */
  setUserAgent(agent: string): void {
    this.#userAgent = agent;
  }

  isSpellCheckerEnabled(): boolean {
    return this.#isSpellChecking;
  }

  setSpellCheckerEnabled(isEnabled: boolean): void {
    this.#isSpellChecking = isEnabled;
    for (const page of this.pages.values()) page.setSpellCheck(isEnabled);
  }

  /** The engine's own dictionary is out of reach. */
  addWordToSpellCheckerDictionary(_word: string): boolean {
    return false;
  }

  async clearStorageData({ storages }: { storages?: string[] } = {}): Promise<void> {
    if (this.#browser && storages?.join() === "cookies") {
      await this.#browser.pipe.send("Storage.clearCookies");
      return;
    }
    await this.clearData();
  }

  async clearData(): Promise<void> {
    await this.#browser?.end();
    await rm(this.#folder, { recursive: true, force: true, maxRetries: 5, retryDelay: 100 });
  }

  async clearCache(): Promise<void> {
    const [page] = this.pages.values();
    if (page) return page.command("Network.clearBrowserCache");
    await this.#browser?.end();
    await rm(join(this.#folder, "Default", "Cache"), { recursive: true, force: true });
  }

  /** Only the main session keeps its engine when no window is left. */
  forget(targetId: string): void {
    this.pages.delete(targetId);
    if (this.pages.size === 0 && this !== session.defaultSession) this.#browser?.end();
  }

  async serveOwnScheme(request: Request): Promise<Response> {
    return this.#handler ? this.#handler(request) : new Response("Not Found", { status: 404 });
  }

  /** The first line is the secret by which the host knows the window; frames in it never learn that. */
  answerQuestion(text: string): string {
    const end = text.indexOf("\n");
    const contents = [...this.pages.values()].find(page => page.secret === text.slice(0, end));
    return contents?.answer(text.slice(end + 1)) ?? "";
  }

  /** A browser of an earlier run may still be ending and take the new one's place for a moment. */
  async openPage(): Promise<OpenPage> {
    for (let attempt = 1; ; attempt++) {
      const browser = this.start();
      try {
        const page = await browser.openPage();
        this.#grantPermissions(browser).catch(() => {});
        return page;
      } catch (error) {
        if (!browser.hasCrashed) throw error;
        if (attempt === startAttempts) giveUp("Chromium does not start: run `chromium` in a terminal to see why.");
        await sleep(startDelay);
      }
    }
  }

  get #folder(): string {
    return join(app.getPath("userData"), this.#profile);
  }

  start(): Browser {
    if (this.#browser) return this.#browser;
    const browser = new Browser(this.#folder, [
      ...app.browserSwitches,
      ...(this.#userAgent ? [`--user-agent=${this.#userAgent}`] : []),
    ]);
    const gate = new RequestGate(this, (method, params) => browser.pipe.send(method, params));
    browser.on("request", paused => {
      gate.pass(paused).catch(() => {});
    });
    browser.once("exit", () => {
      this.#browser = undefined;
      app.browsers.delete(browser);
      const pages = [...this.pages.values()];
      this.pages.clear();
      for (const page of pages) page.emit("destroyed");
      if (browser.hasCrashed && pages.length > 0) app.onEngineCrashed();
    });
    app.browsers.add(browser);
    this.#browser = browser;
    return browser;
  }

  async #grantPermissions(browser: Browser): Promise<void> {
    const permissions = Object.keys(permissionNames)
      .filter(name => this.#permissionCheck(null, name, fromEngineUrl(`${engineOrigin}/`)))
      .flatMap(name => permissionNames[name] ?? []);
    await browser.pipe.send("Browser.grantPermissions", { origin: engineOrigin, permissions });
  }
}

const sessions = new Map<string, Session>();

export const session = {
  fromPartition(partition: string): Session {
    const name = partition.replace(/^persist:/, "");
    const known = sessions.get(name) ?? new Session(name ? join("Partitions", name) : "Browser");
    sessions.set(name, known);
    return known;
  },
  get defaultSession(): Session {
    return session.fromPartition("");
  },
};
