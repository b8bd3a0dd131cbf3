/*
 * Walks the popup chain from the outermost level through each subpopup, past hidden ones, until a
 * visible level bears the name asked for.
 */
import type { RootState } from "#www/state/types.ts";
import type { PopupLevel } from "./popup-types.ts";

export const selectPopupState = (state: RootState) => state.popup as unknown as PopupLevel;

export function isPopupVisible(state: RootState, name: string | undefined): boolean {
  if (!name) return false;
  for (let level: PopupLevel | undefined = selectPopupState(state); level; level = level.subpopup) {
    if (level.visible && level.name === name) return true;
  }
  return false;
}
