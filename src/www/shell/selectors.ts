import type { RootState } from "#www/state/types.ts";

export const selectAppReady = (state: RootState): boolean => state.app.isReady;
