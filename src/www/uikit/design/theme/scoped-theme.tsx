/*
 * Sets a theme, brand and related settings for a part of the tree, as classes and as context.
 * ScopedTheme takes what it was not given from the outer scope, works out which settings differ
 * and builds classes for those. wrapWithClassName then applies the classes to the children, while
 * ThemeContext passes the scope's values on.
 */
import { type ReactNode, useMemo } from "react";
import { joinClassNames } from "#www/uikit/class-names/join-class-names.ts";
import type { Props } from "#www/uikit/props.ts";
import { ThemeContext, themeClassNames, useThemeContext } from "./theme-context.ts";
import { type ClassWrapper, wrapWithClassName } from "./wrap-with-class-name.tsx";

export type ScopedThemeProps = Props<{
  children?: ReactNode;
  theme?: string;
  /**
   * Goes to the context alone and adds no class.
   */
  direction?: "ltr" | "rtl";
  brand?: string;
  themization?: string;
  elevation?: string;
  wrapper?: ClassWrapper;
  /** Sets the classes again where nothing changes. */
  force?: boolean;
}>;

/** Shows its content in a theme of its own. */
export function ScopedTheme({ children, wrapper, force = false, ...own }: ScopedThemeProps) {
  const outer = useThemeContext();
  const { lightThemeClassName, darkThemeClassName } = outer;
  // Light applies where neither this scope nor the outer one names a theme.
  const theme = own.theme ?? outer.theme ?? "light";
  const brand = own.brand ?? outer.brand;
  const themization = own.themization ?? outer.themization;
  const elevation = own.elevation ?? outer.elevation;

  const isThemeChanged = theme !== outer.theme || force;
  // A new theme brings the other classes along: a dark scope inside a light one that has a brand
  // repeats the inherited brand class beside its theme class.
  const isBrandChanged = brand !== outer.brand || isThemeChanged;
  const isThemizationChanged = themization !== outer.themization || isThemeChanged;
  const isElevationChanged = elevation !== outer.elevation || isThemeChanged;
  const isAnyChanged = isBrandChanged || isThemizationChanged || isElevationChanged;
  // The extra class needs both names; if one is absent, neither is added.
  const extra = lightThemeClassName && darkThemeClassName;

  const themeClassName = joinClassNames(
    isAnyChanged && themeClassNames.theme(theme),
    isAnyChanged && extra && (theme === "dark" ? darkThemeClassName : lightThemeClassName),
    brand && isBrandChanged && themeClassNames.brand(brand),
    themization && isThemizationChanged && themeClassNames.themization(themization),
    elevation && isElevationChanged && themeClassNames.elevation(elevation),
  );
  // own is a new object on each render, so its parts are taken out to serve as dependencies.
  const { theme: ownTheme, direction, brand: ownBrand, themization: ownThemization } = own;
  // Keeps the same context value while its parts stay equal; a new object each time would make the
  // consumers render again whenever the scope does.
  const value = useMemo(
    () => ({
      theme: ownTheme,
      direction,
      brand: ownBrand,
      themization: ownThemization,
      lightThemeClassName,
      darkThemeClassName,
      themeClassName,
    }),
    [ownTheme, direction, ownBrand, ownThemization, lightThemeClassName, darkThemeClassName, themeClassName],
  );
  return <ThemeContext value={value}>{wrapWithClassName(children, wrapper, themeClassName)}</ThemeContext>;
}
ScopedTheme.displayName = "ScopedTheme";
