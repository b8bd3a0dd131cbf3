/*
 * Carries the design theme down the React tree by context and builds the class names that belong
 * to its settings. Readers of ThemeContext see the nearest provider above them, and
 * useDesignThemeName takes just the theme's name from that same value. The name of the user's
 * setting travels in a context of its own, so a nested design scope leaves it as it is.
 */
import { createContext, useContext } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";

export interface DesignTheme {
  theme?: string | undefined;
  direction?: string | undefined;
  brand?: string | undefined;
  themization?: string | undefined;
  elevation?: string | undefined;
  lightThemeClassName: string;
  darkThemeClassName: string;
  themeClassName: string;
}

/**
 * The empty strings serve components with no provider above them: they get text that they can pass
 * on as a class name without a check, while the optional settings stay undefined.
 */
export const ThemeContext = createContext<DesignTheme>({
  lightThemeClassName: "",
  darkThemeClassName: "",
  themeClassName: "",
});
ThemeContext.displayName = "ThemeContext";

export const useThemeContext = () => useContext(ThemeContext);

/** The theme of the nearest scope; absent outside any scope, which means light. */
export const useDesignThemeName = () => useContext(ThemeContext).theme;

/** The name of the user's theme setting, "" before the application provides it. */
export const AppThemeContext = createContext("");
export const useThemeName = () => useContext(AppThemeContext);

const themeBlock = cn("Theme");
const brandBlock = cn("Brand");
const themizationBlock = cn("Themization");
const elevationBlock = cn("Elevation");

/**
 * The shorthand makes the parameter's name the key of the modifier, so renaming a parameter
 * changes what the builder receives.
 */
export const themeClassNames = {
  theme: (theme: string) => themeBlock({ theme }),
  brand: (brand: string) => brandBlock({ brand }),
  themization: (themization: string) => themizationBlock({ themization }),
  elevation: (elevation: string) => elevationBlock({ elevation }),
};
