/*
 * Registers a global hotkey and shows beside it a badge naming its key. The badge follows a hint
 * store made for the hotkey's name, so it appears while the hint key is held. A static variant
 * shows the same badge permanently and registers nothing.
 */
import { useMemo, useSyncExternalStore } from "react";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import type { HotkeyEventName } from "#www/uikit/services/hotkeys/hotkey-registry.ts";
import type { HotkeyName } from "#www/uikit/services/hotkeys/hotkey-table.ts";
import { HotkeyBadge } from "./hotkey-badge.tsx";
import { createHotkeyHint } from "./hotkey-hint.ts";

interface HotkeySuggestItemProps {
  name: HotkeyName;
  /** What the badge says; a number also completes a key such as "Digit". */
  hotKeySuggest: string | number;
  /**
   * Place in the row of badges; each step delays the appearance by 0.02 s, so index 3 waits 0.06
   * s.
   */
  index: number;
  eventName?: HotkeyEventName | undefined;
  preventDefault?: boolean | undefined;
  noRepeats?: boolean | undefined;
  listener: (event: KeyboardEvent) => void;
  moved?: boolean | undefined;
}

/** A hotkey, and the badge that names its key while the modifier is held. */
export function HotkeySuggestItem(props: HotkeySuggestItemProps) {
  const { name, hotKeySuggest, index, moved, ...hotkey } = props;
  // The store must survive re-renders: a new one each time would bring a new subscribe function,
  // and React would drop the old subscription and start another with the flag back at false.
  const hint = useMemo(() => createHotkeyHint(name), [name]);
  const visible = useSyncExternalStore(hint.subscribe, hint.isVisible);
  // A number goes to both the hotkey and the badge: 1 completes the key and reads "1". A string
  // such as "K" is only shown.
  return (
    <>
      <AppHotkey
        {...hotkey}
        name={name}
        hotKeySuggest={typeof hotKeySuggest === "number" ? hotKeySuggest : undefined}
        isGlobal
      />
      <HotkeyBadge text={String(hotKeySuggest)} visible={visible} index={index} modifiers={{ moved }} />
    </>
  );
}

export const StaticHotkeySuggestItem = ({ label }: { label: string }) => (
  <HotkeyBadge text={label} visible modifiers={{ static: true }} />
);
