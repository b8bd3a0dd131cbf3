/*
 * Runs the transport against a real HTTP server on the loopback interface, so that headers, bodies
 * and broken connections are those of actual requests. A test sets `answer`, which picks a reply
 * from the request and its index, and then checks what `requests`, `delays` and `reports` have
 * gathered. These are shared by the module and emptied before each test, so the tests must run one
 * after another, while `answer` stays until it is replaced. A test that clears `requests` midway
 * also starts the index again at 0.
 */
import { once } from "node:events";
import { createServer, type IncomingMessage } from "node:http";
import type { AddressInfo } from "node:net";
import { type AxiosError, CanceledError } from "axios";
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { createCancelTokenSource } from "#shared/async/cancellation.ts";
import { setErrorCounter } from "#www/foundations/telemetry/error-counter.ts";
import { until } from "#www/transport/test-support/page-stub.ts";
import { createBucketMethods } from "./bucket-methods.ts";
import { toRegistryApiError } from "./registry-error.ts";
import { RegistryTransport } from "./registry-transport.ts";

type Answer = { status?: number; body?: unknown; headers?: Record<string, string> };
type Received = { path: string; method: string; headers: IncomingMessage["headers"]; body: string };

let requests: Received[] = [];
let answer: (request: Received, index: number) => Answer | undefined = () => ({});

const server = createServer(async (request, response) => {
  let body = "";
  for await (const chunk of request) body += chunk;
  const { url: path = "", method = "", headers } = request;
  const received = { path, method, headers, body };
  // Recorded before the answer is chosen, so that a request whose connection is cut still counts.
  requests.push(received);
  const given = answer(received, requests.length - 1);
  // No answer cuts the connection, which the client sees as a network error without a response.
  if (!given) {
    request.socket.destroy();
    return;
  }
  response.writeHead(given.status ?? 200, { "content-type": "application/json", ...given.headers });
  response.end(method === "HEAD" ? undefined : JSON.stringify(given.body ?? { data: "done" }));
});
// Port 0 lets the system choose a free port, which `address()` can give only after `listening`.
server.listen(0, "127.0.0.1");
await once(server, "listening");
const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

const reports: (string | undefined)[] = [];
const createTransport = (params = {}) =>
  new RegistryTransport({ apiUrl: `${origin}/api/`, csrfTokenUrl: `${origin}/csrf/`, ...params });
const refusal = (status: number, code: unknown, text = ""): Answer => ({
  status,
  body: { status: "error", data: { code, text } },
});

/** The pauses that were asked for; none is made. */
let delays: number[] = [];
// Vitest lifts this call above the imports; `delays` is read only when a wait is asked for, by
// which time it is set.
vi.mock("./wait-or-cancel.ts", () => ({
  async waitOrCancel(delay: number, signal?: AbortSignal) {
    delays.push(delay);
    await new Promise(resolve => setImmediate(resolve));
    if (signal?.aborted) throw new CanceledError();
  },
}));

/** The result, or the error in its place. */
const settle = <T>(promise: Promise<T>): Promise<unknown> => promise.catch(error => error);

beforeEach(() => {
  delays = [];
  // With 0.5 the random part of the back-off is 0.3 * (2 * 0.5 - 1) = 0, so the pauses are exact.
  vi.spyOn(Math, "random").mockReturnValue(0.5);
  requests = [];
  reports.length = 0;
  setErrorCounter({ logError: (_, fields) => reports.push(fields.sourceMethod), logEventString: () => {} });
});

afterEach(() => {
  vi.restoreAllMocks();
  setErrorCounter(undefined);
});

afterAll(() => void server.close());

test("a call is one form field, and gives the data of the answer", async () => {
  answer = () => ({ body: { data: { users: [] } } });
  // A null `orgId` still sends its header, as the text "null"; only undefined leaves it out.
  const transport = createTransport({ apiVersion: 5, applicationId: "web", serviceId: 28, orgId: null });
  await expect(settle(transport.request("get_users", { guids: ["a"] }))).resolves.toEqual({ users: [] });
  const [{ body = "", headers = {} } = {}] = requests;
  expect(body).toContain('name="request"');
  expect(body).toContain('{"method":"get_users","params":{"guids":["a"]}}');
  expect(headers).toMatchObject({
    "x-version": "5",
    "x-application-id": "web",
    "x-origin-service-id": "28",
    "x-zw-organization-id": "null",
    "x-request-attempt": "0",
  });
});

test("a broken server is asked three times with growing pauses, and reported once", async () => {
  answer = () => ({ status: 503 });
  const error = await settle(createTransport().request("get_users"));
  expect(toRegistryApiError(error)).toMatchObject({ status: 503, code: "unknown" });
  // (2 ** 1 - 1) / 2 * 1000 = 500 and (2 ** 2 - 1) / 2 * 1000 = 1500; the third attempt is the
  // last, so no pause follows it.
  expect(delays).toEqual([500, 1500]);
  expect(new Set(requests.map(({ headers }) => headers["x-request-id"])).size).toBe(1);
  // Waits past the 1000 ms after which the retry stage would make its own report, to show that
  // `#report` took it back.
  await new Promise(resolve => setTimeout(resolve, 1100));
  expect(reports).toEqual(["RegistryTransport:request"]);

  answer = () => refusal(404, "user_not_found", "Nobody");
  requests = [];
  const refused = await settle(createTransport().request("get_users"));
  expect(toRegistryApiError(refused)).toMatchObject({ status: 404, code: "user_not_found", text: "Nobody" });
  expect(requests).toHaveLength(1);
  expect((refused as AxiosError).config?.timeout, "no call may stay open for ever").toBeGreaterThan(0);
});

// "2" gives 2 * 1000 = 2000 ms, "120" is cut from 120000 to 30000, and "soon" is neither a number
// nor a date, so the first back-off of 500 applies.
test.each([
  ["2", 2000],
  ["120", 30000],
  ["soon", 500],
])("a limited request waits as the answer says: %s", async (retryAfter, delay) => {
  answer = (_, index) => (index === 0 ? { status: 429, headers: { "retry-after": retryAfter } } : {});
  await settle(createTransport().requestWithConfig({ url: `${origin}/x`, retryOnRateLimit: true }));
  expect(delays).toEqual([delay]);
});

test("a session is renewed once for each request, then the refusal stands", async () => {
  answer = ({ path }) => (path === "/update" ? { body: { status: "ok" } } : refusal(401, { errorCode: "need_reset" }));
  const transport = createTransport({ idgateUpdateUrl: `${origin}/update` });
  expect(await settle(transport.request("get_users"))).toMatchObject({ status: 401 });
  // The second 401 finds `__isReauthenticated` set, so there is no second visit to `/update`.
  expect(requests.map(({ path }) => path)).toEqual(["/api/", "/update", "/api/"]);

  requests = [];
  answer = ({ path }) =>
    path === "/update" ? { body: { status: "error" } } : refusal(401, { errorCode: "need_reset" });
  expect(await settle(transport.request("get_users"))).toMatchObject({ response: { status: 401 } });
  // A failed renewal throws the first 401 again without a resend: one call and one visit to
  // `/update`.
  expect(requests).toHaveLength(2);
});

test("parallel requests with one stale token all pass with the next one", async () => {
  let token = 1;
  answer = ({ path, headers }) => {
    if (path === "/csrf/") return { body: { token: `t${token}` } };
    return headers["x-csrf-token"] === "t2" ? {} : refusal(403, "bad_csrf_token");
  };
  const transport = createTransport({ csrfTokenEnabled: true });
  // Fetches `t1` first, so that the three calls start with a token that the server refuses from
  // then on.
  await settle(transport.getCsrfToken());
  token = 2;
  const calls = ["a", "b", "c"].map(method => transport.request(method));
  expect(await settle(Promise.all(calls))).toEqual(["done", "done", "done"]);
  expect(requests.filter(({ path }) => path === "/csrf/")).toHaveLength(2);

  token = 3;
  requests = [];
  answer = ({ path }) => (path === "/csrf/" ? { body: { token: "t4" } } : refusal(403, "bad_csrf_token"));
  expect(await settle(transport.request("a"))).toMatchObject({ response: { status: 403 } });
  // When no token helps, the first attempt and two resends are all that is sent.
  expect(requests.filter(({ path }) => path === "/api/")).toHaveLength(3);
});

test("an upload goes on from where the network broke off", async () => {
  const file = new Blob(["0123456789"]);
  answer = ({ method }, index) => {
    // The PUT at index 0 and the HEADs at 1 and 2 lose their connection; the HEAD at 3 reports 4
    // stored bytes, so the rest starts at byte 4.
    if (method === "HEAD") return index < 3 ? undefined : { headers: { "content-length": "4" } };
    return index === 0 ? undefined : { headers: { location: "disk:/plan" } };
  };
  const response = await settle(createTransport().diskHttpPut(`${origin}/disk`, file));
  expect(response).toMatchObject({ headers: { location: "disk:/plan" } });
  const puts = requests.filter(({ method }) => method === "PUT");
  expect(puts.map(({ headers }) => headers["content-range"])).toEqual(["bytes 0-9/10", "bytes 4-9/10"]);
  expect(puts[1]?.body).toBe("456789");

  requests = [];
  answer = () => undefined;
  const { token, cancel } = createCancelTokenSource();
  const upload = createTransport().diskHttpPut(`${origin}/disk`, file, { cancelToken: token });
  // Handles a rejection that comes before `settle` takes hold of the promise, which would
  // otherwise count as unhandled.
  upload.catch(() => {});
  await until(() => requests.length > 1);
  cancel();
  expect(createTransport().isCancelled(await settle(upload))).toBe(true);
});

test("a call that waits for the connection can be cancelled", async () => {
  const { token, cancel } = createCancelTokenSource();
  const waitOnlineTokenProvider = () => new Promise(() => {});
  const waiting = createTransport().request("get_users", {}, { waitOnlineTokenProvider, cancelToken: token });
  cancel();
  expect(createTransport().isCancelled(await settle(waiting))).toBe(true);
});

test("a bucket that another device changed first is rebased on its value, once", async () => {
  const buckets = createBucketMethods(createTransport());
  const fresh = { bucket_name: "folders", bucket_value: ["theirs"], version: 7 };
  answer = ({ body }) => {
    if (body.includes("get_bucket")) return { body: { data: { buckets: [fresh] } } };
    // Version 5 is refused as out of date; only a write based on the fetched version 7 passes.
    return body.includes('"version":7')
      ? { body: { data: { buckets: [] } } }
      : refusal(409, "object_version_is_mismatch");
  };
  const rebase = (value: unknown) => [...(value as string[]), "mine"];
  await settle(buckets.setBucket("folders", ["mine"], 5, { rebase }));
  expect(requests.at(-1)?.body).toContain('"bucket_value":["theirs","mine"],"version":7');
  requests = [];
  // Without `rebase` the 409 goes to the caller after a single request.
  expect(await settle(buckets.setBucket("folders", ["mine"], 5))).toMatchObject({ response: { status: 409 } });
  expect(requests).toHaveLength(1);
});
