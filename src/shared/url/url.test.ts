import { expect, test } from "vitest";
import { buildUrl, getTld, isSameSite, parseUrl, replaceTld, withTldOf } from "./parse-url.ts";
import { appendQuery, parseQueryString, queryStringWithMark, safeDecodeURIComponent } from "./query-string.ts";
import { fillTld, resolveTld } from "./top-level-domains.ts";

test("takes an address apart and puts it together again", () => {
  const url = "https://anna:secret@host.example:8080/a/b?x=1&x=2&y#part";
  const parsed = parseUrl(url);
  expect(parsed).toMatchObject({
    scheme: "https",
    username: "anna",
    password: "secret",
    hostname: "host.example",
    port: "8080",
    path: "/a/b",
    queryParams: { x: ["1", "2"], y: "" },
    fragment: "#part",
  });
  expect(buildUrl(parsed)).toBe(url);
  expect(parseUrl("http://[::1]:80/")).toMatchObject({ hostname: "[::1]", port: "80" });
  expect(parseUrl("no address")).toMatchObject({ scheme: "", path: "" });
});

test("reads and writes queries", () => {
  expect(parseQueryString("?a+b=c%20d=e&%=1&&broken=%zz")).toEqual({ "a b": "c d=e", "": "1", broken: "" });
  expect(queryStringWithMark({ a: 0, b: "x y", c: ["1", "2"] })).toBe("?a&b=x%20y&c=1&c=2");
  expect([queryStringWithMark({}), queryStringWithMark({}, { addQueryMarkIfEmpty: true })]).toEqual(["", "?"]);
  expect(appendQuery("/a?b", { c: 0, d: null, e: "", f: [1, undefined] })).toBe("/a?b&c=0&f=1");
  expect(appendQuery("/a", { d: undefined })).toBe("/a");
  expect(safeDecodeURIComponent("%zz")).toBe("%zz");
});

test("knows domains and sites", () => {
  expect([replaceTld("a.ru", "com"), replaceTld("a.R2", "com"), getTld("https://a.example.org/x")]).toEqual([
    "a.com",
    "a.R2",
    "org",
  ]);
  expect(withTldOf("https://a.org", "https://b.com/c")).toBe("https://b.org/c");
  expect([resolveTld("messenger.com.tr"), resolveTld("messenger.net"), resolveTld("files")]).toEqual([
    "com.tr",
    "ru",
    "ru",
  ]);
  expect(fillTld("a.{tld}", "$&")).toBe("a.$&");
  const site = { currentOrigin: "https://chat.a.com.tr", currentTld: "com.tr", parentOrigin: "https://www.a.com.tr" };
  expect([isSameSite(site), isSameSite({ ...site, parentOrigin: "https://b.com.tr" })]).toEqual([true, false]);
});
