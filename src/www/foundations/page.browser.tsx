/*
 * Checks small parts of the page in a real browser: hooks that follow a signal or a clock, texts
 * with elements in them, local storage, cookies and the copy of a selection. Components are drawn
 * into one host element that the tests share. render opens a new root there, and afterEach
 * unmounts it and resets the timers and local storage. Cookies and markup written by hand are
 * removed by the tests that made them.
 */
import { act, StrictMode } from "react";
import { createRoot, type Root } from "react-dom/client";
import { afterEach, expect, test, vi } from "vitest";
import { Signal } from "#shared/signal/signal.ts";
import { getSelectionFragment } from "./dom/selection-fragment.ts";
import { toReact } from "./i18n/to-react.tsx";
import { useSignalState } from "./react/signal-hooks.ts";
import { useRemainingWait } from "./react/use-remaining-wait.ts";
import { getCookie, removeCookie, setCookie } from "./storage/cookies.ts";
import { safeLocalStorage } from "./storage/safe-local-storage.ts";
import { storageAvailability } from "./storage/storage-availability.ts";

let root: Root | undefined;
const host = document.createElement("div");
document.body.append(host);
// React warns about updates wrapped in act unless the environment sets this flag.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

/**
 * In development StrictMode runs each effect, its cleanup and the effect again, so a listener or
 * timer that a cleanup forgets is caught by the checks that none is left.
 */
const render = (component: () => React.ReactNode) => {
  const Component = component;
  root = createRoot(host);
  act(() =>
    root?.render(
      <StrictMode>
        <Component />
      </StrictMode>,
    ),
  );
};

afterEach(() => {
  act(() => root?.unmount());
  root = undefined;
  vi.useRealTimers();
  localStorage.clear();
});

test("a component follows a signal while it is shown", () => {
  const signal = new Signal();
  let value = 1;
  const getValue = () => value;
  render(() => useSignalState(signal, getValue));
  value = 2;
  act(() => signal.dispatch());
  expect(host.textContent).toBe("2");
  act(() => root?.unmount());
  expect(signal.hasListeners()).toBe(false);
});

test("a wait counts down to nothing", () => {
  vi.useFakeTimers();
  const wait = { waitForMs: 1000, startTimestamp: Date.now() };
  render(() => useRemainingWait(wait));
  act(() => vi.advanceTimersByTime(400));
  // The fake clock moves Date.now as well: 1000 - 400 leaves 600. After 5000 more the wait is long
  // over, and the result stops at 0 instead of going negative.
  expect(host.textContent).toBe("600");
  act(() => vi.advanceTimersByTime(5000));
  expect(host.textContent).toBe("0");
  expect(vi.getTimerCount()).toBe(0);
});

test("texts hold elements and line breaks", () => {
  // Only name has a value, so the other two placeholders stay as they are written.
  render(() => toReact("settings.no_such_text", { name: <b>Anna</b> }, 2, "Hi {name},<br />{value} new {other}"));
  expect(host.innerHTML).toBe("Hi <b>Anna</b>,<br>{value} new {other}");
});

test("page storage gives defaults where it is missing, refuses or holds nonsense", () => {
  safeLocalStorage.setJsonItem<number[]>("list", list => [...(list ?? []), 1]);
  safeLocalStorage.setItem("broken", "{");
  expect(safeLocalStorage.getJsonItem("list")).toEqual([1]);
  expect(safeLocalStorage.getJsonItem("broken", "default")).toBe("default");
  // A missing item reads as 0 and not as the fallback; the 5 is for a stored text that is no
  // number, here "{".
  expect([safeLocalStorage.getNumberItem("none", 5), safeLocalStorage.getNumberItem("broken", 5)]).toEqual([0, 5]);
  const full = {
    setItem: vi.fn(() => {
      throw new Error("full");
    }),
  };
  const availability = storageAvailability({ localStorage: full as unknown as Storage });
  // Creating the object writes nothing. The first read of notAvailable tries setItem, and the
  // second reuses the answer, hence one call for two reads.
  expect(full.setItem).not.toHaveBeenCalled();
  expect([availability.notAvailable, availability.notAvailable, full.setItem.mock.calls.length]).toEqual([
    true,
    true,
    1,
  ]);
});

test("cookies are found by their whole name", () => {
  // A raw semicolon would end the cookie's value, so the text comes back whole only if it is
  // encoded. The other name ends in "id" as well, which a search for "id=" anywhere in the cookies
  // would also hit.
  setCookie("id", "a b;c", { "max-age": 60 });
  setCookie("my_id", "other");
  expect(getCookie("id")).toBe("a b;c");
  removeCookie("id");
  expect(getCookie("id")).toBeUndefined();
  removeCookie("my_id");
});

test("a selection keeps the formatting around it", () => {
  host.innerHTML = '<div class="text"><b>one <i>two</i></b></div>';
  const inner = host.querySelector("i")?.firstChild as Text;
  // Offsets 0 to 2 select "tw" inside a single text node, so the elements around it have to be
  // rebuilt from its ancestors up to ".text".
  getSelection()?.setBaseAndExtent(inner, 0, inner, 2);
  const holder = document.createElement("div");
  holder.append(getSelectionFragment(host, ".text") ?? "nothing");
  expect(holder.innerHTML).toBe('<div class="text"><b><i>tw</i></b></div>');
  getSelection()?.removeAllRanges();
  expect(getSelectionFragment(host, ".text")).toBeUndefined();
  // React did not make this markup, so unmounting a root would not remove it.
  host.replaceChildren();
});
