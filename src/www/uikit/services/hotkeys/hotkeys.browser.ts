/*
 * Checks hotkeys in a real document, by firing key events at the body and letting them bubble to
 * the registry's listeners. The registry is shared by the whole module, so tests that subscribe
 * also remove their subscriptions, or later events would still reach them. Scopes, labels and the
 * macOS form of the command key are checked through plain function calls.
 */
import { expect, test, vi } from "vitest";
import { resolveModKey } from "./hotkey-descriptor.ts";
import { hotkeyLabelParts } from "./hotkey-labels.ts";
import { hotkeyRegistry } from "./hotkey-registry.ts";
import { isScopeActive } from "./hotkey-scopes.tsx";
import { hotkeyTable } from "./hotkey-table.ts";

/**
 * Without `bubbles` the event would not reach the document's bubble listeners, and without
 * `cancelable` a prevented default would go unnoticed.
 */
const fire = (init: KeyboardEventInit, type = "keydown") =>
  document.body.dispatchEvent(new KeyboardEvent(type, { bubbles: true, cancelable: true, ...init }));

test("the newest subscriber is asked first, and every modifier must match", () => {
  const older = vi.fn();
  // Answers true, which keeps the event from the older subscriber.
  const newer = vi.fn(() => true);
  const options = { eventName: "keydown" } as const;
  const descriptor = { key: "KeyF", ctrl: true };
  const removeOlder = hotkeyRegistry.subscribe(descriptor, older, options);
  const removeNewer = hotkeyRegistry.subscribe(descriptor, newer, options);
  fire({ code: "KeyF", ctrlKey: true });
  // Gives "1100KeyF", while the subscription is stored under "1000KeyF".
  fire({ code: "KeyF", ctrlKey: true, shiftKey: true });
  fire({ code: "KeyF", ctrlKey: true }, "keyup");
  expect([newer.mock.calls.length, older.mock.calls.length]).toEqual([1, 0]);
  removeNewer();
  // Has no `code`, so the key is worked out from the number: 70 becomes "KeyF".
  fire({ keyCode: 70, ctrlKey: true });
  expect(older).toHaveBeenCalledOnce();
  removeOlder();
});

test("the command key matches either side, down and up", () => {
  const listener = vi.fn();
  const removals = (["keydown", "keyup"] as const).map(eventName =>
    hotkeyRegistry.subscribe({ key: "Mod" }, listener, { eventName }),
  );
  // The flag is set while the key goes down and gone when it comes up, as browsers report it; the
  // two subscriptions expect just that.
  fire({ code: "ControlRight", ctrlKey: true });
  fire({ code: "ControlRight" }, "keyup");
  expect(listener).toHaveBeenCalledTimes(2);
  for (const remove of removals) remove();
  // Passing true for the system checks the macOS branch wherever the test runs.
  expect(
    resolveModKey({ key: "Mod", ctrl: false, shift: false, alt: false, meta: false }, "keydown", true),
  ).toMatchObject({
    key: "Meta",
    meta: true,
  });
});

test("an isolated scope silences what lies beneath it", () => {
  const [page, a, b] = [
    { id: "page", isolated: false },
    { id: "a", isolated: false },
    { id: "b", isolated: true },
  ] as const;
  expect(isScopeActive([page, a, b], a, true)).toBe(false);
  // The isolated scope itself stays active, since only scopes above the own one count.
  expect(isScopeActive([page, a, b], b, true)).toBe(true);
  expect(isScopeActive([page, a], page, true)).toBe(true);
  // The same stack as before, but a hotkey that is not global needs its scope on top.
  expect(isScopeActive([page, a], page, false)).toBe(false);
});

test("labels name the keys as the system does", () => {
  const { FocusThreadMessagesSearch, ChooseSuggestedChatByIndex } = hotkeyTable;
  expect(hotkeyLabelParts(FocusThreadMessagesSearch.descriptor, false)).toEqual(["Ctrl", "Shift", "F"]);
  expect(hotkeyLabelParts(FocusThreadMessagesSearch.descriptor, true)).toEqual(["⌃", "⇧", "F"]);
  expect(hotkeyLabelParts(ChooseSuggestedChatByIndex.descriptor, false).at(-1)).toBe("1-9");
});
