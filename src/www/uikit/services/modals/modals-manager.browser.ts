/*
 * Runs the shared modals manager against the application's history and checks how the two move
 * together: which entries a navigation closes, where a new entry goes in the stack, and how an
 * entry can hold back its closing.
 */
import { afterEach, expect, test, vi } from "vitest";
import { getAppHistory } from "#www/foundations/navigation/app-history.ts";
import { uikitPorts } from "#www/uikit/ports.ts";
import { modalsManager } from "./modals-manager.ts";

const A = () => null;
const B = () => null;
const history = getAppHistory();
/**
 * Navigation may finish after the call that began it, so checks wait a moment for it to settle.
 */
const turn = () => new Promise(resolve => setTimeout(resolve, 50));
const names = () => modalsManager.modals.map(entry => entry.id);

// The manager is shared by all tests, so entries left open would block navigation in the next one.
afterEach(async () => {
  modalsManager.closeAllModals();
  await turn();
});

test("a step back closes the top entry, another route closes them all", async () => {
  history.push("/chats");
  const onClose = vi.fn();
  const open = () => {
    modalsManager.open({ id: "a", component: A, onClose: () => onClose("a") });
    modalsManager.open({ id: "b", component: B, push: "top", onClose: () => onClose("b") });
  };
  open();
  history.goBack();
  await expect.poll(names).toEqual(["a"]);
  history.goBack();
  await expect.poll(names).toEqual([]);
  await expect.poll(() => history.location).toMatchObject({ pathname: "/chats", state: null });

  open();
  // Forgets the calls of the first half, so that the last check sees only what the push has
  // closed, bottom entry first.
  onClose.mockClear();
  history.push("/settings");
  await turn();
  expect(names()).toEqual([]);
  expect(history.location.pathname).toBe("/settings");
  expect(onClose.mock.calls).toEqual([["a"], ["b"]]);
});

test("an entry takes the place of all, of one with its id, or stands above and below", () => {
  modalsManager.open({ id: "a", component: A });
  modalsManager.open({ id: "b", component: B, push: "top" });
  modalsManager.open({ id: "c", component: B, push: "bottom" });
  // The id is taken, so the entry changes its component but keeps its place between c and b. Now
  // all three show B, and the search from the bottom finds c.
  modalsManager.open({ id: "a", component: B });
  expect(names()).toEqual(["c", "a", "b"]);
  expect(modalsManager.getModalIdByComponent(B)).toBe("c");
  modalsManager.open({ id: "d", component: A });
  expect(names()).toEqual(["d"]);
});

test("an entry that asks first stays until it may close", async () => {
  let proceed: (isAllowed?: boolean) => void = () => {};
  modalsManager.open({ component: A, onBeforeClose: (_isNested, answer) => (proceed = answer) });
  modalsManager.close();
  proceed(false);
  // The push asks the entry again and is held, as no answer has come. The `proceed(true)` below
  // answers this second question.
  history.push("/elsewhere");
  await turn();
  expect(modalsManager.visible).toBe(true);
  expect(history.location.pathname).not.toBe("/elsewhere");
  modalsManager.withUnblockNavigation(() => history.push("/elsewhere"));
  await turn();
  expect(history.location.pathname).toBe("/elsewhere");
  expect(modalsManager.visible).toBe(true);
  proceed(true);
  expect(modalsManager.visible).toBe(false);
});

test("closing a screen with a route of its own leaves the route", () => {
  uikitPorts.navigateToRoot = vi.fn();
  modalsManager.openStatelessModal({ component: A });
  // A single entry is not nested, so closing it also navigates.
  modalsManager.close();
  expect(uikitPorts.navigateToRoot).toHaveBeenCalledOnce();
});

test("an entry takes the theme of the place that opened it", () => {
  const panel = document.createElement("div");
  panel.className = "Pav-Brand_brand_halvora Pav-Theme_theme_dark";
  panel.innerHTML = "<button>Invite</button>";
  // The panel must be in the document, where the manager listens for the click.
  document.body.append(panel);
  panel.querySelector("button")?.click();
  modalsManager.open({ component: A });
  expect(modalsManager.modals[0]?.options.scopedTheme).toEqual({ theme: "dark", brand: "halvora" });
  panel.remove();
});
