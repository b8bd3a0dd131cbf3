/*
 * Runs the real service on a local port and talks to it over HTTP, as a client would. The tests
 * share one service and its world, so what one of them writes is there for the next. Registry
 * methods go through call, which signs in as test-anna unless told otherwise; plain fetch is used
 * where status, headers or raw bytes matter.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { privateChatId } from "#service/model/ids.ts";
import { guidOf } from "#service/seed/guid-of.ts";
import { type Service, startService } from "#service/service.ts";
import { callRegistry } from "#service/test-registry.ts";

let service: Service;
let base: string;
beforeAll(async () => {
  // Port 0 lets the system choose a free port, which is why the base address is put together only
  // after the start.
  service = await startService({ port: 0 });
  base = `http://127.0.0.1:${service.port}`;
});
afterAll(() => service.close());

const call = (method: string, params: object = {}, token = "test-anna") => callRegistry(service, token, method, params);

test("picking a person on the account page ends in the client with a token of theirs", async () => {
  // The state decodes to "s&1". Its ampersand would split the answer's parameters if it were put
  // into the redirect without being encoded again.
  const authorize = "/authorize?response_type=token&client_id=1&redirect_uri=zwchat%3A%2F%2Fopen-url&state=s%261";
  // Redirects are not followed, since their location headers are what is tested and the last one
  // leads to a scheme that fetch cannot open.
  const ask = (path: string, init: RequestInit = {}) => fetch(base + path, { redirect: "manual", ...init });
  const stranger = await ask(authorize);
  expect(stranger.headers.get("location")).toBe(`/auth?retpath=${encodeURIComponent(authorize)}`);
  expect(await (await ask(stranger.headers.get("location") ?? "")).text()).toContain("Konstantina Papadimitriou");
  const body = new URLSearchParams({ guid: guidOf("mira"), retpath: authorize });
  const chosen = await ask("/auth", { method: "POST", body });
  expect(chosen.headers.get("location")).toBe(authorize);
  // Keeps the name and value and drops the attributes after the first semicolon, as a browser does
  // when it sends a cookie back.
  const cookie = chosen.headers.get("set-cookie")?.split(";")[0] ?? "";
  const back = new URL((await ask(authorize, { headers: { cookie } })).headers.get("location") ?? "");
  expect(back.href).toMatch(/^zwchat:\/\/open-url#/);
  // The token comes in the fragment; slice takes off the "#" before the rest is parsed as
  // parameters.
  const answer = new URLSearchParams(back.hash.slice(1));
  expect(answer.get("state")).toBe("s&1");
  expect(await call("get_current_user", {}, answer.get("access_token") ?? "")).toEqual({
    status: 200,
    data: { guid: guidOf("mira") },
  });
  // Addresses outside the service are refused with 400 and not redirected to, both after signing
  // in and when handing out a token.
  expect((await ask("/auth?retpath=https%3A%2F%2Fexample.org")).status).toBe(400);
  expect((await ask("/authorize?redirect_uri=https%3A%2F%2Fexample.org", { headers: { cookie } })).status).toBe(400);
});

test("a bucket is only written over the version that was read", async () => {
  const write = (version: number) => call("set_bucket", { bucket_name: "notes", bucket_value: { a: 1 }, version });
  const first = await write(0);
  const [bucket] = first.data.buckets as [{ version: number }];
  // The first write has moved the version on from 0, so the same call is stale the second time.
  expect(await write(0)).toMatchObject({ status: 409, data: { code: "object_version_is_mismatch" } });
  expect(await write(bucket.version)).toMatchObject({ status: 200 });
  // Asks with the version from before the second write, so the bucket counts as newer and comes
  // back one version higher.
  const newer = await call("get_buckets", { max_version: bucket.version });
  expect(newer.data.buckets).toMatchObject([{ bucket_name: "notes", version: bucket.version + 1 }]);
});

test("files go to the members of their chat, whole or in part", async () => {
  // The picture's id is taken from the seeded messages. Messages without an image give an empty
  // list, which flatMap drops.
  const [image] = [...service.world.chats.values()].flatMap(chat =>
    chat.record.name === "Reading room fit-out"
      ? chat.messages.flatMap(({ plain }) => plain?.Image?.FileInfo?.Id ?? [])
      : [],
  );
  const get = (token: string, headers = {}) =>
    fetch(`${base}/${image}?size=middle`, { headers: { authorization: `OAuth ${token}`, ...headers } });
  const whole = await (await get("test-mira")).text();
  expect(whole).toMatch(/^<svg/);
  // Positions 1 to 3 of "<svg" are "svg", which shows that both ends of the range are included.
  const part = await get("test-mira", { range: "bytes=1-3" });
  // whole.length counts characters while the header counts bytes, so this comparison needs a
  // drawing of plain ASCII.
  expect([part.status, await part.text(), part.headers.get("content-range")]).toEqual([
    206,
    "svg",
    `bytes 1-3/${whole.length}`,
  ]);
  expect((await get("test-mira", { range: "bytes=-6" })).status).toBe(206);
  expect((await get("test-mira", { range: "bytes=9999999-" })).status).toBe(416);
  // A known person outside the chat gets 403, while a token that belongs to nobody gets 401.
  expect((await get("test-helpdesk")).status).toBe(403);
  expect((await get("wrong")).status).toBe(401);
});

test("an upload that broke off goes on where it stopped", async () => {
  const headers = { authorization: "OAuth test-anna" };
  const { data } = await call("upload_to_disk", { files: [{ name: "plan.txt", size: 10, upload_id: "1" }] });
  const [{ upload_url }] = data.files as [{ upload_url: string }];
  // Only the path is kept, because the test has to reach the service at its own port.
  const url = base + new URL(upload_url).pathname;
  const put = (body: string, range: string) =>
    fetch(url, { method: "PUT", body, headers: { ...headers, "content-range": range } });
  // The range promises ten bytes but five are sent, which stands for a broken connection. With 5
  // of 10 held there is no location yet.
  expect((await put("12345", "bytes 0-9/10")).headers.get("location")).toBeNull();
  expect((await fetch(url, { method: "HEAD", headers })).headers.get("content-length")).toBe("5");
  const location = (await put("67890", "bytes 5-9/10")).headers.get("location");
  const chat_id = privateChatId(guidOf("anna"), guidOf("mira"));
  // The location of the finished upload is what turns it into a file of the chat.
  const added = await call("add_files", { chat_id, files: [{ location }] });
  const [{ id }] = added.data.files as [{ id: string }];
  expect(await (await fetch(`${base}/${id}?attach=true`, { headers })).text()).toBe("1234567890");
});

test("pages of other sites neither read nor order anything", async () => {
  // The second origin begins with a known host and so tests that the end of the name is checked
  // too. "null" is what browsers send for pages without an origin of their own, such as sandboxed
  // ones.
  for (const origin of ["https://evil.example", "https://messenger.test.evil.example", "null"]) {
    const answer = await fetch(`${base}/control/rate-limit`, { method: "POST", headers: { origin }, body: "{}" });
    expect([answer.status, answer.headers.get("access-control-allow-origin")]).toEqual([403, null]);
  }
});

test("broken and oversized requests are refused in the registry's form", async () => {
  const post = (body: string, type = "application/json") =>
    fetch(`${base}/api/`, {
      method: "POST",
      body,
      headers: { authorization: "OAuth test-anna", "content-type": type, origin: "zwchat://files" },
    });
  expect((await post("x".repeat(2_000_000))).status).toBe(413);
  expect((await post("{")).status).toBe(400);
  expect((await post("{", "multipart/form-data")).status).toBe(400);
  // Plain objects inherit a property of this name, so a careless lookup in a table of methods
  // would find something.
  const unknown = await post('{"method":"constructor"}');
  expect(await unknown.json()).toMatchObject({ status: "error", data: { code: "unknown_method" } });
  // Refusals need this header as well, or the page could not read why it was refused.
  expect(unknown.headers.get("access-control-allow-origin")).toBe("zwchat://files");
  expect((await call("get_current_user", {}, "wrong")).status).toBe(401);
});
