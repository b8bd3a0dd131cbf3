/*
 * Runs the navigation functions against a real store and a fake history that records each push and
 * replace. The fake also updates its location and tells its listeners, so the code that reads the
 * current chat or the previous place sees the result of a move at once. Before each test the store
 * is rebuilt, the history registered and the recorded moves cleared.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import type { AppHistory } from "#www/foundations/navigation/app-history.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { authIdActions } from "#www/state/slices/auth-id.ts";
import { makeChat, me } from "#www/state/test-support/records.ts";
import {
  getCurrentChatId,
  leaveMeetingRoute,
  navigateToChat,
  navigateToPath,
  navigateToRoot,
  onRouteReset,
} from "./navigate.ts";
import { registerHistory } from "./register-history.ts";

/**
 * Hoisted because the mock factory below is moved above the imports and needs this object. The
 * functions made by go may name page before its declaration, as they run only later.
 */
const page = vi.hoisted(() => {
  const listeners = new Set<(update: unknown) => void>();
  const go = (action: string) => (path: string, state?: unknown) => {
    page.moves.push([action, path, state]);
    // The location changes before the listeners run, so that a listener asking for the current
    // place gets the new one.
    page.history.location = { pathname: path, hash: "", search: "", key: "", state };
    for (const listener of listeners) listener({ location: page.history.location, action });
  };
  const page = {
    moves: [] as unknown[][],
    history: {
      location: { pathname: "/", hash: "", search: "", key: "", state: undefined as unknown },
      listen: (listener: (update: unknown) => void) => listeners.add(listener),
      push: go("push"),
      replace: go("replace"),
    },
  };
  return page;
});
vi.mock("#www/foundations/navigation/app-history.ts", () => ({ getAppHistory: () => page.history }));

const pair = makePrivateChatId("ann", me);

// The store must be in place before registering and navigating, which may look up chats in it.
// Listeners from earlier tests stay on, but the first to run updates the shared visited locations
// and the rest then see an unchanged path. Going to "/start" gives each test a neutral beginning,
// and that move is wiped from the record.
beforeEach(() => {
  const store = createAppStore();
  setAppStore(store);
  store.dispatch(authIdActions.set(me));
  store.dispatch(
    sharedActions.updateHistory({ chats: [makeChat(pair), makeChat("g.0.one", { alias: "news", invite_hash: "h" })] }),
  );
  registerHistory(page.history as unknown as AppHistory);
  navigateToPath("/start");
  page.moves.length = 0;
});

describe("navigation", () => {
  // Ann's private chat is in the store, so her guid becomes a chat path; Bob's is not, so the link
  // keeps his guid although the chat id can still be derived. An unknown nickname still navigates,
  // but to no chat.
  it.each([
    { target: { chatId: "g.0.one" }, path: "/chats/g.0.one", chatId: "g.0.one" },
    { target: { guid: "ann" }, path: `/chats/${pair}`, chatId: pair },
    { target: { guid: "bob" }, path: "/user/bob", chatId: makePrivateChatId("bob", me) },
    { target: { alias: "news" }, path: "/c/news", chatId: "g.0.one" },
    { target: { inviteHash: "h" }, path: "/join/h", chatId: "g.0.one" },
    { target: { nickname: "nobody" }, path: "/staff/nobody", chatId: undefined },
    { target: { chatId: "g.0.one", anchorTimestamp: 5 }, path: "/chats/g.0.one/5", chatId: "g.0.one" },
  ])("opens $target", ({ target, path, chatId }) => {
    navigateToChat(target);
    expect(page.moves).toEqual([["push", path, undefined]]);
    expect(getCurrentChatId()).toBe(chatId);
  });

  it("tells where it already is instead of going there again, and marks redirects", () => {
    const reset = vi.fn();
    onRouteReset.addListener(reset);
    navigateToChat({ chatId: "g.0.one" });
    // The path equals the current one, so this call fires the reset signal and records no move.
    navigateToChat({ chatId: "g.0.one" });
    expect(reset).toHaveBeenCalledOnce();
    navigateToRoot({ redirect: true });
    expect(page.moves).toEqual([
      ["push", "/chats/g.0.one", undefined],
      ["replace", "/", { redirected: true }],
    ]);
    expect(getCurrentChatId()).toBeUndefined();
  });

  it("leaves a meeting for the place it was joined from", () => {
    navigateToChat({ chatId: "g.0.one" });
    navigateToPath("/meeting");
    leaveMeetingRoute();
    expect(getCurrentChatId()).toBe("g.0.one");
  });
});
