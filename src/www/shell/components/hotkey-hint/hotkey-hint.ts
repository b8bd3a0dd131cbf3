/*
 * Keeps a small external store that tells whether the hint key of a hotkey is held. Window events
 * change the flag, and subscribers are told of each change and then read it through isVisible.
 */
import { hotkeyHintKey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import type { HotkeyName } from "#www/uikit/services/hotkeys/hotkey-table.ts";

export interface HotkeyHint {
  subscribe: (notify: () => void) => () => void;
  isVisible: () => boolean;
}

/** Whether the key is held that shows the hints of a named hotkey; listens only while somebody looks. */
export function createHotkeyHint(name: HotkeyName): HotkeyHint {
  const listeners = new Set<() => void>();
  let visible = false;

  const setVisible = (next: boolean) => {
    // A held key repeats its keydown; without this check every repeat would notify all listeners.
    if (next === visible) return;
    visible = next;
    for (const notify of listeners) notify();
  };
  // Any other key pressed meanwhile hides the hint, since its event.key does not match.
  const handleKeyDown = (event: KeyboardEvent) => setVisible(event.key === hotkeyHintKey(name));
  const hide = () => setVisible(false);

  return {
    subscribe(notify) {
      if (listeners.size === 0) {
        window.addEventListener("keydown", handleKeyDown);
        window.addEventListener("keyup", hide);
        // A key released while another window has the focus sends no keyup here, so blur must hide
        // the hint.
        window.addEventListener("blur", hide);
      }
      listeners.add(notify);
      return () => {
        listeners.delete(notify);
        // The window listeners are shared, so only the last subscriber to leave removes them.
        if (listeners.size > 0) return;
        window.removeEventListener("keydown", handleKeyDown);
        window.removeEventListener("keyup", hide);
        window.removeEventListener("blur", hide);
      };
    },
    isVisible: () => visible,
  };
}
