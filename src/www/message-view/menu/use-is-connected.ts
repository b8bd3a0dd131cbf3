import { useSyncExternalStore } from "react";
import { connectionState } from "#www/foundations/connection/connection-state.ts";

const subscribe = (notify: () => void) => {
  connectionState.onStatusChanged.addListener(notify);
  return () => void connectionState.onStatusChanged.removeListener(notify);
};

export const useIsConnected = (): boolean => useSyncExternalStore(subscribe, () => connectionState.isReady);
