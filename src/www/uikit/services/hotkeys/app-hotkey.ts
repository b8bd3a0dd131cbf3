import { hintKeyOf } from "./hotkey-labels.ts";
import { type HotkeyName, hotkeyTable } from "./hotkey-table.ts";
import { type HotkeyProps, useHotkey } from "./use-hotkey.ts";

export type AppHotkeyProps = Omit<HotkeyProps, "keyCode" | "ctrl" | "shift" | "alt" | "meta"> & {
  name: HotkeyName;
  /** Completes a key such as "Digit" by the position that it stands for. */
  hotKeySuggest?: string | number | undefined;
};

export function useAppHotkey({ name, hotKeySuggest = "", ...rest }: AppHotkeyProps): void {
  const { key, ...modifiers } = hotkeyTable[name].descriptor;
  useHotkey({ ...rest, ...modifiers, keyCode: `${key}${hotKeySuggest}` });
}

export function AppHotkey(props: AppHotkeyProps): null {
  useAppHotkey(props);
  return null;
}

/** The key whose holding shows the hint of a named hotkey. */
export const hotkeyHintKey = (name: HotkeyName): string => hintKeyOf(hotkeyTable[name].descriptor);
