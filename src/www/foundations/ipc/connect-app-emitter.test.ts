/*
 * Joins a separate bus to a fake bridge and follows one event each way. The fake keeps the
 * registered listeners, so the test can play the main process by calling one.
 */
import { expect, test, vi } from "vitest";
import { CommonChannel } from "#shared/ipc.ts";
import { NamedEventEmitter } from "#shared/signal/named-event-emitter.ts";
import type { IpcListener } from "#shared/window-bridge.ts";
import type { AppEvents } from "#www/foundations/events/app-emitter.ts";
import { connectAppEmitter } from "./connect-app-emitter.ts";

test("events cross in both directions, and none comes back", () => {
  const listeners = new Map<string, IpcListener>();
  const ipc = {
    on: (channel: string, listener: IpcListener) => void listeners.set(channel, listener),
    send: vi.fn(),
    invoke: vi.fn(),
    removeListener: vi.fn(),
  };
  // A bus of its own keeps the shared appEmitter and its listeners out of the test.
  const emitter = new NamedEventEmitter<AppEvents>();
  const heard = vi.fn();
  connectAppEmitter(ipc, emitter);
  emitter.addListener("ipc", heard);

  emitter.emit("ipc", { type: CommonChannel.COUNTER, data: { value: 3 } });
  expect(ipc.send).toHaveBeenCalledExactlyOnceWith(CommonChannel.COUNTER, { value: 3 });

  listeners.get(CommonChannel.OPEN)?.(undefined, { target: "chat" });
  expect(heard).toHaveBeenLastCalledWith({ type: CommonChannel.OPEN, data: { target: "chat" } });
  // Still the one call made for COUNTER: an echo of OPEN would make it two.
  expect(ipc.send).toHaveBeenCalledOnce();
});
