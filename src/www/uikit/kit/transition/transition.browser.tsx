/*
 * Mounts a box inside a transition and polls its class while the transition is switched on, off
 * and on again. The handlers write into one array, so its order shows which steps were reached.
 */
import { expect, test } from "vitest";
import { mount } from "#www/uikit/testing/mount.ts";
import { Transition } from "./transition.tsx";

test("one status class at a time, and turning off midway starts the exit at once", async () => {
  const calls: string[] = [];
  const handlers = {
    onEntering: () => void calls.push("entering"),
    onEntered: () => calls.push("entered"),
    onExited: () => calls.push("exited"),
  };
  const view = (on: boolean, duration: number) => (
    <Transition on={on} duration={duration} {...handlers}>
      <div className="box" />
    </Transition>
  );
  // Ten seconds of entering outlast the polling, so switching off falls midway.
  const { host, render } = mount(view(true, 10_000));
  const box = host.querySelector(".box");
  await expect.poll(() => box?.className).toBe("box ui-transition_entering");
  render(view(false, 20));
  await expect.poll(() => box?.className).toBe("box ui-transition_exited");
  render(view(true, 20));
  await expect.poll(() => box?.className).toBe("box ui-transition_entered");
  // No "entered" comes before "exited", because the step to the exit cleared the long timer.
  expect(calls).toEqual(["entering", "exited", "entering", "entered"]);
});
