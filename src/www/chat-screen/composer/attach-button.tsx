/*
 * Pairs a visible button with a hidden file input, since browsers open the file dialog through
 * such an input. The button and a hotkey share one function that clicks the input, and the chosen
 * files go to the parent as an array.
 */
import { memo, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { useComposerHotkey } from "./use-composer-hotkey.ts";

/**
 * This narrows what the dialog offers, but a user can still get round it, so it does not replace a
 * check of the files.
 */
const imageTypes = "image/bmp,image/gif,image/jpeg,image/png,image/jpg";

interface AttachButtonProps {
  readonly onSelectFiles: (files: File[]) => void;
  readonly imagesOnly?: boolean | undefined;
}

/** Opens the system's file dialog. */
export const AttachButton = memo(function AttachButton({ onSelectFiles, imagesOnly }: AttachButtonProps) {
  const input = useRef<HTMLInputElement>(null);
  const getTabIndex = useGetTabIndex();
  const open = () => input.current?.click();
  useComposerHotkey({ name: "OpenFileUploader", own: input, noRepeats: true, listener: open });
  return (
    <>
      <input
        ref={input}
        type="file"
        multiple
        accept={imagesOnly ? imageTypes : undefined}
        hidden
        onChange={({ target }) => {
          // Copied out first, because clearing the value below also empties the input's selection.
          const files = [...(target.files ?? [])];
          // The same file may be chosen again.
          target.value = "";
          // An empty choice is not passed on.
          if (files.length > 0) onSelectFiles(files);
        }}
      />
      <SpriteIconButton
        iconId="attach-outline"
        ARIALabel={i18n("chat.send_file")}
        tabIndex={getTabIndex(TabIndexSlot.ATTACH_BUTTON_WITHOUT_RICH_EDITOR)}
        onClick={open}
        uiLoggerScope="btn_attach"
      />
    </>
  );
});
