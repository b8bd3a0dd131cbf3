import { i18n } from "#shared/i18n/i18n.ts";
import { Empty } from "#www/uikit/design/empty/empty.tsx";
import { LoggedButton } from "#www/uikit/kit/button/logged-button.tsx";

/** Stands in place of a page that only an account has. */
export const SettingsLoginPrompt = ({ testId, onLoginClick }: { testId: string; onLoginClick: () => void }) => (
  <Empty
    testId={testId}
    height="100%"
    title={i18n("settings.login_zero_screen")}
    button={
      <LoggedButton view="brand" uiLoggerScope="btn_login" onPress={onLoginClick}>
        {i18n("login_item_button")}
      </LoggedButton>
    }
  />
);
