/*
 * Passes a panel's back and close controls down the tree through a React context. The provider
 * fills in defaults and publishes one memoised value; the hook reads the nearest provider, or the
 * inert defaults when there is none.
 */
import { createContext, type ReactNode, useContext, useMemo } from "react";
import { Signal } from "#shared/signal/signal.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import type { Props } from "#www/uikit/props.ts";

/** Somebody asked to close or minimise the application. */
export const closeAppSignal = new Signal();

export interface ViewControls {
  back: () => void;
  close: () => void;
  closeApp: () => void;
  canBack: boolean;
  canClose: boolean;
  /** Window widths at which the buttons show. */
  backMedia: ClassMixin;
  closeMedia: ClassMixin;
  hideClose: boolean;
  embedButton: boolean;
  newHeader: boolean;
  isViewActive: boolean;
}

const noop = () => {};
/**
 * Kept at module level so its identity never changes, which is why the provider leaves it out of
 * the memo's dependencies and out of its props.
 */
const closeApp = () => closeAppSignal.dispatch();

const ViewControlsContext = createContext<ViewControls>({
  back: noop,
  close: noop,
  closeApp,
  canBack: false,
  canClose: false,
  backMedia: undefined,
  closeMedia: undefined,
  hideClose: false,
  embedButton: false,
  newHeader: false,
  isViewActive: true,
});

/** How the panel around can be left; its header draws the buttons. */
export const useViewControls = () => useContext(ViewControlsContext);

/**
 * Omitted props fall back to the defaults here, not to an outer provider's values. Passing back
 * alone therefore still leaves canBack false.
 */
export function ViewControlsProvider(props: Props<Partial<Omit<ViewControls, "closeApp">>> & { children?: ReactNode }) {
  const { back = noop, close = noop, canBack = false, canClose = false, backMedia, closeMedia } = props;
  const { hideClose = false, embedButton = false, newHeader = false, isViewActive = true } = props;
  // An inline back or close handler changes on each render, which defeats the memo and re-renders
  // the readers.
  const value = useMemo<ViewControls>(
    () => ({
      ...{ back, close, closeApp, canBack, canClose, backMedia, closeMedia },
      ...{ hideClose, embedButton, newHeader, isViewActive },
    }),
    [back, close, canBack, canClose, backMedia, closeMedia, hideClose, embedButton, newHeader, isViewActive],
  );
  return <ViewControlsContext value={value}>{props.children}</ViewControlsContext>;
}
