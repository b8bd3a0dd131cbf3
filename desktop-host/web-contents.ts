/*
 * Drives one page through DevTools commands and turns the engine's events into the events, URLs
 * and messages the main process works with. The first command opens the window; #prepare then
 * attaches the listener, switches on the protocol domains and installs the preload script before
 * the page may run. From then on #onEvent receives what the engine reports, and paused requests go
 * to #onRequest, which answers them here, through the session's scheme handler, or lets them go on
 * with changed headers. Messages from the page arrive over a binding and replies go back through
 * #receive.
 */
import { randomBytes } from "node:crypto";
import { EventEmitter } from "node:events";
import { readFileSync } from "node:fs";
import type { OpenPage } from "./browser.ts";
import type { DevtoolsEvent } from "./devtools-pipe.ts";
import { ipcMain } from "./ipc-main.ts";
import { fromEngineUrl, isOwnUrl, toEngineUrl } from "./own-scheme.ts";
import { buildPageScript } from "./page-runtime.ts";
import type { Session } from "./session.ts";

/**
 * The two optional response fields tell the stages apart: with either of them set, the engine
 * paused at the response and not at the request.
 */
interface PausedRequest {
  requestId: string;
  resourceType: string;
  responseStatusCode?: number;
  responseErrorReason?: string;
  responseHeaders?: { name: string; value: string }[];
  request: { url: string; method: string; headers: Record<string, string>; postData?: string };
}

export interface WebPreferences {
  preload?: string;
  partition?: string;
  additionalArguments?: string[];
}

/** What a window shows until it is given an address. */
export const blankPage = "https://files/.host/window-";

/** One page, driven over its own DevTools session. */
export class WebContents extends EventEmitter {
  readonly session: Session;
  /** Functions of the page that raise "binding" here; named before the page opens. */
  readonly bindings: string[] = [];
  /**
   * The page calls #binding to reach the host, and the host calls #receiver in the page. The
   * random part keeps both clear of names the page uses.
   */
  readonly #binding = `host_${randomBytes(8).toString("hex")}`;
  readonly #receiver = `receive_${randomBytes(8).toString("hex")}`;
  readonly #preferences: WebPreferences;
  readonly #open: () => Promise<OpenPage>;
  /**
   * #opening is set as soon as opening begins, #page once there is a target to send commands to.
   */
  #opening: Promise<OpenPage> | undefined;
  #page: OpenPage | undefined;
  #url = "";
  #isHidden = false;
  /** Asked when a person closes the window; a refusal keeps the page. */
  mayClose = (): boolean => true;

  constructor(session: Session, preferences: WebPreferences, open: () => Promise<OpenPage>) {
    super();
    this.session = session;
    this.#preferences = preferences;
    this.#open = open;
  }

  /** The engine opens a window for the page with the first thing that is asked of it. */
  get opened(): Promise<OpenPage> {
    // The promise is kept, so callers at the same time share one window. A failed opening is kept
    // as well and rejects for later callers too.
    this.#opening ??= this.#open().then(async target => {
      // Set before #prepare, because events that arrive during it are answered with command(),
      // which would otherwise wait for the whole preparation.
      this.#page = target;
      await this.#prepare(target);
      return target;
    });
    return this.#opening;
  }

  open(): void {
    // A failure is dropped here but still reaches whoever awaits opened later.
    this.opened.catch(() => {});
  }

  /** Child windows never open: the engine is told so, and the answer of the handler needs no more. */
  setWindowOpenHandler(handler: (details: { url: string }) => unknown): void {
    this.on("child-window", url => handler({ url }));
  }

  /** The engine calls an unmapped page visible. */
  setHidden(isHidden: boolean): void {
    this.#isHidden = isHidden;
    // Before there is a page the value is just stored; #onEvent sends it again after a load, since
    // a new document knows nothing of it.
    if (this.#page) this.#receive({ hidden: isHidden });
  }

  focus(): void {
    this.command("Page.bringToFront").catch(() => {});
  }

  close(): void {
    // Without this test, closing a page that was never opened would open a window first.
    if (this.#opening) this.command("Page.close").catch(() => {});
  }

  getURL(): string {
    return fromEngineUrl(this.#url);
  }

  async loadURL(url: string): Promise<void> {
    await this.opened;
    // The listeners are in place before the command goes out, as the load may end before its reply
    // is handled.
    const loaded = new Promise<void>((resolve, reject) => {
      this.once("did-finish-load", resolve);
      this.once("did-fail-load", (_event, code: number, text: string) =>
        reject(Object.assign(new Error(`${text} (${code}) loading '${url}'`), { code: text.replace("net::", "") })),
      );
    });
    const { errorText } = await this.command<{ errorText?: string }>("Page.navigate", { url: toEngineUrl(url) });
    // A navigation that fails at once says so in the reply. Raising the event rejects the promise
    // above: "net::ERR_FAILED" gives an error with the code "ERR_FAILED".
    if (errorText) this.emit("did-fail-load", {}, -2, errorText, url);
    await loaded;
  }

  /** Fills the page that the window opened with. */
  async setContent(html: string): Promise<void> {
    // Listens before opening, because the blank page may finish loading while opened is still
    // pending. For the same reason this has to be called before that load is over.
    const isBlank = new Promise(resolve => this.once("blank-page", resolve));
    await this.opened;
    await isBlank;
    const { frameTree } = await this.command<{ frameTree: { frame: { id: string } } }>("Page.getFrameTree");
    await this.command("Page.setDocumentContent", { frameId: frameTree.frame.id, html });
  }

  reload(): void {
    this.command("Page.reload").catch(() => {});
  }

  send(channel: string, ...args: unknown[]): void {
    this.#receive({ channel, args });
  }

  async executeJavaScript(expression: string): Promise<unknown> {
    const { result } = await this.command<{ result: { value: unknown } }>("Runtime.evaluate", {
      expression,
      awaitPromise: true,
      returnByValue: true,
      userGesture: true,
    });
    return result.value;
  }

  get #isBlank(): boolean {
    return this.#url.startsWith(blankPage);
  }

  async command<T>(method: string, params: object = {}): Promise<T> {
    // While #prepare runs, #page is already set and commands go straight through; before that they
    // open the window and wait.
    const { browser, page } = this.#page ?? (await this.opened);
    return browser.pipe.send<T>(method, params, page.sessionId);
  }

  async #prepare({ browser, page }: OpenPage): Promise<void> {
    const { sessionId } = page;
    const send = (method: string, params?: object) => browser.pipe.send(method, params, sessionId);
    // Attached before the domains are enabled, so that none of their first events is lost.
    browser.pipe.events.on(sessionId, (method: string, params: DevtoolsEvent) => this.#onEvent(method, params));
    // Every request is paused before it is sent, and documents once more when their response
    // arrives, which is how #onRequest gets to see redirects.
    await Promise.all([
      send("Page.enable"),
      send("Network.enable"),
      send("Runtime.enable"),
      send("Fetch.enable", {
        patterns: [{ urlPattern: "*" }, { urlPattern: "*", resourceType: "Document", requestStage: "Response" }],
      }),
    ]);
    if (this.#preferences.preload) {
      // The binding and the script must both be there before the page resumes, since the script is
      // given the name of the binding to call.
      await send("Runtime.addBinding", { name: this.#binding });
      await send("Page.addScriptToEvaluateOnNewDocument", {
        source: buildPageScript({
          binding: this.#binding,
          receiver: this.#receiver,
          bridgeSource: readFileSync(this.#preferences.preload, "utf8"),
          argv: this.#preferences.additionalArguments ?? [],
        }),
      });
    }
    for (const name of this.bindings) await send("Runtime.addBinding", { name });
    // Comes last: the page has been held until now, so its first document already meets everything
    // set up above.
    await send("Runtime.runIfWaitingForDebugger");
  }

  #receive(message: object): void {
    const text = JSON.stringify(message);
    // The JSON text stands in the expression as a literal. The optional call makes this do nothing
    // in a document that has no receiver.
    this.command("Runtime.evaluate", { expression: `window.${this.#receiver}?.(${text})` }).catch(() => {});
  }

  #onEvent(method: string, params: DevtoolsEvent): void {
    if (method === "Fetch.requestPaused") {
      this.#onRequest(params as unknown as PausedRequest).catch(() => {});
    } else if (method === "Runtime.bindingCalled") {
      // Payloads of our own binding are JSON messages; those of the names in bindings are passed
      // on as they came.
      if (params.name === this.#binding) this.#onMessage(JSON.parse(params.payload as string));
      else this.emit("binding", params.name, params.payload);
    } else if (method === "Network.webSocketWillSendHandshakeRequest") {
      // Takes back the headers that #ask set for this socket, which would otherwise go out with
      // later requests as well.
      this.command("Network.setExtraHTTPHeaders", { headers: {} }).catch(() => {});
    } else if (method === "Page.frameNavigated") {
      const { frame } = params as { frame: { parentId?: string; url: string } };
      // Frames inside the page have a parent and must not change the page's address.
      if (frame.parentId) return;
      // Must be up to date before the load event, where #isBlank decides between "blank-page" and
      // "did-finish-load".
      this.#url = frame.url;
      if (!this.#isBlank) this.emit("did-navigate", {}, this.getURL());
    } else if (method === "Page.loadEventFired" && this.#isBlank) {
      this.emit("blank-page");
    } else if (method === "Page.loadEventFired") {
      if (this.#isHidden) this.#receive({ hidden: true });
      // Without a gesture on the page the engine closes it unasked.
      this.command("Runtime.evaluate", { expression: "0", userGesture: true }).catch(() => {});
      this.emit("did-finish-load");
    } else if (method === "Page.javascriptDialogOpening" && params.type === "beforeunload") {
      // Accepting lets the page go; refusing keeps it.
      this.command("Page.handleJavaScriptDialog", { accept: this.mayClose() }).catch(() => {});
    } else if (method === "Page.windowOpen") {
      this.emit("child-window", params.url);
    } else if (method === "Runtime.consoleAPICalled") {
      const { type, args } = params as { type: string; args: { value?: unknown; description?: string }[] };
      // Objects come with a description, strings with a value: logging "a" and {} gives "a
      // Object".
      const message = args.map(({ value, description }) => description ?? String(value)).join(" ");
      this.emit("console-message", { level: type, message });
    } else if (method === "Runtime.exceptionThrown") {
      const { exceptionDetails } = params as {
        exceptionDetails: { text: string; exception?: { description: string } };
      };
      this.emit("console-message", {
        level: "error",
        message: exceptionDetails.exception?.description ?? exceptionDetails.text,
      });
    } else if (method === "Inspector.targetCrashed") {
      this.emit("render-process-gone", {}, { reason: "crashed", exitCode: 1 });
    } else if (method === "Inspector.detached") {
      this.emit("destroyed");
    }
  }

  #onMessage({ id, channel, args }: { id?: number; channel: string; args: unknown[] }): void {
    const event = { sender: this, senderFrame: { url: this.getURL(), parent: null } };
    // A message without an id expects no reply. One with id 7 is answered with { id: 7, result }
    // or { id: 7, error }, by which the page can match it to its question.
    if (id === undefined) {
      ipcMain.emit(channel, event, ...args);
      return;
    }
    ipcMain.answer(channel, event, args).then(
      result => this.#receive({ id, result }),
      (error: Error) => this.#receive({ id, error: error.message }),
    );
  }

  async #onRequest(paused: PausedRequest): Promise<void> {
    const { requestId, request } = paused;
    if (paused.responseStatusCode !== undefined || paused.responseErrorReason !== undefined) {
      const location = paused.responseHeaders?.find(header => header.name.toLowerCase() === "location")?.value;
      // A redirect to the own scheme aborts the navigation and reports nothing: this is the only trace of it.
      if (location && isOwnUrl(location)) this.emit("did-navigate", {}, location);
      // The response stage ends here; the request was dealt with when it was paused the first
      // time.
      await this.#continueResponse(paused);
      return;
    }
    if (request.url.startsWith(blankPage)) {
      // An empty document is enough: it gives setContent a frame to fill and needs no network.
      await this.#answer(requestId, 200, Buffer.alloc(0), [["content-type", "text/html"]]);
      return;
    }
    if (request.url === "https://files/.host/ask") {
      // The page blocks on this request, and the body of the answer carries the return value as
      // JSON.
      await this.#answer(requestId, 200, Buffer.from(JSON.stringify(this.#ask(request.postData ?? "{}")) ?? ""));
      return;
    }
    const own = fromEngineUrl(request.url);
    // An address that the conversion leaves unchanged does not belong to the own scheme and goes
    // on to the network below.
    if (own !== request.url) {
      const response = await this.session.serveOwnScheme(new Request(own, { method: request.method }));
      const body = Buffer.from(await response.arrayBuffer());
      await this.#answer(requestId, response.status, body, [...response.headers]);
      return;
    }
    // The hook gets a copy, so only the headers it passes to its callback count. If it passes
    // none, the field is left out and the engine sends its own.
    const headers = this.session.changeRequestHeaders(requestId, request.url, request.method, { ...request.headers });
    // The response stage is requested for resources other than documents only if a response hook
    // is there to see it.
    await this.command("Fetch.continueRequest", {
      requestId,
      ...(this.session.hooksResponses() && { interceptResponse: true }),
      ...(headers && { headers: Object.entries(headers).map(([name, value]) => ({ name, value })) }),
    });
  }

  async #continueResponse({ requestId, request, responseStatusCode, responseHeaders = [] }: PausedRequest) {
    const grouped: Record<string, string[]> = {};
    // Repeated names are gathered in order: two "set-cookie" headers become one entry with two
    // values.
    for (const { name, value } of responseHeaders) grouped[name] = [...(grouped[name] ?? []), value];
    const statusCode = responseStatusCode ?? 0;
    const details = { id: requestId, url: request.url, statusCode, responseHeaders: grouped };
    // A response that failed has no status code and counts as 0; the hook is not asked, and the
    // failure goes on to the page as it is.
    const changed = statusCode > 0 ? this.session.changeResponseHeaders(details) : undefined;
    await this.command("Fetch.continueResponse", {
      requestId,
      ...(changed && {
        responseCode: statusCode,
        responseHeaders: changed.map(([name, value]) => ({ name, value })),
      }),
    });
  }

  #ask(text: string): unknown {
    const question = JSON.parse(text) as { socket?: string; channel: string; args: unknown[] };
    if (question.socket !== undefined) {
      // The page names a socket before opening it, so that the hook's headers can be set in time
      // for the handshake. Without a hook the set is empty.
      const headers = this.session.changeRequestHeaders("socket", question.socket, "GET", {}) ?? {};
      // The page is blocked until it is answered: waiting for the command here would be a deadlock.
      this.command("Network.setExtraHTTPHeaders", { headers }).catch(() => {});
      return null;
    }
    const event = { sender: this, senderFrame: { url: this.getURL(), parent: null }, returnValue: undefined };
    ipcMain.emit(question.channel, event, ...question.args);
    // Listeners have to set returnValue before emit returns. Undefined becomes null, which JSON
    // can carry.
    return event.returnValue ?? null;
  }

  #answer(requestId: string, status: number, body: Buffer, headers: [string, string][] = []): Promise<unknown> {
    // The protocol takes the body as base64, so binary content survives the JSON messages.
    return this.command("Fetch.fulfillRequest", {
      requestId,
      responseCode: status,
      responseHeaders: headers.map(([name, value]) => ({ name, value })),
      body: body.toString("base64"),
    });
  }
}
