/*
 * Checks which handler a location reaches and with which parameters. Each handler here returns its
 * own name with what it was given, so one expected value covers both.
 */
import { expect, test } from "vitest";
import { createRouteMatcher, isChatScreenLocation } from "./route-table.ts";

const named =
  (name: string) =>
  (params = {}) => [name, params];

const match = createRouteMatcher({
  scheduledMessages: named("scheduled"),
  chats: named("chats"),
  user: named("user"),
  join: named("join"),
  alias: named("alias"),
  nickname: named("nickname"),
  autojoin: named("autojoin"),
  link: named("link"),
  stickers: named("stickers"),
  unknown: named("unknown"),
});

// The first row would also fit a chat with "scheduled" as its timestamp. "#x" has no effect
// outside "/join" and "/link", and "100%" cannot be decoded, so it stays as written.
test.each([
  ["/chats/123/scheduled", "", ["scheduled", { chatId: "123" }]],
  ["/chats/g.0.a%20b/17", "#x", ["chats", { id: "g.0.a b", timestamp: "17" }]],
  ["/chats/100%", "", ["chats", { id: "100%" }]],
  ["/join", "#h1", ["join", { hash: "h1" }]],
  ["/join/h1/5/6", "", ["join", { hash: "h1", timestamp: "5", threadMessageTimestamp: "6" }]],
  ["/autoJoin/a/h", "", ["autojoin", { autoJoinHash: "a", hash: "h" }]],
  ["/link", "#token", ["link", { token: "token" }]],
  ["/chats", "", ["unknown", {}]],
  ["/nowhere", "", ["unknown", {}]],
])("%s%s", (pathname, hash, expected) => {
  // toEqual passes over undefined keys, so rows may leave out a timestamp that the path lacks.
  expect(match({ pathname, hash })).toEqual(expected);
});

test("a chat screen is a list or a chat, not a way to join one", () => {
  const isChatScreen = (pathname: string) => isChatScreenLocation({ pathname, hash: "" });
  expect(["/", "/chats", "/c/news", "/user/1"].every(isChatScreen)).toBe(true);
  expect(["/join/h1", "/settings"].some(isChatScreen)).toBe(false);
});
