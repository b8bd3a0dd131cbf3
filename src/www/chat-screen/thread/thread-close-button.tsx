import { i18n } from "#shared/i18n/i18n.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";

/** Closes the thread, or goes back to the layer under it. */
export function ThreadCloseButton() {
  const { back } = useViewControls();
  const getTabIndex = useGetTabIndex();
  return (
    <SpriteIconButton
      iconId="close-outline"
      ARIALabel={i18n("common.close")}
      tabIndex={getTabIndex(TabIndexSlot.CHAT_MENU_ENTRYPOINT)}
      onClick={back}
      data-test-tag="thread-close"
      uiLoggerScope="btn_close"
    />
  );
}
