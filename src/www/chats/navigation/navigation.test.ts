/*
 * Checks the pure functions that read and build links, without a store or a history. Tables pair
 * an address with the expected result for the messenger scheme, for links found in messages and
 * for the conversion between hash and path addresses.
 */
import { describe, expect, it } from "vitest";
import { parseMessengerLink } from "./messenger-link.ts";
import { findOwnRoute } from "./open-link.ts";
import { hashUrlToPathUrl, joinRouteToUrl, normalizeRoutePath } from "./route-paths.ts";

describe("links of the messenger's own scheme", () => {
  // Settings addresses tolerate a trailing slash but no query, while the chat list ignores its
  // text parameter. An empty chat_id yields an empty target, a missing one nothing at all.
  it.each([
    ["messenger://account-settings/", { type: "accountSettings" }],
    ["messenger://account-settings?x=1", undefined],
    ["messenger://chat/list?text=hi", { type: "navigate", target: { chatList: true } }],
    ["messenger://chat/open?chat_id=a_b&text=hi", { type: "navigate", target: { chatId: "a_b", pasteText: "hi" } }],
    ["messenger://chat/open?chat_id=", { type: "navigate", target: {} }],
    ["messenger://chat/open", undefined],
    ["messenger://chat/invite_byhash?invite_hash=h", { type: "navigate", target: { inviteHash: "h" } }],
    ["messenger://user?user_id=ann", { type: "navigate", target: { guid: "ann" } }],
    ["https://chat/open?chat_id=a_b", undefined],
    ["messenger:// bad", undefined],
  ])("%s", (url, expected) => expect(parseMessengerLink(url)).toEqual(expected));
});

describe("a link in a message", () => {
  // Origin and path must both equal the site's, apart from trailing slashes, and the query is
  // ignored. A host that merely begins with "m.test" has another origin, and "#part" is an anchor
  // because a route starts with "#/".
  it.each([
    ["https://m.test/chat/#/join/abc", "/join/abc"],
    ["https://m.test/chat?lang=en#/chats/a_b", "/chats/a_b"],
    ["https://m.test/chat#part", undefined],
    ["https://m.test/#/join/abc", undefined],
    ["https://m.test.evil.example/chat#/join/abc", undefined],
    ["mailto:ann@m.test", undefined],
  ])("%s leads to the route %s", (url, route) => expect(findOwnRoute(url, ["https://m.test/chat/"])).toBe(route));
});

describe("addresses of routes", () => {
  // Join secrets move into the hash, a root route keeps the page's own path, and an ordinary
  // anchor leaves the address untouched.
  it.each([
    ["https://m.test/chat#/join/abc?x=1", "https://m.test/join?x=1#abc"],
    ["https://m.test/chat#/chats/a_b", "https://m.test/chats/a_b"],
    ["https://m.test/chat#/?x=1", "https://m.test/chat?x=1"],
    ["https://m.test/chat#part", "https://m.test/chat#part"],
  ])("turns %s into %s", (from, to) => expect(hashUrlToPathUrl(from)).toBe(to));

  // The routing mode is passed explicitly, so the result does not hang on the flag of the
  // environment.
  it("joins a route to the address of the page", () => {
    expect(joinRouteToUrl("https://m.test/chat", "/chats/x", false)).toBe("https://m.test/chat#/chats/x");
    expect(joinRouteToUrl("https://m.test/chat/", "/join#h", true)).toBe("https://m.test/chat/join#h");
  });

  it("reads nicknames behind an @", () => {
    expect(["/@ann", "@ann", "/@", "", "/chats"].map(normalizeRoutePath)).toEqual(["ann", "ann", "/", "/", "/chats"]);
  });
});
