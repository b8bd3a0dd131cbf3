/*
 * Drives the switch through keys, side texts and its control in a real browser, with an owner that
 * stores the state. The calls to onChange tell which actions had an effect, since an action
 * towards the present state must make none.
 */
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { mount } from "#www/uikit/testing/mount.ts";
import { Tumbler } from "./tumbler.tsx";

/**
 * The switch keeps no state of its own, so this owner feeds target.checked back; without that each
 * action would start from "off" again.
 */
function Sound({ disabled = false, onChange }: { disabled?: boolean; onChange: (isOn: boolean) => void }) {
  const [isOn, setOn] = useState(false);
  return (
    <Tumbler
      aria-label="Sound"
      labelBefore="Off"
      labelAfter="On"
      checked={isOn}
      disabled={disabled}
      onChange={({ target }) => {
        setOn(target.checked);
        onChange(target.checked);
      }}
    />
  );
}

test("keys and texts switch towards what they stand for", async () => {
  const onChange = vi.fn();
  const { host } = mount(<Sound onChange={onChange} />);
  host.querySelector("input")?.focus();
  // Starting from off: Left does nothing, Right turns on, Up does nothing, Space turns off, Enter
  // turns on, Down turns off. That gives true, false, true, false.
  for (const key of ["{ArrowLeft}", "{ArrowRight}", "{ArrowUp}", " ", "{Enter}", "{ArrowDown}"]) {
    await userEvent.keyboard(key);
  }
  const [off, on] = [...host.querySelectorAll<HTMLElement>(".Pav-Tumbler-Label")];
  // The switch is off by now, so "Off" does nothing, the first click on "On" adds the last true,
  // and the second finds it on already.
  off?.click();
  on?.click();
  on?.click();
  // Each call has one argument, so flat turns the list of calls into the list of states.
  expect(onChange.mock.calls.flat()).toEqual([true, false, true, false, true]);
});

test("a disabled switch stays as it is", async () => {
  const onChange = vi.fn();
  const { host } = mount(<Sound disabled onChange={onChange} />);
  const input = host.querySelector("input") as HTMLInputElement;
  // Focus by script works because a disabled switch is marked by aria-disabled and not by the
  // native attribute. Key and click therefore do reach the input, and it is the component that
  // must drop them.
  input.focus();
  await userEvent.keyboard(" ");
  host.querySelector<HTMLElement>(".Pav-Tumbler-Control")?.click();
  expect(onChange).not.toHaveBeenCalled();
  expect(input.checked).toBe(false);
});
