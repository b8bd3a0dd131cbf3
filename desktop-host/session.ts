/*
 * Keeps one Browser and one storage folder for a partition, and holds the hooks that page traffic
 * is passed through. The first openPage starts the Browser on that folder and later calls open
 * windows in it; when it exits the field is cleared, so the next call starts a new one. Hooks are
 * looked up at the moment a request or response comes by, but the permission check is read at the
 * start of the Browser and has to be set before the first page opens. Sessions are shared by name
 * through session.fromPartition.
 */
import { rm } from "node:fs/promises";
import { join } from "node:path";
import { app } from "./app.ts";
import { Browser, type OpenPage } from "./browser.ts";
import { engineOrigin, fromEngineUrl, setOwnScheme, toEngineUrl } from "./own-scheme.ts";

type Headers = Record<string, string>;
interface RequestDetails {
  id: string;
  url: string;
  method: string;
  requestHeaders: Headers;
}
interface ResponseDetails {
  id: string;
  url: string;
  statusCode: number;
  responseHeaders: Record<string, string[]>;
}
interface ResponseChange {
  responseHeaders?: Record<string, string[]>;
}
type Hook<Details, Change> = (details: Details, callback: (change: Change) => void) => void;
type RequestHook = Hook<RequestDetails, { requestHeaders?: Headers }>;
type ResponseHook = Hook<ResponseDetails, ResponseChange>;
type SchemeHandler = (request: Request) => Response | Promise<Response>;
type PermissionCheck = (contents: null, permission: string, origin: string) => boolean;

/** The shell's permissions and the engine's names for what they open. */
const permissionNames: Record<string, string[]> = {
  media: ["audioCapture", "videoCapture"],
  notifications: ["notifications"],
  "clipboard-read": ["clipboardReadWrite"],
  "clipboard-sanitized-write": ["clipboardSanitizedWrite"],
};

/** All our hooks answer at once; a change that comes later than that is not waited for. */
function callHook<Details, Change>(hook: Hook<Details, Change> | undefined, details: Details): Change | undefined {
  let change: Change | undefined;
  // Without a hook, or with one that has not answered by the time it returns, the result stays
  // undefined, which callers take as "change nothing".
  hook?.(details, answer => {
    change = answer;
  });
  return change;
}

export class Session {
  #handler?: SchemeHandler;
  #onRequest: RequestHook | undefined;
  #onResponse: ResponseHook | undefined;
  /**
   * Grants nothing until a check is set.
   */
  #permissionCheck: PermissionCheck = () => false;
  #browser: Browser | undefined;
  readonly #profile: string;

  readonly protocol = {
    handle: (scheme: string, handler: SchemeHandler): void => {
      setOwnScheme(scheme);
      this.#handler = handler;
    },
  };

  readonly webRequest = {
    onBeforeSendHeaders: (hook: RequestHook): void => {
      this.#onRequest = hook;
    },
    onHeadersReceived: (hook: ResponseHook): void => {
      this.#onResponse = hook;
    },
  };

  constructor(profile: string) {
    this.#profile = profile;
  }

  setPermissionRequestHandler(): void {}

  /** The engine wants to know before it is asked, so every permission is checked when it starts. */
  setPermissionCheckHandler(check: PermissionCheck): void {
    // Read in #start, so a check set while the Browser runs takes effect at its next start.
    this.#permissionCheck = check;
  }

  setSpellCheckerEnabled(): void {}
  getUserAgent = (): string => app.userAgentFallback;
  setUserAgent(): void {}

  async clearStorageData({ storages }: { storages?: string[] } = {}): Promise<void> {
    // Taken for exactly ["cookies"] on a running Browser, which then goes on running. Any other
    // call ends the Browser and removes the whole folder.
    if (this.#browser && storages?.join() === "cookies") {
      await this.#browser.pipe.send("Storage.clearCookies");
      return;
    }
    // The Browser has to be gone before its folder is removed, or it could still be writing there.
    await this.#browser?.end();
    await rm(this.#folder, { recursive: true, force: true, maxRetries: 5, retryDelay: 100 });
  }

  async serveOwnScheme(request: Request): Promise<Response> {
    return this.#handler ? this.#handler(request) : new Response("Not Found", { status: 404 });
  }

  hooksResponses(): boolean {
    return this.#onResponse !== undefined;
  }

  changeRequestHeaders(id: string, url: string, method: string, requestHeaders: Headers): Headers | undefined {
    return callHook(this.#onRequest, { id, url, method, requestHeaders })?.requestHeaders;
  }

  changeResponseHeaders(details: ResponseDetails): [string, string][] | undefined {
    const headers = callHook(this.#onResponse, details)?.responseHeaders;
    if (!headers) return undefined;
    // The engine takes one pair per value: { "set-cookie": ["a", "b"] } becomes two pairs of the
    // same name. The slash lets a value that is a bare origin be converted as a URL, and is cut
    // off again afterwards.
    return Object.entries(headers).flatMap(([name, values]) =>
      values.map((value): [string, string] => [name, toEngineUrl(`${value}/`).slice(0, -1)]),
    );
  }

  async openPage(address: string): Promise<OpenPage> {
    if (this.#browser) this.#browser.openWindow(address);
    else this.#browser = this.#start(address);
    // Set before the first await, so a second call made meanwhile finds the Browser and does not
    // start another on the same folder. The local constant outlives an exit that clears the field.
    const browser = this.#browser;
    return { browser, page: await browser.nextPage() };
  }

  get #folder(): string {
    return join(app.getPath("userData"), this.#profile);
  }

  #start(address: string): Browser {
    const browser = new Browser(this.#folder, app.browserSwitches, address);
    browser.once("exit", () => {
      this.#browser = undefined;
      app.browsers.delete(browser);
    });
    app.browsers.add(browser);
    // The check sees the shell's form of the origin, not the engine's. If it allows just "media",
    // the result is ["audioCapture", "videoCapture"].
    const permissions = Object.keys(permissionNames)
      .filter(name => this.#permissionCheck(null, name, fromEngineUrl(`${engineOrigin}/`)))
      .flatMap(name => permissionNames[name] ?? []);
    browser.pipe.send("Browser.grantPermissions", { origin: engineOrigin, permissions }).catch(() => {});
    return browser;
  }
}

const sessions = new Map<string, Session>();

export const session = {
  fromPartition(partition: string): Session {
    const name = partition.replace(/^persist:/, "");
    // "persist:work" and "work" give the same Session on Partitions/work; the empty name gives the
    // folder "Browser".
    const known = sessions.get(name) ?? new Session(name ? join("Partitions", name) : "Browser");
    sessions.set(name, known);
    return known;
  },
  get defaultSession(): Session {
    return session.fromPartition("");
  },
};
