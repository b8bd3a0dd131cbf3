/*
 * Tests of the phone modules: number formatting, discovery statuses, the trip to the account
 * service and the polling for a new number. Browser windows are replaced by plain objects whose
 * listeners land in a shared array, so a test can send events by hand and see what is left over.
 * The polling tests run a real store against a mocked `requestUser` under fake timers.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import type { AppStore } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { bindPhoneNumber } from "./bind-phone.ts";
import { toDiscoveryStatus } from "./discovery-status.ts";
import { buildPhoneEditUrls, notifyPhoneEdited, openPhoneEditWindow } from "./phone-edit.ts";
import { formatPhoneNumber, isPhoneNumber } from "./phone-number.ts";

// The store is created without a browser page, so the history it may ask for is a fixed location.
vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

describe("a phone number", () => {
  it.each([
    ["8 (916) 123-45-67", true, "8 916 123-45-67"],
    ["+79161234567", true, "+7 916 123-45-67"],
    ["+123456789012", true, "+12 345 678-90-12"],
    ["+79161234567", false, "+7 916 <sup>*</sup><sup>*</sup><sup>*</sup>-<sup>*</sup><sup>*</sup>-67"],
  ])("%s, digits shown: %s, reads %s", (phone, showDigits, text) => {
    expect(formatPhoneNumber(phone, showDigits)).toBe(text);
  });

  it("has 11 to 13 digits and nothing but signs between them", () => {
    // Only the first passes: the second has 10 digits, the third holds a letter and the fourth has
    // 14 digits.
    expect(["+7 (916) 123-45-67", "9161234567", "+7916123456a", "+79161234567890"].map(isPhoneNumber)).toEqual([
      true,
      false,
      false,
      false,
    ]);
  });
});

it("is discoverable only where an account is named", () => {
  const user = { guid: "a", display_name: "Ann" } as never;
  // Without a user even `bound_to_current` must read as `not_bound`.
  expect(toDiscoveryStatus({ state: "bound_to_current" })).toEqual({ status: "not_bound" });
  expect(toDiscoveryStatus({ state: "bound_to_another", user })).toMatchObject({ account: { name: "Ann" } });
});

describe("changing the phone at the account service", () => {
  const urls = { entryUrl: "https://account.test/", callbackOrigin: "https://chat.test" };
  const opened = { closed: false, focus: vi.fn() };
  let listeners: ((event: object) => void)[] = [];
  const page = (result: object | null) =>
    ({
      open: () => result,
      addEventListener: (_: string, listener: never) => listeners.push(listener),
      removeEventListener: (_: string, listener: never) => {
        // Filtering makes a new array, so a listener may remove itself while the old one is still
        // being walked.
        listeners = listeners.filter(each => each !== listener);
      },
    }) as never;

  it("comes back to the page of this platform", () => {
    const options = { mode: "edit", login: "a b", callbackOrigin: "https://chat.test", callbackPathname: "/x" };
    const { entryUrl, callbackOrigin } = buildPhoneEditUrls({ ...options, platform: "web" });
    expect(callbackOrigin).toBe("https://chat.test");
    // The callback lies two layers deep: the entry address holds the account address, and that one
    // holds the callback. Reading `searchParams` takes off one layer of encoding each time.
    const account = new URL(new URL(entryUrl).searchParams.get("retpath") ?? "");
    expect(account.searchParams.get("retpath")).toBe("https://chat.test/phone-edit-done?platform=web&mode=edit");
  });

  it("ends with the signal on the desktop, and with a message of the opened window elsewhere", () => {
    const onDone = vi.fn();
    // No platform is given, so the desktop default applies, and a null window must not end the
    // wait.
    openPhoneEditWindow(urls, onDone, { targetWindow: page(null) });
    // The first call finds the listener and ends the wait; the second finds nobody.
    expect([notifyPhoneEdited(), notifyPhoneEdited()]).toEqual([true, false]);
    openPhoneEditWindow(urls, onDone, { platform: "web", targetWindow: page(opened) });
    const done = { source: opened, origin: urls.callbackOrigin, data: "phone-edited" };
    // The first event has a foreign origin and the second a foreign source, so only the last may
    // finish.
    for (const event of [{ ...done, origin: "https://evil.test" }, { ...done, source: {} }, done]) {
      for (const listener of listeners) listener(event);
    }
    // One call comes from the desktop signal and one from the accepted web message.
    expect(onDone).toHaveBeenCalledTimes(2);
    expect(listeners).toEqual([]);
  });

  it("leaves nothing behind when the browser opens no window", () => {
    expect(openPhoneEditWindow(urls, vi.fn(), { platform: "web", targetWindow: page(null) })).toBeUndefined();
    expect(listeners).toEqual([]);
  });
});

describe("taking over a new phone", () => {
  let store: AppStore;
  // Each phone becomes the answer to one request, in order. The reset drops answers and counts
  // left by an earlier case.
  const answers = (...phones: string[]) =>
    phones.reduce(
      (spy, phone) => spy.mockResolvedValueOnce({ user: { guid: "me", version: 1, phone, phone_id: "1" } } as never),
      vi.spyOn(registryApi, "requestUser").mockReset(),
    );

  beforeEach(() => {
    vi.useFakeTimers();
    store = createAppStore({ authId: "me" });
    setAppStore(store);
  });

  // The old number is "1". A change in the fourth answer is still noticed, four old numbers give
  // false, and a change at once takes a single request.
  it.each([
    [["1", "1", "1", "2"], true, 4],
    [["1", "1", "1", "1"], false, 4],
    [["2"], true, 1],
  ])("asks %j until the number has changed: %s after %i requests", async (phones, isChanged, count) => {
    const requestUser = answers(...phones);
    const result = store.dispatch(bindPhoneNumber({ enableDiscovery: true, phoneBeforeEdit: "1" }));
    // Runs through the pauses between attempts without real waiting; the result is awaited only
    // afterwards, or it would never settle.
    await vi.runAllTimersAsync();
    expect(await result).toBe(isChanged);
    expect(requestUser).toHaveBeenCalledTimes(count);
  });
});
