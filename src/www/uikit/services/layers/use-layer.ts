import { useEffect, useLayoutEffect } from "react";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import type { Props } from "#www/uikit/props.ts";
// The layers hear of keys through the shortcuts.
import "#www/uikit/services/hotkeys/hotkey-registry.ts";
import { openLayer } from "./layer-stack.ts";
import { lockScroll } from "./scroll-lock.ts";

export type LayerOptions = Props<{
  isOpen?: boolean;
  /** Closes the layer; one press of Escape reaches one layer, the topmost. */
  onEscape?: () => void;
  blocksScroll?: boolean;
}>;

/** Registers what is drawn over the page, for as long as it is open. */
export function useLayer({ isOpen = true, onEscape, blocksScroll = false }: LayerOptions): void {
  const closeByKey = useEventCallback(onEscape);
  const closesByEscape = !!onEscape;
  useEffect(() => {
    if (isOpen) return openLayer({ onEscape: closesByEscape ? () => void closeByKey() : undefined });
  }, [isOpen, closesByEscape, closeByKey]);
  useLayoutEffect(() => {
    if (isOpen && blocksScroll) return lockScroll();
  }, [isOpen, blocksScroll]);
}
