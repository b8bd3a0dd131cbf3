import type { ComponentType } from "react";
import { generateRandomId } from "#shared/random/random-id.ts";
import { isHomeHubEnabled } from "#www/foundations/flags/static-flags.ts";
import { asideActions } from "#www/state/slices/aside.ts";
import type { AppThunk } from "#www/state/types.ts";

/** From this width on side layers stand beside the chat instead of over it. */
const getOverlayWidth = (): number => (isHomeHubEnabled() ? 1173 : 980);

export interface AsideLayerOptions<Props extends object> {
  component: ComponentType<Props>;
  props: Props;
  /** On top of the open layers instead of in their place. */
  push?: boolean;
  theme?: string | undefined;
}

export const openAsideLayer =
  <Props extends object>(layer: AsideLayerOptions<Props>): AppThunk<string> =>
  dispatch => {
    const id = generateRandomId();
    dispatch(asideActions.open({ ...layer, id }));
    return id;
  };

/** Closes the layer and those above it; false when it is not open. */
export const closeAsideLayersFrom =
  (id: string): AppThunk<boolean> =>
  (dispatch, getState) => {
    const isOpen = getState().aside.layers.some(layer => layer.id === id);
    if (isOpen) {
      dispatch(asideActions.closeAfter(id));
    }
    return isOpen;
  };

/** Gives the chat free where layers cover it; tells whether there was anything to close. */
export const closeAsideIfOverlaying =
  (width: number): AppThunk<boolean> =>
  (dispatch, getState) => {
    const isCovering = getState().aside.layers.length > 0 && width < getOverlayWidth();
    if (isCovering) {
      dispatch(asideActions.closeAll());
    }
    return isCovering;
  };
