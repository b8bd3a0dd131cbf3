import { isHomeHubEnabled } from "#www/foundations/flags/static-flags.ts";
import type { RootState } from "#www/state/types.ts";

export const selectAppReady = (state: RootState): boolean => state.app.isReady;
export const selectWindowVisible = (state: RootState): boolean => state.window.visible;
export const hasAsideLayers = (state: RootState): boolean => state.aside.layers.length > 0;
export const isAsideLayerOpen = (state: RootState, id: string): boolean =>
  state.aside.layers.some(layer => layer.id === id);

/** Side layers then cover the screen instead of standing beside it. */
export const isAsideOverlaying = (state: RootState, width = window.innerWidth): boolean =>
  hasAsideLayers(state) && width < (isHomeHubEnabled() ? 1173 : 980);
