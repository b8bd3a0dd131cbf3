/*
 * Turns a hotkey descriptor into text for the user: the parts of its label, and the key to hold
 * for its hint.
 */
import { isMacOs } from "./host-system.ts";
import type { HotkeyDescriptor, PartialHotkey } from "./hotkey-descriptor.ts";

const symbols = {
  meta: { mac: "⌘", other: "Win" },
  ctrl: { mac: "⌃", other: "Ctrl" },
  alt: { mac: "⌥", other: "Alt" },
  shift: { mac: "⇧", other: "Shift" },
} as const;

const keyLabels: Record<string, string> = {
  Digit: "1-9",
  Escape: "Esc",
  ArrowUp: "↑",
  ArrowDown: "↓",
  ArrowLeft: "←",
  ArrowRight: "→",
};

/** "Ctrl", "Shift", "F": what the user is shown. */
export function hotkeyLabelParts(descriptor: PartialHotkey, onMac = isMacOs): string[] {
  // This list sets the order, whatever the order in the descriptor.
  const modifiers = (["meta", "ctrl", "alt", "shift"] as const).filter(name => descriptor[name]);
  // "Digit" has to be looked up first, since stripping would leave nothing of it; "Digit0" is not
  // in the table and becomes "0".
  const label = keyLabels[descriptor.key] ?? descriptor.key.replaceAll(/Key|Digit/g, "");
  return [...modifiers.map(name => symbols[name][onMac ? "mac" : "other"]), label];
}

/** The key whose holding shows the hint of a hotkey. */
export function hintKeyOf({ key, ctrl, shift, alt, meta }: HotkeyDescriptor): string {
  // The first match wins: Ctrl+Shift+F gives "Control", and a key without modifiers stands for
  // itself.
  if (alt) return "Alt";
  if (ctrl) return "Control";
  if (meta) return "Meta";
  return shift ? "Shift" : key;
}
