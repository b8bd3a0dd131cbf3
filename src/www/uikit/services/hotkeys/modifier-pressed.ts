import { MOD_KEY } from "./hotkey-descriptor.ts";
import type { HotkeyProps } from "./use-hotkey.ts";

const mark = (eventName: "keydown" | "keyup"): HotkeyProps => ({
  keyCode: MOD_KEY,
  eventName,
  capture: true,
  stopPropagation: false,
  isGlobal: true,
  listener: () => {
    document.documentElement.classList.toggle("modifier-pressed", eventName === "keydown");
  },
});

/** Mark the page while the command key is held, so that hints can show. */
export const modifierPressedListeners: readonly HotkeyProps[] = [mark("keydown"), mark("keyup")];
