/*
 * Gives React components `connectionState.isReady`, read through the signal of status changes.
 */
import { useSignalValue } from "#www/foundations/react/signal-hooks.ts";
import { connectionState } from "./connection-state.ts";

export const useIsConnected = (): boolean =>
  useSignalValue(connectionState.onStatusChanged, () => connectionState.isReady, []);
