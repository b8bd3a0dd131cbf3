/*
 * Checks in a real browser that mouse and keys reach the same handlers, with the order of calls
 * and the reported scope path. The second half covers a control that has both a press and a menu:
 * right click and Space go to the menu, Enter to the press.
 */
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { UiLoggerProvider, UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { mount } from "#www/uikit/testing/mount.ts";
import { isKeyboardMenuEvent } from "./keyboard-press.ts";
import { Pressable, PressableContextProvider } from "./pressable.tsx";

const find = (host: HTMLElement, selector: string) => host.querySelector(selector) as HTMLElement;

test("a press is reported under its scopes, then handled once, by mouse and by key", async () => {
  const calls: unknown[] = [];
  const { host } = mount(
    <UiLoggerProvider send={(event, params, path) => calls.push([event, params, path])}>
      <UiLoggerScope name="sidebar" chatId={5}>
        <PressableContextProvider onPress={() => calls.push("any press")}>
          <Button text="Create" uiLoggerScope="btn.create" onClick={() => calls.push("created")} />
        </PressableContextProvider>
      </UiLoggerScope>
    </UiLoggerProvider>,
  );
  // One list holds all three sources, so toEqual checks their order too and fails on a second
  // click.
  const expected = ["any press", ["click", { chatId: 5, params: {} }, "sidebar.create"], "created"];
  await userEvent.click(find(host, "button"));
  expect(calls).toEqual(expected);
  for (const key of ["{Enter}", " "]) {
    // Emptied in place, because the callbacks above push into this same array.
    calls.length = 0;
    await userEvent.keyboard(key);
    expect(calls).toEqual(expected);
  }
});

test("a control with a menu opens it by right click and by Space, at its corner", async () => {
  const onMenu = vi.fn();
  const onPress = vi.fn();
  const { host } = mount(
    <Pressable onPress={onPress} onMenu={onMenu}>
      {/* biome-ignore lint/a11y/useSemanticElements: rows of lists are no buttons */}
      <div role="button" tabIndex={0} aria-haspopup="menu">
        Chat
      </div>
    </Pressable>,
    "position: absolute; left: 30px; top: 40px",
  );
  await userEvent.click(find(host, "div"), { button: "right" });
  expect(onMenu).toHaveBeenCalledOnce();
  find(host, "div").focus();
  await userEvent.keyboard(" ");
  const event = onMenu.mock.lastCall?.[0];
  expect(isKeyboardMenuEvent(event)).toBe(true);
  // The corner is that of the host's box, placed at left 30 and top 40, not a pointer position.
  expect([event.clientX, event.clientY]).toEqual([30, 40]);
  expect(onPress).not.toHaveBeenCalled();
  // Without data-open-menu-by-enter, Enter is a press even on an element with aria-haspopup.
  await userEvent.keyboard("{Enter}");
  expect(onPress).toHaveBeenCalledOnce();
});
