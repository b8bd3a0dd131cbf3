/*
 * Runs the tab bar in a browser, with twelve tabs in 300 px, to check wrapping, scrolling into
 * view and choosing by key.
 */
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { mount } from "#www/uikit/testing/mount.ts";
import { SimpleTabBar } from "./tab-bar.tsx";

test("arrow keys move the focus around the tabs and keep it in view; Enter chooses", async () => {
  const onClick = vi.fn();
  const items = Array.from({ length: 12 }, (_, index) => `Folder ${index}`);
  const bar = (activeIndex: number) => <SimpleTabBar items={items} activeIndex={activeIndex} onClick={onClick} />;
  // 99 is out of range and is clamped to the last tab, 11.
  const { host, render } = mount(bar(99), "width: 300px");
  const tabs = [...host.querySelectorAll<HTMLElement>("[role=tab]")];
  expect(tabs.filter(tab => tab.tabIndex === 0).map(tab => tab.textContent)).toEqual(["Folder 11"]);

  tabs[11]?.focus();
  await userEvent.keyboard("{ArrowRight}");
  expect(document.activeElement).toBe(tabs[0]);
  // NaN makes the comparison below fail if the tab is missing.
  const { left } = tabs[0]?.getBoundingClientRect() ?? { left: Number.NaN };
  expect(left).toBeGreaterThanOrEqual(host.getBoundingClientRect().left);
  // One step on from tab 0, so Enter reports 1.
  await userEvent.keyboard("{ArrowRight}{Enter}");
  expect(onClick).toHaveBeenLastCalledWith(expect.anything(), 1);
  render(bar(1));
  expect(tabs[1]?.ariaSelected).toBe("true");
});
