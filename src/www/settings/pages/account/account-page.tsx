/*
 * Builds the account page of the settings from the current user. It first chooses between nothing,
 * a login prompt and the full page, which holds the user's details and then the organizations. The
 * page and the account section each read the same selector, one for that choice and the other for
 * the details. The width of the window decides where the account's buttons go.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { requestLogin, requestLogout } from "#www/chats/commands/request-login.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { SettingsLoginPrompt } from "#www/settings/controls/settings-login-prompt.tsx";
import { SettingsPageSection, SettingsRows } from "#www/settings/controls/settings-page-section.tsx";
import { SettingsRow } from "#www/settings/controls/settings-row.tsx";
import { useUserAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { LoggedButton } from "#www/uikit/kit/button/logged-button.tsx";
import { useIsDesktopWidth } from "#www/uikit/services/layout/window-size.ts";
import { getSettingsUserInfo } from "./get-settings-user-info.ts";
import { openAccountProfile } from "./open-account-profile.ts";
import { OrganizationsSection } from "./organizations-section.tsx";
import { PhoneRow } from "./phone-row.tsx";
import "./account-page.css";

const block = appBlock("account-actions");

/**
 * The buttons size themselves in a wide window and take the full width in a narrow one. Editing is
 * offered in either case, logging out only where canLogout allows it.
 */
function AccountActions({ canLogout, isWide }: { canLogout: boolean; isWide: boolean }) {
  const width = isWide ? "auto" : "max";
  return (
    <div className={block({ wide: isWide })}>
      <LoggedButton width={width} uiLoggerScope="btn_edit_account" onPress={openAccountProfile}>
        {i18n("common.edit")}
      </LoggedButton>
      {canLogout && (
        <LoggedButton width={width} uiLoggerScope="btn_logout" onPress={requestLogout}>
          {i18n("menu.logout")}
        </LoggedButton>
      )}
    </div>
  );
}

function AccountSection() {
  // The selector returns a new object on each run, so its fields are compared instead of the
  // reference.
  const { guid, name, description, phoneNumber, statusEmoji, canLogout } = useShallowSelector(getSettingsUserInfo);
  const avatar = useUserAvatar({ guid });
  const isWide = useIsDesktopWidth();
  // Made once for two possible places: inside the row when wide, below the rows when narrow. The
  // two conditions exclude each other, so the buttons appear once.
  const actions = <AccountActions canLogout={canLogout} isWide={isWide} />;
  return (
    <SettingsPageSection title={i18n("settings.menu.general.account")}>
      <SettingsRows>
        <SettingsRow
          label={statusEmoji ? `${name} ${statusEmoji}` : name}
          description={description}
          startSlot={<Avatar {...avatar} size="s" withOutline />}
        >
          {isWide && actions}
        </SettingsRow>
        {phoneNumber && <PhoneRow phoneNumber={phoneNumber} />}
      </SettingsRows>
      {!isWide && actions}
    </SettingsPageSection>
  );
}

export function AccountPage() {
  const { isUserExists, isAnonymous } = useShallowSelector(getSettingsUserInfo);
  // Comes before the anonymous check, so without a current user neither the prompt nor an empty
  // account is drawn.
  if (!isUserExists) return null;
  // The scope encloses both branches, so the login button lies within account_page as well.
  return (
    <UiLoggerScope name="account_page">
      {isAnonymous ? (
        <SettingsLoginPrompt
          testId="account-settings-login-zero-screen"
          onLoginClick={() => requestLogin({ source: "web_messenger__settings-login" })}
        />
      ) : (
        <>
          <AccountSection />
          <OrganizationsSection />
        </>
      )}
    </UiLoggerScope>
  );
}
