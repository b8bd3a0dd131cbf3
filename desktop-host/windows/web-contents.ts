/*
 * Drives one engine page by DevTools commands and turns what the engine reports into events. The
 * first use of opened creates the page, and #prepare then subscribes to its events and installs
 * bindings and the preload script before letting it run. Messages from the page arrive as binding
 * calls and go on to ipcMain, while results and host messages travel back through #tell, which
 * evaluates a call in the page. Questions that block the page are settled by answer, and
 * mayNavigate rules on navigations. After "destroyed" engine events are ignored.
 */
import { randomBytes } from "node:crypto";
import { readFileSync } from "node:fs";
import { blankPage, type OpenPage } from "#host/engine/browser.ts";
import type { DevtoolsEvent } from "#host/engine/devtools-pipe.ts";
import { fromEngineUrl, toEngineUrl } from "#host/engine/own-scheme.ts";
import { questionAddress } from "#host/engine/request-gate.ts";
import type { Session } from "#host/engine/session.ts";
import { type IpcMainEvent, ipcMain } from "#host/ipc-main.ts";
import { nativeTheme } from "#host/native-theme.ts";
import { buildPageScript, type HostMessage } from "#host/page/page-runtime.ts";
import { wireCodec } from "#host/page/wire-codec.ts";
import { PageCommands } from "./page-commands.ts";
import { loadError, waitForLoad } from "./page-load.ts";
import type { ContextMenuParams, WebPreferences } from "./web-contents-types.ts";

/**
 * What the page script sends through its binding. An "invoke" has an id, which the result repeats
 * so that the page can match the two.
 */
type PageMessage =
  | { kind: "message"; channel: string; args: unknown[] }
  | { kind: "invoke"; id: number; channel: string; args: unknown[] }
  | { kind: "contextmenu"; params: ContextMenuParams };
/**
 * Declaring socket as undefined in the second form lets a test of that one field tell the forms
 * apart.
 */
type Question = { socket: string } | { socket?: undefined; channel: string; args: unknown[] };

/** One page, driven over its own DevTools session. */
export class WebContents extends PageCommands {
  readonly session: Session;
  /** Proves to the host which window a question comes from. */
  readonly secret = randomBytes(16).toString("hex");
  /** Functions of the page that raise "binding" here; named before the page opens. */
  readonly bindings: string[] = [];
  /** What the host's own pages show in this window. */
  hostPage = "";
  /**
   * Both names are handed to the page script in #prepare, so that page and host agree on them.
   */
  readonly #binding = `host_${randomBytes(8).toString("hex")}`;
  readonly #receiver = `receive_${randomBytes(8).toString("hex")}`;
  readonly #preferences: WebPreferences;
  readonly #open: () => Promise<OpenPage>;
  /**
   * The promise is kept, not just its outcome, so callers that come while the page is opening
   * share one page. A failed opening is kept too, and later callers get the same error.
   */
  #opening: Promise<OpenPage> | undefined;
  /**
   * Set before #prepare has finished, so command can already reach the page by then.
   */
  #page: OpenPage | undefined;
  /**
   * The address as the engine writes it; getURL translates it back.
   */
  #url = "";
  #isHidden = false;
  #isDestroyed = false;
  /** The host itself leads the page elsewhere, so nobody is asked. */
  #isLed = true;
  /** The page goes to another address or loads anew: the window stays. */
  #isLeaving = false;
  #childWindow: (details: { url: string }) => unknown = () => {};
  /** Asked when a person closes the window; a refusal keeps the page. */
  mayClose = (): boolean => true;

  constructor(session: Session, preferences: WebPreferences, open: () => Promise<OpenPage>) {
    super();
    this.session = session;
    this.#preferences = preferences;
    this.#open = open;
    // Registered first, so listeners added later already find isDestroyed() true.
    this.once("destroyed", () => {
      this.#isDestroyed = true;
      if (this.#page) session.forget(this.#page.targetId);
    });
  }

  /** The engine opens a window for the page with the first thing that is asked of it. */
  get opened(): Promise<OpenPage> {
    this.#opening ??= this.#open().then(async page => {
      this.#page = page;
      // Destroyed while still opening: the page is neither registered nor prepared, and close has
      // its own request waiting on the same promise.
      if (this.#isDestroyed) return page;
      this.session.pages.set(page.targetId, this);
      await this.#prepare(page);
      return page;
    });
    return this.#opening;
  }

  /**
   * Starts the page without waiting. An error is swallowed here, but whoever awaits opened still
   * receives it.
   */
  open(): void {
    this.opened.catch(() => {});
  }

  /** Child windows never open; the handler only hears of them. */
  setWindowOpenHandler(handler: (details: { url: string }) => { action: "deny" }): void {
    this.#childWindow = handler;
  }

  /** The engine calls an unmapped page visible. */
  setHidden(isHidden: boolean): void {
    // Remembered because a page that opens or loads later has to be told again, which the load
    // event does.
    this.#isHidden = isHidden;
    if (this.#page) this.#tell({ kind: "hidden", value: isHidden });
  }

  setSpellCheck(value: boolean): void {
    // Nothing is stored here: after a load the value is read from the session.
    if (this.#page) this.#tell({ kind: "spellcheck", value });
  }

  /** Unasked, as a destroyed window goes. */
  close(): void {
    if (this.#isDestroyed) return;
    // If no page was ever asked for, there is nothing to close in the engine. "destroyed" is
    // emitted either way, without waiting for the engine.
    this.#opening
      ?.then(({ browser, targetId }) => browser.pipe.send("Target.closeTarget", { targetId }))
      .catch(() => {});
    this.emit("destroyed");
  }

  isDestroyed(): boolean {
    return this.#isDestroyed;
  }

  getURL(): string {
    return fromEngineUrl(this.#url);
  }

  async loadURL(url: string): Promise<void> {
    await this.opened;
    // Made before the command is sent, so that a quick load or failure cannot come ahead of it.
    const loaded = waitForLoad(this, url);
    this.#isLed = true;
    this.command<{ errorText?: string }>("Page.navigate", { url: toEngineUrl(url) }).then(
      ({ errorText }) => {
        // The engine answers the command normally even when the navigation failed, and says so in
        // errorText.
        if (!errorText) return;
        const { errno, code } = loadError(undefined, errorText, url);
        this.emit("did-fail-load", {}, errno, code, url, true);
      },
      () => this.emit("did-fail-load", {}, -3, "ERR_ABORTED", url, true),
    );
    await loaded;
  }

  reload(): void {
    this.#isLed = true;
    this.command("Page.reload").catch(() => {});
  }

  send(channel: string, ...args: unknown[]): void {
    this.#tell({ kind: "message", channel, args });
  }

  async command<T>(method: string, params: object = {}): Promise<T> {
    // Waiting for opened although the page is known would put the command behind all of the
    // preparation.
    const { browser, sessionId } = this.#page ?? (await this.opened);
    return browser.pipe.send<T>(method, params, sessionId);
  }

  /** Answers a page that is blocked until then. */
  answer(text: string): string {
    const question = wireCodec.decode(text) as Question;
    if (question.socket !== undefined) {
      // The page is about to open a socket. The extra headers stay in force until the handshake
      // event turns the network domain off again.
      const headers = this.session.webRequest.requestHeaders("0", question.socket, "GET", {});
      // The page is blocked until it is answered: waiting for the commands here would be a deadlock.
      this.command("Network.enable").catch(() => {});
      this.command("Network.setExtraHTTPHeaders", { headers }).catch(() => {});
      return "";
    }
    const event = this.#messageEvent();
    ipcMain.emit(question.channel, event, ...question.args);
    // Listeners run within emit, so a returnValue they set later is not seen. If none sets it,
    // undefined is encoded.
    return wireCodec.encode(event.returnValue);
  }

  /** Asks whoever watches where the page may go. */
  mayNavigate(url: string, isRedirect: boolean): boolean {
    // The host's lead covers one navigation and no redirects. After loadURL the first call passes
    // unasked and uses up the flag; a redirect that follows raises "will-redirect" and can be
    // refused.
    const isLed = this.#isLed && !isRedirect;
    this.#isLed = false;
    if (isLed) return true;
    let isPrevented = false;
    const preventDefault = () => {
      isPrevented = true;
    };
    const event = { url: fromEngineUrl(url), isMainFrame: true, isSameDocument: false, preventDefault };
    this.emit(isRedirect ? "will-redirect" : "will-navigate", event);
    return !isPrevented;
  }

  #messageEvent(): IpcMainEvent {
    return { sender: this, senderFrame: { url: this.getURL(), parent: null }, returnValue: undefined };
  }

  /**
   * Commands are sent one after another without waiting in between, and their answers are awaited
   * together at the end. One failure therefore makes opened fail.
   */
  async #prepare({ browser, sessionId }: OpenPage): Promise<void> {
    const send = (method: string, params?: object) => browser.pipe.send(method, params, sessionId);
    // Subscribed before the domains are enabled, as enabling them can bring events straight away.
    browser.pipe.events.on(sessionId, (method: string, params: DevtoolsEvent) => this.#onEvent(method, params));
    const ready = [send("Page.enable"), send("Runtime.enable")];
    const { preload, additionalArguments: argv = [] } = this.#preferences;
    // Without a preload the page gets no receiver, and what #tell sends has no effect there.
    if (preload) {
      const { platform } = process;
      const { secret } = this;
      const options = { binding: this.#binding, receiver: this.#receiver, secret, questionAddress, argv, platform };
      // Read anew when a page opens; a file that cannot be read makes the opening fail.
      const source = buildPageScript(options, readFileSync(preload, "utf8"));
      ready.push(send("Runtime.addBinding", { name: this.#binding }));
      ready.push(send("Page.addScriptToEvaluateOnNewDocument", { source }));
    }
    for (const name of this.bindings) ready.push(send("Runtime.addBinding", { name }));
    const followTheme = () => send("Emulation.setEmulatedMedia", { features: nativeTheme.mediaFeatures });
    const followThemeChange = () => void followTheme().catch(() => {});
    nativeTheme.on("updated", followThemeChange);
    // The theme object outlives the page and would go on calling it.
    this.once("destroyed", () => void nativeTheme.off("updated", followThemeChange));
    ready.push(followTheme());
    // Sent last: a page that is held at its start runs from here on, and its first document needs
    // the bindings, script and theme from above.
    ready.push(send("Runtime.runIfWaitingForDebugger"));
    await Promise.all(ready);
  }

  #tell(message: HostMessage): void {
    // The encoded text is quoted once more, so that it stands as a string literal in the
    // expression: a"b becomes "a\"b".
    const text = JSON.stringify(wireCodec.encode(message));
    // The optional call makes this a no-op in a document that has no receiver.
    this.command("Runtime.evaluate", { expression: `window.${this.#receiver}?.(${text})` }).catch(() => {});
  }

  #onEvent(method: string, params: DevtoolsEvent): void {
    const handle = this.#handlers[method];
    if (handle && !this.#isDestroyed) handle(params);
  }

  readonly #handlers: Record<string, (params: DevtoolsEvent) => void> = {
    "Runtime.bindingCalled": ({ name, payload }) => {
      // The host's own binding carries encoded messages. Names from bindings are passed on as
      // plain text.
      if (name === this.#binding) this.#onMessage(wireCodec.decode(payload as string) as PageMessage);
      else this.emit("binding", name as string, payload as string);
    },
    "Network.webSocketWillSendHandshakeRequest": () => {
      // Takes the headers back as well. While it is on, all that a socket brings is copied to this process.
      this.command("Network.disable").catch(() => {});
    },
    "Page.frameStartedNavigating": ({ frameId, navigationType }) => {
      // A jump to an anchor, for instance, keeps the document and so does not count as leaving.
      const staysOnPage = /sameDocument/i.test(String(navigationType));
      // The main frame is told from child frames by its id, which equals the target's.
      if (frameId === this.#page?.targetId && !staysOnPage) this.#isLeaving = true;
    },
    "Page.frameStoppedLoading": ({ frameId }) => {
      if (frameId === this.#page?.targetId) this.#isLeaving = false;
    },
    "Page.frameNavigated": params => {
      const { frame } = params as { frame: { parentId?: string; url: string; unreachableUrl?: string } };
      // Child frames change neither the address nor the state of the window.
      if (frame.parentId) return;
      this.#isLeaving = false;
      // Without a gesture on the page the engine closes it unasked.
      this.command("Runtime.evaluate", { expression: "0", userGesture: true }).catch(() => {});
      // The engine shows an error page of its own here, so the last address that was reached is
      // kept.
      if (frame.unreachableUrl) return;
      this.#url = frame.url;
      // The blank page is recorded as the address but not announced.
      if (!this.#isBlank) this.emit("did-navigate", {}, this.getURL());
    },
    "Page.loadEventFired": () => {
      if (this.#isBlank) return;
      // A new document starts out visible and with spell checking, so just the departures from
      // that are sent, ahead of "did-finish-load".
      if (this.#isHidden) this.#tell({ kind: "hidden", value: true });
      if (!this.session.isSpellCheckerEnabled()) this.#tell({ kind: "spellcheck", value: false });
      this.emit("did-finish-load");
    },
    "Page.javascriptDialogOpening": ({ type }) => {
      // A page that is merely navigating may always go; mayClose is asked when the window itself
      // would close. Other dialogs, such as alert and confirm, are dismissed at once, since they
      // would block the page.
      const accept = type === "beforeunload" && (this.#isLeaving || this.mayClose());
      this.command("Page.handleJavaScriptDialog", { accept }).catch(() => {});
    },
    "Page.windowOpen": ({ url }) => void this.#childWindow({ url: fromEngineUrl(url as string) }),
    // A link that is pressed with the middle button, or with a key held down, opens no window by name.
    "Page.frameRequestedNavigation": ({ url, disposition }) => {
      // Other dispositions, such as the current tab, open nothing and are left to the navigation
      // itself.
      if (disposition === "newTab" || disposition === "newWindow") {
        this.#childWindow({ url: fromEngineUrl(url as string) });
      }
    },
    "Runtime.consoleAPICalled": params => {
      const { type, args } = params as { type: string; args: { value?: unknown; description?: string }[] };
      // Objects come with a description, while plain strings have just a value: console.log("a",
      // 1) gives "a 1".
      const message = args.map(({ value, description }) => description ?? String(value)).join(" ");
      // Warnings and errors keep their level; everything else, debug included, becomes "info".
      this.emit("console-message", { level: type === "warning" ? type : type === "error" ? type : "info", message });
      // Else the page keeps whatever it ever printed.
      this.command("Runtime.releaseObjectGroup", { objectGroup: "console" }).catch(() => {});
    },
    "Runtime.exceptionThrown": params => {
      type Thrown = { exceptionDetails: { text: string; exception?: { description?: string } } };
      const { text, exception } = (params as unknown as Thrown).exceptionDetails;
      // The description usually holds the stack; a thrown value without one leaves the engine's
      // short text.
      this.emit("console-message", { level: "error", message: exception?.description ?? text });
    },
    "Inspector.targetCrashed": () => void this.emit("render-process-gone", {}, { reason: "crashed", exitCode: 1 }),
    "Inspector.detached": () => void this.emit("destroyed"),
  };

  get #isBlank(): boolean {
    return this.#url.startsWith(blankPage);
  }

  #onMessage(message: PageMessage): void {
    if (message.kind === "contextmenu") {
      const { params } = message;
      this.emit("context-menu", {}, { ...params, pageURL: fromEngineUrl(params.pageURL) });
    } else if (message.kind === "message") {
      ipcMain.emit(message.channel, this.#messageEvent(), ...message.args);
    } else {
      const { id, channel, args } = message;
      // The answer may come much later, so the id goes with it. Of an error just the message
      // crosses to the page.
      ipcMain.answer(channel, this.#messageEvent(), args).then(
        result => this.#tell({ kind: "result", id, result }),
        (error: Error) => this.#tell({ kind: "result", id, error: error.message }),
      );
    }
  }
}
