import type { RefObject } from "react";
import { type AppHotkeyProps, useAppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";

const findPane = (node: EventTarget | null) =>
  node instanceof Element ? node.closest("[data-autofocus-scope]") : null;

interface ComposerHotkey extends Pick<AppHotkeyProps, "name" | "noRepeats"> {
  /** Any element of the composer. */
  readonly own: RefObject<Element | null>;
  readonly listener?: (() => void) | undefined;
}

/** A thread beside the chat has a composer, too: the key is for the one in whose pane the user is. */
export function useComposerHotkey({ own, listener, ...hotkey }: ComposerHotkey): void {
  useAppHotkey({
    ...hotkey,
    eventName: "keydown",
    isGlobal: true,
    listener:
      listener &&
      (event => {
        const pane = findPane(event.target);
        if (pane && pane !== findPane(own.current)) return false;
        event.preventDefault();
        listener();
        return true;
      }),
  });
}
