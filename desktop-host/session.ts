import { join } from "node:path";
import { app } from "./app.ts";
import { Browser, type OpenPage } from "./browser.ts";
import { setOwnScheme } from "./own-scheme.ts";

interface RequestDetails {
  url: string;
  requestHeaders: Record<string, string>;
}
type HeaderHook = (
  details: RequestDetails,
  callback: (answer: { requestHeaders?: Record<string, string> }) => void,
) => void;
type SchemeHandler = (request: Request) => Response | Promise<Response>;

export class Session {
  #handler?: SchemeHandler;
  #hook?: HeaderHook;
  #browser: Browser | undefined;
  readonly #profile: string;

  readonly protocol = {
    handle: (scheme: string, handler: SchemeHandler): void => {
      setOwnScheme(scheme);
      this.#handler = handler;
    },
  };

  setPermissionRequestHandler(): void {}
  setPermissionCheckHandler(): void {}
  setSpellCheckerEnabled(): void {}
  getUserAgent = () => "";
  setUserAgent(): void {}

  async clearStorageData(): Promise<void> {}

  readonly webRequest = {
    onHeadersReceived: (): void => {},
    onBeforeSendHeaders: (first: object | HeaderHook | null, second?: HeaderHook): void => {
      this.#hook = second ?? (first as HeaderHook);
    },
  };

  constructor(profile: string) {
    this.#profile = profile;
  }

  async serveOwnScheme(request: Request): Promise<Response> {
    return this.#handler ? this.#handler(request) : new Response("Not Found", { status: 404 });
  }

  /** The hook answers at once in all our uses; headers that come later than that are not waited for. */
  hookedHeaders(url: string, requestHeaders: Record<string, string>): Record<string, string> | undefined {
    let headers: Record<string, string> | undefined;
    this.#hook?.({ url, requestHeaders: { ...requestHeaders } }, answer => {
      headers = answer.requestHeaders;
    });
    return headers;
  }

  async openPage(address: string): Promise<OpenPage> {
    if (this.#browser) this.#browser.openWindow(address);
    else this.#browser = this.#start(address);
    const browser = this.#browser;
    return { browser, page: await browser.nextPage() };
  }

  #start(address: string): Browser {
    const browser = new Browser(join(app.getPath("userData"), this.#profile), app.browserSwitches, address);
    browser.once("exit", () => {
      this.#browser = undefined;
      app.emit("browser-exit", browser);
    });
    app.browsers.add(browser);
    return browser;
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
