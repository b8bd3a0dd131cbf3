/*
 * Checks the layout rules as a plain function, with no DOM: first sidebar mode and list visibility
 * by path and width, then where the call widget goes.
 */
import { expect, test } from "vitest";
import { computeShellLayout } from "./shell-layout.ts";

// The last two rows differ only in width: on an open chat the sidebar is mounted-hidden in both,
// and the list counts as visible only when the window is wide.
test.each([
  { path: "/", surface: "desktop", wide: true, mode: "visible", list: true },
  { path: "/", surface: "mobile", wide: false, mode: "suppressed", list: false },
  { path: "/chats", surface: "mobile", wide: false, mode: "visible", list: true },
  { path: "/chats/1", surface: "desktop", wide: true, mode: "mounted-hidden", list: true },
  { path: "/chats/1", surface: "desktop", wide: false, mode: "mounted-hidden", list: false },
] as const)("sidebar on $path, $surface, wide $wide", ({ path, surface, wide, mode, list }) => {
  const layout = computeShellLayout({
    path,
    surface,
    isDesktopLayout: wide,
    hasActiveMeeting: false,
    isMeetingPath: false,
  });
  expect([layout.sidebarMode, layout.chatListVisible]).toEqual([mode, list]);
});

test("a meeting's widget needs a lasting sidebar on the meeting's own page", () => {
  // Everything but the width is fixed, so the two results differ for that reason alone.
  const place = (isDesktopLayout: boolean) =>
    computeShellLayout({
      path: "/j/123",
      surface: "desktop",
      isDesktopLayout,
      hasActiveMeeting: true,
      isMeetingPath: true,
    }).callWidgetPlacement;
  expect([place(true), place(false)]).toEqual(["sidebar", "none"]);
});
