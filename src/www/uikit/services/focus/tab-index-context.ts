import { createContext, useContext } from "react";

export interface TabIndexValue {
  baseIndex: number | undefined;
  /** Nothing without a base, so that no tab index is rendered. */
  getTabIndex: (offset?: number) => number | undefined;
}

export const makeTabIndexValue = (baseIndex: number | undefined): TabIndexValue => ({
  baseIndex,
  getTabIndex: (offset = 0) => (baseIndex === undefined ? undefined : baseIndex + offset),
});

export const TabIndexContext = createContext(makeTabIndexValue(undefined));
export const useGetTabIndex = () => useContext(TabIndexContext).getTabIndex;
