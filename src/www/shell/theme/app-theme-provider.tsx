/*
 * Takes the theme from the local settings, or "auto" when none is set. The root element gets only
 * the colour scheme derived from it, while components receive the full theme name through the
 * context.
 */
import { type ReactNode, useLayoutEffect } from "react";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import { AppThemeContext } from "#www/uikit/design/theme/theme-context.ts";

/**
 * A theme missing here counts as light, so a new dark theme has to be added to this set.
 */
const darkThemes: ReadonlySet<string> = new Set(["dark", "dark_halvora", "dark_halvora_3_0", "dark_widget"]);

/** "auto" follows the system; the style sheets do the rest by the root's colour scheme. */
const getColorScheme = (theme: string): "auto" | "dark" | "light" =>
  theme === "auto" ? "auto" : darkThemes.has(theme) ? "dark" : "light";

export function AppThemeProvider({ children }: { children: ReactNode }) {
  const theme = useShallowSelector(state => state.localSettings.theme) ?? "auto";
  useLayoutEffect(() => {
    document.documentElement.dataset.theme = getColorScheme(theme);
  }, [theme]);
  return <AppThemeContext value={theme}>{children}</AppThemeContext>;
}
