import { i18n } from "#shared/i18n/i18n.ts";
import { shellPorts } from "#www/shell/ports.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";

interface HeaderButtonsProps {
  messengerReady: boolean;
  withoutSettingsButton?: boolean | undefined;
}

/** Settings, beside the search field. */
export function HeaderButtons({ messengerReady, withoutSettingsButton }: HeaderButtonsProps) {
  const dispatch = useAppDispatch();
  const { openSettings } = shellPorts;
  const showSettings = () => openSettings && dispatch(openSettings());
  return (
    <>
      {openSettings && !withoutSettingsButton && (
        <>
          <SpriteIconButton
            iconId="settings-outline"
            ARIALabel={i18n("common.settings")}
            ARIAHasPopup="dialog"
            data-test-tag="settings-btn"
            tabIndex={TabIndexSlot.SETTINGS_ENTRYPOINT}
            uiLoggerScope="btn_settings"
            disabled={!messengerReady}
            onClick={showSettings}
          />
          <AppHotkey name="OpenSettings" isGlobal noRepeats listener={showSettings} />
        </>
      )}
    </>
  );
}
