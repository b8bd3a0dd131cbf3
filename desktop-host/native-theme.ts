import { EventEmitter } from "node:events";

type ThemeSource = "system" | "light" | "dark";

/** What the pages take for the system's theme. */
class NativeTheme extends EventEmitter<{ updated: [] }> {
  #source: ThemeSource = "system";
  #isSystemDark = false;

  get themeSource(): ThemeSource {
    return this.#source;
  }

  set themeSource(source: ThemeSource) {
    if (source === this.#source) return;
    this.#source = source;
    this.emit("updated");
  }

  get shouldUseDarkColors(): boolean {
    return this.#source === "dark" || (this.#source === "system" && this.#isSystemDark);
  }

  /** What the desktop says. */
  set isSystemDark(isDark: boolean) {
    if (isDark === this.#isSystemDark) return;
    this.#isSystemDark = isDark;
    this.emit("updated");
  }

  /** For the engine's emulation: an empty text leaves the choice to the system. */
  get mediaFeatures(): { name: string; value: string }[] {
    return [{ name: "prefers-color-scheme", value: this.#source === "system" ? "" : this.#source }];
  }
}

export const nativeTheme = new NativeTheme();
