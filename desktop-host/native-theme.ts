import { EventEmitter } from "node:events";

type ThemeSource = "system" | "light" | "dark";

/** What the pages take for the system's theme. */
class NativeTheme extends EventEmitter<{ updated: [] }> {
  #source: ThemeSource = "system";

  get themeSource(): ThemeSource {
    return this.#source;
  }

  set themeSource(source: ThemeSource) {
    if (source === this.#source) return;
    this.#source = source;
    this.emit("updated");
  }

  get shouldUseDarkColors(): boolean {
    return this.#source === "dark";
  }

  /** For the engine's emulation: an empty text leaves the choice to the system. */
  get mediaFeatures(): { name: string; value: string }[] {
    return [{ name: "prefers-color-scheme", value: this.#source === "system" ? "" : this.#source }];
  }
}

export const nativeTheme = new NativeTheme();
