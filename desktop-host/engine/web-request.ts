/*
 * Holds one hook for outgoing headers and one for incoming headers, and translates between the
 * engine's paused requests and the details those hooks receive. Registering again replaces the
 * earlier hook. On the way out the result is the set of headers to send; on the way back it is
 * either nothing or a replacement for status and headers.
 */
import { toEngineOrigin } from "./own-scheme.ts";
import type { PausedRequest } from "./paused-request.ts";

type Headers = Record<string, string>;
interface RequestDetails {
  id: number;
  url: string;
  method: string;
  resourceType: string;
  requestHeaders: Headers;
}
interface ResponseDetails {
  id: number;
  url: string;
  method: string;
  statusCode: number;
  responseHeaders?: Record<string, string[]>;
}
interface ResponseChange {
  responseHeaders?: Record<string, string | string[]>;
  statusLine?: string;
}
type Hook<Details, Change> = (details: Details, callback: (change: Change) => void) => void;

/** The shell's names for what the engine loads. */
const resourceTypes: Record<string, string> = {
  Fetch: "xhr",
  Font: "font",
  Image: "image",
  Media: "media",
  Script: "script",
  Stylesheet: "stylesheet",
  XHR: "xhr",
};

/** All our hooks answer at once; a change that comes later than that is not waited for. */
function callHook<Details, Change>(hook: Hook<Details, Change> | undefined, details: Details): Change | undefined {
  // Stays undefined when there is no hook or the hook has not called back by the time it returns;
  // the callers take that as no change.
  let change: Change | undefined;
  hook?.(details, answer => {
    change = answer;
  });
  return change;
}

/**
 * The first run of digits becomes the number: "job-12.0" gives 12, and an id without digits gives
 * 0.
 */
const numberOf = (requestId: string) => Number(/\d+/.exec(requestId)?.[0] ?? 0);

/** The one place where headers join or leave the requests of a session. */
export class WebRequest {
  #onRequest: Hook<RequestDetails, { requestHeaders?: Headers }> | undefined;
  #onResponse: Hook<ResponseDetails, ResponseChange> | undefined;

  onBeforeSendHeaders(hook: Hook<RequestDetails, { requestHeaders?: Headers }>): void {
    this.#onRequest = hook;
  }

  onHeadersReceived(hook: Hook<ResponseDetails, ResponseChange>): void {
    this.#onResponse = hook;
  }

  get changesAnswers(): boolean {
    return this.#onResponse !== undefined;
  }

  requestHeaders(requestId: string, url: string, method: string, headers: Headers, engineType = ""): Headers {
    const resourceType = resourceTypes[engineType] ?? "other";
    // The hook gets a copy of the headers, so editing its details has no effect unless it hands
    // the headers to the callback.
    const details = { id: numberOf(requestId), url, method, resourceType, requestHeaders: { ...headers } };
    return callHook(this.#onRequest, details)?.requestHeaders ?? headers;
  }

  /** Nothing when the answer stays as it is. */
  answer({ requestId, request, responseStatusCode = 0, responseHeaders = [] }: PausedRequest) {
    const grouped: Record<string, string[]> = {};
    // Repeated names are gathered in order: two "set-cookie" entries become one key with two
    // values.
    for (const { name, value } of responseHeaders) grouped[name] = [...(grouped[name] ?? []), value];
    const { url, method } = request;
    const details = { id: numberOf(requestId), url, method, statusCode: responseStatusCode, responseHeaders: grouped };
    const { responseHeaders: changed, statusLine } = callHook(this.#onResponse, details) ?? {};
    // The headers decide: a hook that gives only a status line changes nothing.
    if (!changed) return undefined;
    // The code is the second word of the status line, so "HTTP/1.1 204 No Content" gives 204;
    // without a line the old status stays. Lists are spread into one entry per value again, and a
    // value equal to our own origin is put in the engine's form.
    return {
      responseCode: Number(statusLine?.split(" ")[1] ?? responseStatusCode),
      responseHeaders: Object.entries(changed).flatMap(([name, values]) =>
        [values].flat().map(value => ({ name, value: toEngineOrigin(value) })),
      ),
    };
  }
}
