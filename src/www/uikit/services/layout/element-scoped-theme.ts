export interface ScopedThemeName {
  theme: "dark" | "light";
  brand?: "halvora";
}

const darkClass = "Pav-Theme_theme_dark";
const lightClass = "Pav-Theme_theme_light";

/** The design system's theme around an element; nothing outside every theme scope. */
export function elementScopedTheme(element: Element): ScopedThemeName | undefined {
  const scope = element.closest(`.${darkClass}, .${lightClass}`);
  if (!scope) return undefined;
  const theme = scope.classList.contains(darkClass) ? "dark" : "light";
  return scope.closest(".Pav-Brand_brand_halvora") ? { theme, brand: "halvora" } : { theme };
}
