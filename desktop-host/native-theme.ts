import { EventEmitter } from "node:events";

type ThemeSource = "system" | "light" | "dark";

/** What the pages take for the system's theme. */
class NativeTheme extends EventEmitter<{ updated: [] }> {
  #source: ThemeSource = "system";
  #isSystemDark: boolean | undefined;

  get themeSource(): ThemeSource {
    return this.#source;
  }

  set themeSource(source: ThemeSource) {
    if (source === this.#source) return;
    this.#source = source;
    this.emit("updated");
  }

  get shouldUseDarkColors(): boolean {
    return this.#source === "dark" || (this.#source === "system" && this.#isSystemDark === true);
  }

  /** What the desktop says. */
  set isSystemDark(isDark: boolean) {
    if (isDark === this.#isSystemDark) return;
    this.#isSystemDark = isDark;
    this.emit("updated");
  }

  /** For the engine's emulation: an empty text leaves the choice to the engine. */
  get mediaFeatures(): { name: string; value: string }[] {
    const isUnknown = this.#source === "system" && this.#isSystemDark === undefined;
    return [{ name: "prefers-color-scheme", value: isUnknown ? "" : this.shouldUseDarkColors ? "dark" : "light" }];
  }
}

export const nativeTheme = new NativeTheme();
