/*
 * Describes a key event in the form that subscriptions are stored in, so that both give the same
 * lookup string. The event's `code` is preferred, and its older numeric `keyCode` is the fallback.
 */
import type { HotkeyDescriptor } from "./hotkey-descriptor.ts";

const fixedCodes: Record<number, string> = {
  3: "Enter",
  9: "Tab",
  10: "Enter",
  13: "Enter",
  16: "Shift",
  17: "Control",
  18: "Alt",
  25: "Tab",
  27: "Escape",
  37: "ArrowLeft",
  38: "ArrowUp",
  39: "ArrowRight",
  40: "ArrowDown",
  44: "Comma",
  91: "MetaLeft",
  92: "MetaRight",
  93: "MetaRight",
  160: "ShiftLeft",
  161: "ShiftRight",
  162: "ControlLeft",
  163: "ControlRight",
  164: "AltLeft",
  165: "AltRight",
  229: "KeyQ",
};

/** For key events that do not name their key, as some input methods send them. */
function codeOfKeyCode(keyCode: number): string {
  // 50 gives "Digit2"; below, 70 gives "KeyF" and 112 gives "F1".
  if (keyCode >= 48 && keyCode <= 57) return `Digit${keyCode - 48}`;
  if (keyCode >= 65 && keyCode <= 90) return `Key${String.fromCharCode(keyCode)}`;
  if (keyCode >= 112 && keyCode <= 123) return `F${keyCode - 111}`;
  return fixedCodes[keyCode] ?? "Unknown";
}

type KeyEventFields = Pick<KeyboardEvent, "code" | "keyCode" | "ctrlKey" | "shiftKey" | "altKey" | "metaKey">;

export function keyEventDescriptor(event: KeyEventFields): HotkeyDescriptor {
  const code = event.code || codeOfKeyCode(event.keyCode);
  // Subscriptions to a bare modifier are stored per side, so a modifier without a side counts as
  // the left one: number 17 becomes "Control" and then "ControlLeft".
  const key = /^(Control|Shift|Alt|Meta)$/.test(code) ? `${code}Left` : code === "Comma" ? "," : code;
  return { key, ctrl: event.ctrlKey, shift: event.shiftKey, alt: event.altKey, meta: event.metaKey };
}
