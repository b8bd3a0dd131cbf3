/*
 * Draws the settings and new-chat buttons of the sidebar header and opens what they stand for.
 * Settings go through an optional port whose action is dispatched to the store, while the new-chat
 * dialog is a lazily loaded screen handed to the modals manager. Both buttons are disabled until
 * the messenger is ready, and either is left out when its target does not exist in this build.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { canCreateChats } from "#www/chats/selectors/chat-permissions.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { getScreenComponent } from "#www/shell/lazy/screen.tsx";
import { shellPorts } from "#www/shell/ports.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";

interface HeaderButtonsProps {
  messengerReady: boolean;
  withoutSettingsButton?: boolean | undefined;
}

/** Begins a conversation. Until it is known who may, the button keeps its place. */
function CreateChatButton({ disabled }: { disabled: boolean }) {
  const canCreate = useAppSelector(canCreateChats);
  // While disabled, permission is not asked for, so the button stands greyed out. Once ready, it
  // goes away for a user who may not create chats: canCreate false with disabled true draws it,
  // both false draws nothing.
  if (!isScreenBuilt("createChat") || !(canCreate || disabled)) return null;
  // The component is looked up on the click, and the lookup keeps one component for each name, so
  // a second opening reuses what was already loaded.
  const open = () =>
    modalsManager.open({
      component: getScreenComponent("createChat"),
      props: { source: "header" },
      options: { fullscreen: false },
    });
  return (
    <SpriteIconButton
      iconId="create-outline"
      ARIALabel={i18n("card.create_new_chat")}
      ARIAHasPopup="dialog"
      data-test-tag="create-chat-btn"
      tabIndex={TabIndexSlot.CREATE_CHAT}
      uiLoggerScope="btn_create_chat"
      disabled={disabled}
      onClick={open}
    />
  );
}

/** Settings and a new chat, beside the search field. */
export function HeaderButtons({ messengerReady, withoutSettingsButton }: HeaderButtonsProps) {
  const dispatch = useAppDispatch();
  // Read at render with no subscription: a port filled in later shows up at the next render of
  // this component.
  const { openSettings } = shellPorts;
  // The button and the hotkey share this handler, and both are drawn only when the port is there.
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
            // Both buttons share a slot, so that Tab walks them as they stand.
            tabIndex={TabIndexSlot.CREATE_CHAT}
            uiLoggerScope="btn_settings"
            disabled={!messengerReady}
            onClick={showSettings}
          />
          <AppHotkey name="OpenSettings" isGlobal noRepeats listener={showSettings} />
        </>
      )}
      <CreateChatButton disabled={!messengerReady} />
    </>
  );
}
