import { useMemo, useSyncExternalStore } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import type { HotkeyEventName } from "#www/uikit/services/hotkeys/hotkey-registry.ts";
import type { HotkeyName } from "#www/uikit/services/hotkeys/hotkey-table.ts";
import { createHotkeyHint } from "./hotkey-hint.ts";
import "./hotkey-suggest-item.css";

const block = appBlock("suggest-hotkey-item");

interface HotkeySuggestItemProps {
  name: HotkeyName;
  /** What the badge says, and completes a key such as "Digit". */
  hotKeySuggest: string | number;
  index: number;
  eventName?: HotkeyEventName | undefined;
  preventDefault?: boolean | undefined;
  noRepeats?: boolean | undefined;
  listener: (event: KeyboardEvent) => void;
  moved?: boolean | undefined;
}

/** A hotkey, and the badge that names its key while the modifier is held. */
export function HotkeySuggestItem(props: HotkeySuggestItemProps) {
  const { name, hotKeySuggest, index, eventName, preventDefault, noRepeats, listener, moved } = props;
  const hint = useMemo(() => createHotkeyHint(name), [name]);
  const visible = useSyncExternalStore(hint.subscribe, hint.isVisible);
  const text = String(hotKeySuggest);
  return (
    <>
      <AppHotkey
        name={name}
        hotKeySuggest={typeof hotKeySuggest === "number" ? hotKeySuggest : undefined}
        isGlobal
        eventName={eventName}
        preventDefault={preventDefault}
        noRepeats={noRepeats}
        listener={listener}
      />
      <span
        className={block({ visible, "has-modifier": text.length > 2, moved })}
        style={visible ? { transitionDelay: `${0.02 * index}s` } : undefined}
        aria-hidden="true"
      >
        {text}
      </span>
    </>
  );
}

export const StaticHotkeySuggestItem = ({ label }: { label: string }) => (
  <span className={block({ visible: true, static: true })} aria-hidden="true">
    {label}
  </span>
);
