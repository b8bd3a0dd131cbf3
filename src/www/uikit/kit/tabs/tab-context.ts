import { createContext, type RefObject, useContext } from "react";

export interface TabState {
  active: boolean;
  /** Goes to the tab that holds the focus. */
  focusRef: RefObject<HTMLElement | null> | undefined;
  tabIndex: number | undefined;
  vertical: boolean;
  highlighted: boolean;
}

export const TabContext = createContext<TabState>({
  active: false,
  focusRef: undefined,
  tabIndex: undefined,
  vertical: false,
  highlighted: false,
});

/** For tabs that draw themselves. */
export const useTab = () => useContext(TabContext);
