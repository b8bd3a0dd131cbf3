/*
 * Shows the phone number in a settings row, with a button that opens a small menu of actions. The
 * menu is drawn by the popup system, so its callback travels as a prop inside openPopup. A pick
 * comes back to the row, which closes the popup and then opens either the privacy page or an
 * external address for editing the phone.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { buildPhoneEditUrls } from "#www/chats/phone/phone-edit.ts";
import { openExternalUrl } from "#www/foundations/ipc/open-external-url.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { SettingsRow } from "#www/settings/controls/settings-row.tsx";
import { SettingsSection } from "#www/settings/navigation/settings-page-ids.ts";
import { useSettingsNavigation } from "#www/settings/window/settings-navigation-context.ts";
import { openPopup } from "#www/shell/popups/open-popup.ts";
import { closePopup } from "#www/shell/popups/popup-openers.tsx";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { ItemsMenu } from "#www/uikit/kit/menu/items-menu.tsx";
import { useIsDesktopWidth } from "#www/uikit/services/layout/window-size.ts";

/**
 * The keys are the ids of the menu items and their order is the order on screen. A key added here
 * appears in the menu by itself, but act sends whatever is not "privacy" to the phone editing
 * address, so it would need a branch of its own.
 */
const actionKeys = {
  "change-phone": "settings.account.change_phone_number",
  privacy: "settings.account.configure_privacy",
} as const;
type PhoneAction = keyof typeof actionKeys;

const PhoneActions = ({ onSelect }: { onSelect: (action: PhoneAction) => void }) => (
  <ItemsMenu
    items={(Object.keys(actionKeys) as PhoneAction[]).map(id => ({ id, text: i18n(actionKeys[id]) }))}
    onSelect={(_, { id }) => onSelect(id)}
  />
);

export function PhoneRow({ phoneNumber }: { phoneNumber: string }) {
  const dispatch = useAppDispatch();
  const { openPage } = useSettingsNavigation();
  const isWide = useIsDesktopWidth();
  const label = i18n("settings.account.phone_number");
  const act = (action: PhoneAction) => {
    dispatch(closePopup());
    if (action === "privacy") openPage(SettingsSection.PRIVACY);
    else openExternalUrl(buildPhoneEditUrls({ login: getGlobalParam("login", ""), mode: "edit" }).entryUrl);
  };
  // The anchor is the clicked button, taken from currentTarget, so a click on the icon inside it
  // still gives the button.
  const openActions = (anchor: Element) =>
    dispatch(
      openPopup(
        { type: isWide ? "menu-dropdown" : "sheet", component: PhoneActions, props: { onSelect: act } },
        anchor,
      ),
    );
  return (
    <SettingsRow label={label} description={phoneNumber}>
      <SpriteIconButton
        iconId="more-horizontal-outline"
        ARIALabel={label}
        ARIAHasPopup="menu"
        tabIndex={0}
        onClick={({ currentTarget }) => openActions(currentTarget)}
      />
    </SettingsRow>
  );
}
