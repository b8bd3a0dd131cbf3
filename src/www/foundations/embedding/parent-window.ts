/*
 * Carries messages between the client and the page around it, over a transport handed to init.
 * Outgoing notices and requests are checked against one list of types, incoming messages against
 * another. Call init before anything is sent: the options it stores hold both the lists and the
 * transport, and all callers share them through the one exported instance.
 */
import { InvalidUsageError } from "#shared/errors/usage-error.ts";
import type { Signal } from "#shared/signal/signal.ts";
import { parseUrl } from "#shared/url/parse-url.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { areCookiesEnabled } from "#www/foundations/storage/cookies.ts";
import { EmbeddingParams, isServiceDependentParam } from "./embedding-params.ts";

export interface EmbeddingMessage {
  type: string;
  payload?: unknown;
}

/** Brought by a build that runs inside another page; it checks that page's origin. */
export interface EmbeddingTransport {
  readonly onMessage: Signal<EmbeddingMessage>;
  start(): void;
  ready?(): void;
  sendMessage(message: EmbeddingMessage): void;
  sendRequest(method: string, payload?: unknown, timeout?: number): Promise<unknown>;
  stop(error?: Error): void;
}

export interface EmbeddingOptions {
  transport: EmbeddingTransport;
  incomingMessageTypes: readonly string[];
  outgoingMessageTypes: readonly string[];
  onMessage: (message: EmbeddingMessage) => void;
  checkCookie?: boolean;
}

export class OutgoingMessageDeniedError extends InvalidUsageError {
  constructor(method: string) {
    super(`Outgoing ${method}`);
  }
}

/** The bridge to an embedding page. Where there is none, notices go nowhere and requests fail. */
class ParentWindow {
  readonly params = new EmbeddingParams();
  #options: EmbeddingOptions | undefined;
  /**
   * Set by the first "ready" whether or not a transport is there yet, so init has to come before
   * it.
   */
  #wasReady = false;

  get isInWidget(): boolean {
    return Boolean(getGlobalParam("widgetId"));
  }

  init(options: EmbeddingOptions): void {
    this.#options = options;
    // Listening begins before the transport starts, so a message dispatched during start is heard
    // too.
    options.transport.onMessage.addListener(this.handleMessage);
    options.transport.start();
    if (!options.checkCookie || areCookiesEnabled()) return;
    const { visitId, clickId } = getGlobalParam("cgi") ?? {};
    // This notice passes the same check as others: it leaves only if "error" is among the outgoing
    // types.
    this.sendMessage({ type: "error", payload: { code: "NEED_COOKIE", visitId, clickId } });
  }

  sendMessage(message: EmbeddingMessage): void {
    if (message.type === "ready") {
      if (this.#wasReady) return;
      this.#wasReady = true;
    }
    try {
      // The transport's own ready hook runs even when "ready" is not a listed type; the list
      // governs only the message.
      if (message.type === "ready") this.#options?.transport.ready?.();
      if (this.#mayGoOut(message.type)) this.sendRawMessage(message);
    } catch {
      // A notice is a courtesy: whoever sends one goes on without it.
    }
  }

  /**
   * Being async, it turns both throws below into rejections, so callers need to handle only the
   * promise.
   */
  async sendRequest(method: string, payload?: unknown, timeout?: number): Promise<unknown> {
    if (!this.#options) throw new InvalidUsageError("ParentWindow was not initialized");
    if (!this.#mayGoOut(method)) throw new OutgoingMessageDeniedError(method);
    return this.#options.transport.sendRequest(method, payload, timeout);
  }

  /**
   * Goes past the list of types and the catch in sendMessage, so an exception from the transport
   * reaches the caller.
   */
  sendRawMessage(message: EmbeddingMessage): void {
    this.#options?.transport.sendMessage(message);
  }

  stop(error?: Error): void {
    this.#options?.transport.stop(error);
    this.#options?.transport.onMessage.removeListener(this.handleMessage);
  }

  /**
   * An arrow function in a field keeps its `this` and stays one and the same function, which
   * removeListener in stop needs to find it.
   */
  readonly handleMessage = (message: EmbeddingMessage): void => {
    const type = message.type === "iframe-open" ? "iframeOpen" : message.type;
    if (this.#options?.incomingMessageTypes.includes(type)) this.#options.onMessage({ ...message, type });
  };

  canSendServiceDependentEvent(name: string): boolean {
    return isServiceDependentParam(name) && this.#mayGoOut(name) && Boolean(this.params.get(name));
  }

  /** Whether the embedding page wants to open an address itself; no answer where it does not ask. */
  isDeepLink(url: string): boolean | undefined {
    // Undefined means the page did not ask, while false means it asked but the address has another
    // host; callers should keep the two apart.
    if (!this.canSendServiceDependentEvent("catchUrlClick")) return undefined;
    return parseUrl(url).hostname === this.params.parentHostname;
  }

  #mayGoOut(type: string): boolean {
    return this.#options?.outgoingMessageTypes.includes(type) ?? false;
  }
}

export const parentWindow = new ParentWindow();
