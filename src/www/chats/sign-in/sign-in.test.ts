/*
 * Checks the tab way of signing in: the address that is opened, the messages obeyed afterwards,
 * and a blocked tab. The window and BroadcastChannel are replaced by fakes for each test.
 * Listeners that the controller adds to its channel land in one shared list, through which receive
 * plays the account page.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { takeAutoJoin } from "#www/chats/commands/auto-join.ts";
import { IdgateLoginController } from "./idgate-login-controller.ts";

const origin = "https://chat.test";
/**
 * The search names authType twice and get returns the first, "new", so the controller takes the
 * way of the tab and not of the parent window.
 */
const pageLocation = {
  origin,
  href: `${origin}/app?lang=en`,
  pathname: "/app",
  search: "?lang=en&authType=new&authType=own",
  replace: vi.fn(),
  reload: vi.fn(),
};
const account = { close: vi.fn() };
/**
 * Typed to allow null, so that a test can play a browser that blocks the tab.
 */
const open = vi.fn((_url: string): object | null => account);
const listeners: ((event: { data: unknown }) => void)[] = [];
const receive = (type: string, payload?: unknown) => {
  for (const listener of listeners) listener({ data: { type, payload } });
  // Navigation may wait on a timer after the log, so the timers run before a test looks.
  vi.runAllTimers();
};

const makeUrl = (returnUrl: string) => `https://account.test/?retpath=${encodeURIComponent(returnUrl)}`;
const controller = () =>
  new IdgateLoginController({
    getIdgateAuthUrl: makeUrl,
    getIdgateChangeLoginUrl: makeUrl,
    getIdgateSSOExpiredAuthUrl: makeUrl,
  });

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("window", {
    location: pageLocation,
    open,
    addEventListener: () => {},
    removeEventListener: () => {},
  });
  vi.stubGlobal(
    "BroadcastChannel",
    class {
      addEventListener = (_: string, listener: (typeof listeners)[number]) => listeners.push(listener);
      /**
       * Empties the list, so a closed channel hears nothing more.
       */
      close = () => listeners.splice(0);
    },
  );
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
  // Forgets earlier calls, which "not.toHaveBeenCalled" depends on.
  vi.clearAllMocks();
  listeners.splice(0);
});

it("returns to the page with what is to be opened after the sign-in", () => {
  controller().requestAuthorization({
    inviteHash: "H",
    autoJoin: true,
    cgiParams: { text: "a b", x: undefined },
    login: "ann",
  });
  // If no tab was opened, the empty string makes new URL throw and the test fails here.
  const url = new URL(open.mock.calls[0]?.[0] ?? "");
  // Reading retpath undoes one level of encoding, which leaves a whole address to parse.
  const back = new URL(url.searchParams.get("retpath") ?? "");
  expect(url.searchParams.get("login")).toBe("ann");
  expect(Object.fromEntries(back.searchParams)).toMatchObject({
    lang: "en",
    "invite-hash": "H",
    "cgi-params": "text=a%20b&x=",
    build: "idgate-done",
  });
  // The hash is made anew each time, so just its form is checked: 19 hex digits or dashes.
  expect(back.searchParams.get("auto-join-hash")).toMatch(/^[0-9a-f-]{19}$/);
});

it("lets nobody join who did not ask for it", () => {
  // The invite was not remembered with this hash, so knowing the invite alone is not enough.
  expect(takeAutoJoin("H", "guessed")).toBe(false);
});

it("goes only to pages of its own when the sign-in is done", () => {
  controller().requestAuthorization({});
  // Begins with the page's own origin as text but has another host, so comparing prefixes would
  // let it through.
  receive("replace", "https://chat.test.evil.test/");
  receive("replace", "not a url");
  expect(pageLocation.replace).not.toHaveBeenCalled();
  receive("replace", `${origin}/next`);
  expect(pageLocation.replace).toHaveBeenCalledWith(`${origin}/next`);
});

it("leaves no channel behind when the browser opens no window", () => {
  open.mockReturnValueOnce(null);
  controller().requestAuthorization({});
  // A channel would have added its listener to the list.
  expect(listeners).toEqual([]);
});
