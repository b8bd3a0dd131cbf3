/*
 * Runs the button in a real browser to check that key filtering and the pending state hold against
 * native keyboard and form behaviour.
 */
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { mount } from "#www/uikit/testing/mount.ts";
import { BaseButton } from "./base-button.tsx";

test("only its own keys press a button", async () => {
  const onPress = vi.fn();
  const { host } = mount(
    <BaseButton pressKeys={["Enter"]} onPress={onPress}>
      Go
    </BaseButton>,
  );
  // Keyboard input goes to the focused element, so the button needs focus before any key is sent.
  host.querySelector("button")?.focus();
  await userEvent.keyboard(" ");
  expect(onPress).not.toHaveBeenCalled();
  await userEvent.keyboard("{Enter}");
  expect(onPress).toHaveBeenCalledOnce();
});

test("a pending button is busy and does nothing, nor does it send its form", async () => {
  const onPress = vi.fn();
  // Preventing the default keeps the submit from navigating the test page away.
  const onSubmit = vi.fn(event => event.preventDefault());
  const form = (isPending: boolean) => (
    <form onSubmit={onSubmit}>
      <BaseButton type="submit" isPending={isPending} onPress={onPress}>
        Send
      </BaseButton>
    </form>
  );
  const { host, render } = mount(form(true));
  const button = host.querySelector("button") as HTMLButtonElement;
  button.click();
  expect(button.ariaDisabled).toBe("true");
  expect([onPress.mock.calls.length, onSubmit.mock.calls.length]).toEqual([0, 0]);
  // Only props change between the two renders, so React keeps the same DOM node and the earlier
  // button reference stays usable.
  render(form(false));
  await userEvent.click(button);
  expect([onPress.mock.calls.length, onSubmit.mock.calls.length]).toEqual([1, 1]);
});
