import { type ReactNode, useMemo } from "react";
import type { Props } from "#www/uikit/props.ts";
import { makeTabIndexValue, TabIndexContext, useGetTabIndex } from "./tab-index-context.ts";

/** The base from which the controls inside count their tab indexes. */
export function TabIndexProvider({ baseIndex, children }: Props<{ baseIndex?: number; children?: ReactNode }>) {
  const outerIndex = useGetTabIndex()(0);
  const base = baseIndex ?? outerIndex;
  const value = useMemo(() => makeTabIndexValue(base), [base]);
  return <TabIndexContext value={value}>{children}</TabIndexContext>;
}
