/*
 * Scales the typography table by a factor from the store and hands out the result in two ways: as
 * context for components that compute with sizes, and as pixel values in style properties.
 * Unscoped, the properties go on the root element; scoped, they go on a wrapper around the
 * children.
 */
import { type CSSProperties, type ReactNode, useLayoutEffect, useMemo } from "react";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import {
  applyFontScale,
  TypographyContext,
  type TypographyTable,
  typographyTable,
} from "#www/uikit/services/typography/typography-table.ts";

const minFactor = 0.5;
const maxFactor = 5;

/**
 * Keeps the factor between 0.5 and 5, so 0.2 becomes 0.5 and 9 becomes 5. NaN and the infinities
 * give 1, which leaves the sizes as they are.
 */
export function clampFontScale(factor: number): number {
  return Number.isFinite(factor) ? Math.min(Math.max(factor, minFactor), maxFactor) : 1;
}

function selectFontScale(state: RootState): number {
  if (!getStaticFlag("enableFontScale")) return 1;
  // The flag holds a percentage, so 150 gives a factor of 1.5. When it is falsy, the factor from
  // the local settings counts, and that one passes through the same limits.
  const percent = getExperimentFlag(state, "fontScaleFactor", false);
  return clampFontScale(percent ? Number(percent) / 100 : state.localSettings.fontScaleFactor);
}

const getProperties = (table: TypographyTable): [name: string, value: string][] =>
  Object.values(table).flatMap(({ fontSize, lineHeight }) =>
    [fontSize, lineHeight].flatMap(entry => (entry ? [[entry.name, `${entry.value}px`] as [string, string]] : [])),
  );

interface FontScaleProviderProps {
  /** Only the texts inside; otherwise those of the whole page. */
  scoped?: boolean;
  children: ReactNode;
}

/** Sizes every text by the user's choice, and the rows that are computed from them. */
export function FontScaleProvider({ scoped = false, children }: FontScaleProviderProps) {
  const factor = useShallowSelector(selectFontScale);
  // At factor 1 the shared table itself is passed on, so there is nothing to compute.
  const table = useMemo(() => (factor === 1 ? typographyTable : applyFontScale(typographyTable, factor)), [factor]);

  useLayoutEffect(() => {
    // A scoped provider leaves the root alone; its wrapper carries the values and, with display
    // "contents", adds no box to the layout.
    if (scoped) return;
    for (const [name, value] of getProperties(table)) document.documentElement.style.setProperty(name, value);
  }, [scoped, table]);

  return (
    <TypographyContext value={table}>
      {scoped ? (
        <div style={{ display: "contents", ...Object.fromEntries(getProperties(table)) } as CSSProperties}>
          {children}
        </div>
      ) : (
        children
      )}
    </TypographyContext>
  );
}
