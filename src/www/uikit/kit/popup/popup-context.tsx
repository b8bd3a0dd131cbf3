/*
 * Hands the controls and state of the nearest popup to whatever is drawn in it. Outside a popup
 * the default value answers instead, so menus and items can call the closing functions without
 * asking whether there is anything to close.
 */
import { createContext, type ReactNode, useContext, useMemo } from "react";

export interface Popup {
  close: () => void;
  /** Closes the whole chain of popups. */
  closeAll: () => void;
  closeSubpopup: () => void;
  updatePosition: () => void;
  visible: boolean;
  shouldShowCompact: boolean;
  type: string;
  depth: number;
}

const noop = () => {};
/**
 * `visible` is false here, so a menu drawn without a provider has its keyboard navigation turned
 * off.
 */
const outsideAnyPopup: Popup = {
  close: noop,
  closeAll: noop,
  closeSubpopup: noop,
  updatePosition: noop,
  visible: false,
  shouldShowCompact: false,
  type: "menu",
  depth: 0,
};

export const PopupContext = createContext(outsideAnyPopup);
export const usePopup = () => useContext(PopupContext);

export function PopupContextProvider({ children, ...popup }: Popup & { children: ReactNode }) {
  const { close, closeAll, closeSubpopup, updatePosition, visible, shouldShowCompact, type, depth } = popup;
  // The rest object is new on every render, so the memo compares field by field; otherwise each
  // render of the provider would update all consumers. A new field has to be added to the
  // destructuring, the value and the dependencies alike.
  const value = useMemo(
    () => ({ close, closeAll, closeSubpopup, updatePosition, visible, shouldShowCompact, type, depth }),
    [close, closeAll, closeSubpopup, updatePosition, visible, shouldShowCompact, type, depth],
  );
  return <PopupContext value={value}>{children}</PopupContext>;
}
