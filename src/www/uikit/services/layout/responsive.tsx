/*
 * Tells the components below a provider whether the page may turn narrow and which custom
 * properties the holder has collected. A property added through the context goes to the holder,
 * whose signal makes the provider read the new list and pass it down.
 */
import { createContext, type ReactNode, useContext, useLayoutEffect, useMemo, useSyncExternalStore } from "react";
import type { Props } from "#www/uikit/props.ts";
import { breakpoints } from "./breakpoints.ts";
import { type CssProp, type CssPropsHolder, cssPropsHolder } from "./css-props-holder.ts";
import { useMediaQuery } from "./use-media-query.ts";

interface ResponsiveValue {
  /** False where the page never changes to its narrow form. */
  responsive: boolean;
  add: (...props: CssProp[]) => void;
  cssProps: readonly CssProp[];
}

/**
 * Without a provider the page counts as responsive and added properties are dropped.
 */
const ResponsiveContext = createContext<ResponsiveValue>({ responsive: true, add: () => {}, cssProps: [] });
export const useResponsive = () => useContext(ResponsiveContext);

type ResponsiveProviderProps = Props<{ children?: ReactNode; holder?: CssPropsHolder; responsive?: boolean }>;

export function ResponsiveProvider({ children, holder = cssPropsHolder, responsive = true }: ResponsiveProviderProps) {
  // React compares the lists by identity. This works because the holder makes a new array on each
  // add; a push into the old one would go unnoticed.
  const cssProps = useSyncExternalStore(holder.onChange.subscribe, () => holder.cssProps);
  useLayoutEffect(() => {
    document.documentElement.classList.toggle("non-responsive", !responsive);
    return () => document.documentElement.classList.remove("non-responsive");
  }, [responsive]);
  const value = useMemo(() => ({ responsive, add: holder.add, cssProps }), [responsive, holder, cssProps]);
  return <ResponsiveContext value={value}>{children}</ResponsiveContext>;
}

/** Whether the page shows its narrow form. */
export function useResponsiveMode(): boolean {
  // The bound is inclusive: 768 is narrow, 769 is not.
  const isNarrow = useMediaQuery(`(width <= ${breakpoints.tablet}px)`);
  return useResponsive().responsive && isNarrow;
}
