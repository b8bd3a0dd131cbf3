import { pause } from "#shared/async/pause.ts";
import { waitForSignal } from "#shared/signal/signal-utils.ts";
import { connectionState } from "./connection-state.ts";

const breath = 1000;

/** For who was interrupted: resolves when another try makes sense. */
export async function waitForConnection(): Promise<void> {
  // Lost and there again: a moment for whatever was the matter.
  if (connectionState.isReady) await pause(breath);
  while (!connectionState.isReady) await waitForSignal(connectionState.onStatusChanged);
}
