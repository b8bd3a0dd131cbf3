/*
 * Passes word of a content size change up through nested scroll areas. Each provider calls its own
 * updateLayout first and then the outer one; at the top the default does nothing.
 */
import { createContext, type ReactNode, useContext, useMemo } from "react";

interface LayoutUpdate {
  /** Tells the scroll areas around that the content changed its size. */
  updateLayout: () => void;
}

const LayoutUpdateContext = createContext<LayoutUpdate>({ updateLayout: () => {} });
export const useLayoutUpdate = () => useContext(LayoutUpdateContext);

export function LayoutUpdateProvider({ updateLayout, children }: LayoutUpdate & { children: ReactNode }) {
  const outer = useLayoutUpdate();
  // Stable while both inputs are, so consumers aren't re-rendered needlessly.
  const value = useMemo(
    () => ({
      updateLayout: () => {
        updateLayout();
        outer.updateLayout();
      },
    }),
    [updateLayout, outer],
  );
  return <LayoutUpdateContext value={value}>{children}</LayoutUpdateContext>;
}
