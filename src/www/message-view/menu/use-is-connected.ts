/*
 * Lets a component read connectionState.isReady, tied to the signal that reports status changes.
 */
import { connectionState } from "#www/foundations/connection/connection-state.ts";
import { useSignalValue } from "#www/foundations/react/signal-hooks.ts";

export const useIsConnected = (): boolean =>
  useSignalValue(connectionState.onStatusChanged, () => connectionState.isReady, []);
