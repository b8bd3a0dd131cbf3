import type { MouseEvent } from "react";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { MediaIconButton, type MediaIconButtonProps } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { Hotkey } from "#www/uikit/services/hotkeys/use-hotkey.ts";

/** Closes or minimises a panel that stands in a page of somebody else; Escape does the same. */
export function CloseAppButton(props: Omit<MediaIconButtonProps, "iconId">) {
  if (useViewControls().hideClose) return null;
  return (
    <>
      <Hotkey
        keyCode="Escape"
        preventDefault
        listener={event => props.onClick?.(event as unknown as MouseEvent<HTMLElement>)}
      />
      <MediaIconButton {...props} data-test-tag="close app" iconId="close-outline" />
    </>
  );
}
