import { isMacOs } from "./host-system.ts";

export interface HotkeyDescriptor {
  /** A key event's `code`, "," for the comma key, or the word "Mod" for the system's command key. */
  key: string;
  ctrl: boolean;
  shift: boolean;
  alt: boolean;
  meta: boolean;
}
export type PartialHotkey = Partial<HotkeyDescriptor> & Pick<HotkeyDescriptor, "key">;

export const MOD_KEY = "Mod";

export const KeyName = {
  ENTER: "Enter",
  ESCAPE: "Escape",
  UP: "ArrowUp",
  DOWN: "ArrowDown",
  RIGHT: "ArrowRight",
  LEFT: "ArrowLeft",
  BACKSPACE: "Backspace",
  SPACE: " ",
  DELETE: "Delete",
  TAB: "Tab",
  PAGE_UP: "PageUp",
  PAGE_DOWN: "PageDown",
  HOME: "Home",
  END: "End",
  META: "Meta",
  CONTROL: "Control",
} as const;

export const normalizeHotkey = ({ key, ctrl, shift, alt, meta }: PartialHotkey): HotkeyDescriptor => ({
  key,
  ctrl: !!ctrl,
  shift: !!shift,
  alt: !!alt,
  meta: !!meta,
});

/** The combination for this system: `mac` on macOS where there is one, else `all`. */
export const platformHotkeyDescriptor = (
  { all, mac }: { all: PartialHotkey; mac?: PartialHotkey },
  onMac = isMacOs,
): HotkeyDescriptor => normalizeHotkey((onMac && mac) || all);

/** "1100KeyF" for Ctrl+Shift+F: every modifier must match. */
export const hotkeyDescriptorKey = ({ key, ctrl, shift, alt, meta }: HotkeyDescriptor): string =>
  [ctrl, shift, alt, meta].map(Number).join("") + key;

const bareModifiers = ["Control", "Shift", "Alt", "Meta"];

/** A bare modifier means the key on either side. */
export const expandHotkeyDescriptor = (descriptor: HotkeyDescriptor): HotkeyDescriptor[] =>
  bareModifiers.includes(descriptor.key)
    ? ["Left", "Right"].map(side => ({ ...descriptor, key: descriptor.key + side }))
    : [descriptor];

/** The command key carries its own flag while it goes down, and no longer when it comes up. */
export function resolveModKey(descriptor: HotkeyDescriptor, eventName: string, onMac = isMacOs): HotkeyDescriptor {
  if (descriptor.key !== MOD_KEY) return descriptor;
  const isDown = eventName === "keydown";
  return platformHotkeyDescriptor({ all: { key: "Control", ctrl: isDown }, mac: { key: "Meta", meta: isDown } }, onMac);
}
