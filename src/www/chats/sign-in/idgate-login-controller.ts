/*
 * Opens the account service in a new tab and waits for its word on a broadcast channel. A request
 * builds a return address from the current page, opens the tab and starts listening; messages from
 * the channel then replace the page, reload it or ask where it is. When authType is "own", the
 * request goes to the parent window instead and no tab is opened. One tab and one channel exist at
 * a time per controller, and closeIdgateWindow ends both together.
 */
import { rememberAutoJoin } from "#www/chats/commands/auto-join.ts";
import type { LoginParams } from "#www/chats/commands/request-login.ts";
import { parentWindow } from "#www/foundations/embedding/parent-window.ts";
import { logAndNavigate } from "#www/foundations/navigation/log-and-navigate.ts";
import { AnalyticsEvent } from "#www/foundations/telemetry/analytics-event.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { returnBuild } from "./account-urls.ts";

type MakeUrl = (returnUrl: string) => string;

/**
 * The functions are passed on without their object, so they must not rely on this. Each has to
 * return an absolute address, since the result is parsed with new URL.
 */
export interface IdgateUrls {
  getIdgateSSOExpiredAuthUrl: MakeUrl;
  getIdgateAuthUrl: MakeUrl;
  getIdgateChangeLoginUrl: MakeUrl;
}

/**
 * The payload is unknown because it comes from another page; it is checked before the page goes
 * there.
 */
interface ChannelMessage {
  type: string;
  payload?: unknown;
}

const channelName = "messenger:idgate";

/**
 * Gives one string for a single parameter: { text: "a b", x: undefined } becomes "text=a%20b&x=".
 * An undefined value keeps its name.
 */
function encodeCgiParams(params: LoginParams["cgiParams"] = {}): string {
  return Object.entries(params)
    .map(([name, value]) => `${name}=${value === undefined ? "" : encodeURIComponent(value)}`)
    .join("&");
}

/** Another origin's address could put any page in the client's place. */
function isOwnUrl(url: unknown): url is string {
  // canParse comes first because new URL throws on text that is no address. A relative path does
  // not parse either and is refused.
  return typeof url === "string" && URL.canParse(url) && new URL(url).origin === window.location.origin;
}

/** Signs in through a window of the account service, for clients that run in a browser. */
export class IdgateLoginController {
  readonly #urls: IdgateUrls;
  #window: Window | null = null;
  #channel: BroadcastChannel | undefined;
  #searchParams: URLSearchParams | undefined;

  constructor(urls: IdgateUrls) {
    this.#urls = urls;
  }

  /**
   * Read once and kept, so later changes of the address are not seen. Callers must copy it before
   * changing it.
   */
  get searchParams(): URLSearchParams {
    this.#searchParams ??= new URLSearchParams(window.location.search);
    return this.#searchParams;
  }

  /** "own": the page around this one signs its users in itself. */
  get authType(): string | null {
    return this.searchParams.get("authType");
  }

  requestRenewCookie(params: LoginParams): void {
    this.requestLogin(params, this.#urls.getIdgateSSOExpiredAuthUrl);
  }

  requestAuthorization(params: LoginParams): void {
    this.requestLogin(params, this.#urls.getIdgateAuthUrl);
  }

  requestChangeLogin(params: LoginParams): void {
    this.requestLogin(params, this.#urls.getIdgateChangeLoginUrl);
  }

  requestLogin(params: LoginParams, makeUrl: MakeUrl): void {
    const { source, inviteHash, chatId, login } = params;
    // Done before the ways part, since both the parent window and the return address carry the
    // hash. Without an invite there is nothing to remember.
    const autoJoinHash = params.autoJoin && inviteHash ? rememberAutoJoin(inviteHash) : undefined;
    if (this.authType === "own") {
      tallyxCounter.reachGoal(AnalyticsEvent.IDGATE, { idgateOrigin: source, target: "parent_window" });
      parentWindow.sendMessage({ type: "authRequest", payload: { chatId, inviteHash, autoJoinHash } });
      return;
    }
    // A repeated request first ends the one before, or its tab and channel would stay open with
    // nothing pointing to them.
    this.closeIdgateWindow();
    const url = new URL(makeUrl(this.#getReturnUrl(params, autoJoinHash)));
    if (login) {
      url.searchParams.set("login", login);
    }
    tallyxCounter.reachGoal(AnalyticsEvent.IDGATE, { idgateOrigin: source, target: "new_tab" });
    this.#window = window.open(url.href);
    // A browser that blocks the tab gives null; then there is nobody to listen to and nothing to
    // close.
    if (this.#window) {
      // Replacing or reloading the page fires this event too, so the account tab closes once the
      // sign-in moves the page on.
      window.addEventListener("beforeunload", this.closeIdgateWindow);
      this.#createChannel();
    }
  }

  /**
   * An arrow function in a field, so that adding and removing the listener use the same reference
   * and this stays bound. Calling it with nothing open does no harm.
   */
  readonly closeIdgateWindow = (): void => {
    window.removeEventListener("beforeunload", this.closeIdgateWindow);
    this.#window?.close();
    this.#window = null;
    this.#channel?.close();
    this.#channel = undefined;
  };

  #getReturnUrl({ guid, inviteHash, chatId, cgiParams }: LoginParams, autoJoinHash: string | undefined): string {
    const { origin, pathname } = window.location;
    // A copy, because the cached parameters must stay those of the page.
    const query = new URLSearchParams(this.searchParams);
    const added = {
      "guid-hash": guid,
      "invite-hash": inviteHash,
      "auto-join-hash": autoJoinHash,
      "chat-id": chatId,
      "cgi-params": encodeCgiParams(cgiParams),
      build: returnBuild,
    };
    for (const [name, value] of Object.entries(added)) {
      // Skipping undefined keeps what the page already had: without a chatId in the request, a
      // chat-id in the address survives.
      if (value !== undefined) {
        query.set(name, value);
      }
    }
    return `${origin}${pathname}?${query}`;
  }

  #createChannel(): void {
    this.#channel = new BroadcastChannel(channelName);
    this.#channel.addEventListener("message", ({ data }: MessageEvent<ChannelMessage>) => this.#handleMessage(data));
  }

  #handleMessage({ type, payload }: ChannelMessage): void {
    if (type === "replace" && isOwnUrl(payload)) {
      // Handed over as a function, so that logAndNavigate can log before the page goes away.
      const navigate = () => window.location.replace(payload);
      logAndNavigate({ sourceMethod: "Idgate:replace", additional: { url: payload }, navigate });
    } else if (type === "reload") {
      const navigate = () => window.location.reload();
      logAndNavigate({ sourceMethod: "Idgate:reload", additional: { url: payload }, navigate });
    } else if (type === "locationRequest") {
      const { protocol, origin, host, pathname, search, hash } = window.location;
      // Copied field by field because a Location object cannot be cloned into a message.
      const location = { protocol, origin, host, pathname, search, hash };
      this.#channel?.postMessage({ type: "locationResponse", payload: location });
    }
  }
}
