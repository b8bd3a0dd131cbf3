const darkThemes = ["dark", "dark_halvora", "dark_halvora_3_0", "dark_widget"];

const systemIsDark = () => globalThis.matchMedia?.("(prefers-color-scheme: dark)").matches ?? false;

/** What the name of a theme setting means for pictures and embedded content. */
export function resolveColorScheme(themeName: string): "light" | "dark" {
  const isDark = themeName === "auto" ? systemIsDark() : darkThemes.includes(themeName);
  return isDark ? "dark" : "light";
}
