/*
 * Drives the heartbeat monitor on fake timers through the real adapter, so a test sees its effects
 * as calls of two mocks: one sends the pulse, the other closes the connection. Each test gets a
 * new monitor and a new stubbed window and document, while the shared focus flag decides whether
 * somebody counts as present. The last test puts the lifecycle controller on top, which starts and
 * stops that same monitor.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { CommitStatus } from "#shared/protocol/status.ts";
import { createHeartbeatAdapter } from "./create-heartbeat-adapter.ts";
import { HeartbeatLifecycleController } from "./heartbeat-lifecycle-controller.ts";
import { HeartbeatMonitor } from "./heartbeat-monitor.ts";

const sendHeartbeat = vi.fn();
const close = vi.fn();
let hasFocus = true;
let monitor: HeartbeatMonitor;

const pulses = () => sendHeartbeat.mock.calls.length;

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("window", new EventTarget());
  vi.stubGlobal("document", Object.assign(new EventTarget(), { hasFocus: () => hasFocus, visibilityState: "visible" }));
  hasFocus = true;
  // A reset also drops the refusal or failure that an earlier case arranged. A fully committed
  // pulse is no reaction by itself: the first test gets its closes with this answer.
  sendHeartbeat.mockReset().mockResolvedValue({ status: CommitStatus.FULLY_COMMITTED });
  close.mockReset();
  monitor = new HeartbeatMonitor({
    pulseTimeout: 20000,
    defaultInactiveTimeout: 8000,
    maxInactiveTimeout: 30000,
    adapterFactory: () => createHeartbeatAdapter({ sendHeartbeat }, { close }),
  });
});

afterEach(() => {
  monitor.stop();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("without a reaction the connection is given up, after ever longer waits", async () => {
  monitor.start();
  // Each wait doubles the one before up to maxInactiveTimeout: 8000, 16000, then 30000 in place of
  // 32000.
  for (const wait of [8000, 16000, 30000, 30000]) {
    close.mockClear();
    await vi.advanceTimersByTimeAsync(wait - 1);
    expect(close).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(close).toHaveBeenCalledExactlyOnceWith(4003, "alive controller");
    monitor.start();
  }
  // A reaction puts the wait back to 8000. Two closes are expected because the one from the last
  // round was not cleared.
  monitor.touch();
  monitor.start();
  await vi.advanceTimersByTimeAsync(8000);
  expect(close).toHaveBeenCalledTimes(2);
});

test.each([
  ["an echo", () => setTimeout(() => monitor.touch(), 100)],
  ["a refused pulse", () => sendHeartbeat.mockResolvedValue({ status: CommitStatus.THROTTLED })],
  ["a failed pulse", () => sendHeartbeat.mockRejectedValue(new Error("lost"))],
])("%s is a sign of life", async (_, arrange) => {
  arrange();
  monitor.start();
  // Beyond the first limit of 8000, but below the pulseTimeout of 20000.
  await vi.advanceTimersByTimeAsync(19000);
  expect(close).not.toHaveBeenCalled();
});

test("nobody at the window: no pulse and no wait, but one at once when the user comes back", async () => {
  hasFocus = false;
  monitor.start();
  await vi.advanceTimersByTimeAsync(65000);
  expect([pulses(), close.mock.calls.length]).toEqual([0, 0]);
  hasFocus = true;
  window.dispatchEvent(new Event("focus"));
  // The second focus must not send a second pulse.
  window.dispatchEvent(new Event("focus"));
  expect(pulses()).toBe(1);
});

test("the pulse follows the synchronisation and stays silent while somebody asks for it", () => {
  let isSynchronized = false;
  const lifecycle = new HeartbeatLifecycleController({ monitor, getIsSynchronized: () => isSynchronized });
  lifecycle.handleAppStateChanged();
  expect(monitor.active).toBe(false);
  isSynchronized = true;
  lifecycle.suspend("call");
  lifecycle.handleAppStateChanged();
  expect(monitor.active).toBe(false);
  lifecycle.resume("call");
  expect([monitor.active, pulses()]).toEqual([true, 1]);
  isSynchronized = false;
  lifecycle.handleAppStateChanged();
  expect(monitor.active).toBe(false);
});
