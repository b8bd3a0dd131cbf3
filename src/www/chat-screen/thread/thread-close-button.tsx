/*
 * An icon button that calls back from the surrounding view controls. It keeps no state and needs
 * no thread id, so it works just as well while a thread is loading or has failed to open.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";

/** Closes the thread, or goes back to the layer under it. */
export function ThreadCloseButton() {
  const { back } = useViewControls();
  // The tab index comes from context by a named slot, which ties the button's place in keyboard
  // order to the chat header.
  const getTabIndex = useGetTabIndex();
  return (
    <SpriteIconButton
      className={appBlock("thread-close")()}
      iconId="close-outline"
      ARIALabel={i18n("common.close")}
      tabIndex={getTabIndex(TabIndexSlot.CHAT_HEADER_CLOSE)}
      onClick={back}
      data-test-tag="thread-header-close"
      uiLoggerScope="btn_close"
    />
  );
}
