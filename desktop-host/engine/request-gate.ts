/*
 * Settles a request that the engine has paused by telling it to fulfil, fail or continue it. The
 * cases are tried in a fixed order: answers first, then the host's own addresses, the navigation
 * check, the own scheme, and last the network, where the session's header hook runs. A request
 * sent on with interceptResponse comes back to pass a second time, now with a status or an error,
 * and takes the path for answers.
 */
import type { WebContents } from "#host/windows/web-contents.ts";
import { fromEngineUrl, isOwnUrl } from "./own-scheme.ts";
import { isAnswered, type PausedRequest } from "./paused-request.ts";
import type { Session } from "./session.ts";

const hostPages = "https://files/.host/";
/** Without the link the engine asks for an icon. */
export const emptyPage = '<!doctype html><link rel="icon" href="data:,">';

/** Where a page that is blocked asks the main process. */
export const questionAddress = `${hostPages}ask`;

type Send = (method: string, params: object) => Promise<unknown>;

/**
 * The caller gives the name in lower case; of repeated headers the first one counts.
 */
const find = (headers: PausedRequest["responseHeaders"], name: string) =>
  headers?.find(header => header.name.toLowerCase() === name)?.value;

/** Decides what becomes of each request of a session's pages, frames and workers. */
export class RequestGate {
  readonly #session: Session;
  readonly #send: Send;

  constructor(session: Session, send: Send) {
    this.#session = session;
    this.#send = send;
  }

  async pass(paused: PausedRequest): Promise<void> {
    const isPage = paused.resourceType === "Document";
    // The map is keyed by main frames, so a document in a subframe finds nothing here and skips
    // the navigation check below.
    const contents = isPage ? this.#session.pages.get(paused.frameId) : undefined;
    if (isAnswered(paused)) return this.#passAnswer(paused, contents);
    const { requestId, request } = paused;
    // Comes before the prefix test, because this address starts with hostPages too and would get a
    // page instead of an answer.
    if (request.url === questionAddress) {
      return this.#answer(requestId, new Response(this.#session.answerQuestion(request.postData ?? "")));
    }
    if (request.url.startsWith(hostPages)) {
      const headers = { "content-type": "text/html; charset=utf-8" };
      return this.#answer(requestId, new Response(contents?.hostPage ?? emptyPage, { headers }));
    }
    if (contents && !contents.mayNavigate(request.url, paused.redirectedRequestId !== undefined)) {
      await this.#send("Fetch.failRequest", { requestId, errorReason: "Aborted" });
      return;
    }
    const own = fromEngineUrl(request.url);
    if (own !== request.url) {
      const { method, headers } = request;
      return this.#answer(requestId, await this.#session.serveOwnScheme(new Request(own, { method, headers })));
    }
    const { webRequest } = this.#session;
    const { url, method } = request;
    const headers = webRequest.requestHeaders(requestId, url, method, request.headers, paused.resourceType);
    await this.#send("Fetch.continueRequest", {
      requestId,
      ...(webRequest.changesAnswers && { interceptResponse: true }),
      headers: Object.entries(headers).map(([name, value]) => ({ name, value })),
    });
  }

  async #passAnswer(paused: PausedRequest, contents: WebContents | undefined): Promise<void> {
    const location = find(paused.responseHeaders, "location");
    // A redirect to the own scheme aborts the navigation and reports nothing: this is the only trace of it.
    if (contents && location && isOwnUrl(location)) contents.emit("did-navigate", {}, location);
    // A request that failed has an error reason but no status; it goes on without the hook being
    // called.
    const changed = paused.responseStatusCode ? this.#session.webRequest.answer(paused) : undefined;
    await this.#send("Fetch.continueResponse", { requestId: paused.requestId, ...changed });
  }

  async #answer(requestId: string, response: Response): Promise<void> {
    // The body is read whole, because it travels as base64 text inside one command.
    const body = Buffer.from(await response.arrayBuffer());
    await this.#send("Fetch.fulfillRequest", {
      requestId,
      responseCode: response.status,
      responseHeaders: [...response.headers].map(([name, value]) => ({ name, value })),
      body: body.toString("base64"),
    });
  }
}
