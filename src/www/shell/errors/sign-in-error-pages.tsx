/*
 * Three full-page messages for a session that cannot go on: sign in again, move to the other
 * edition, restart after expiry. Each one only fills an ErrorPageFrame with translated text and
 * hands the next step to a callback from its caller, so nothing here navigates or changes state.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ErrorPageFrame } from "./error-page-frame.tsx";
import { errorPageText } from "./error-page-texts.ts";

/** The account service is an outside page: the shell opens it in the user's browser. */
export function SignInAgainPage({ onOpenAccounts }: { onOpenAccounts: (url: string) => void }) {
  // The scheme is added here, so the configured value has to be a bare host.
  const url = `https://${appConfig.get("idgateHost")}`;
  const link = (
    <a
      href={url}
      onClick={event => {
        // Without this the browser would follow the href itself, besides the callback that opens
        // the same address.
        event.preventDefault();
        onOpenAccounts(url);
      }}
    >
      {i18n("common.tamrix_idgate_genitive")}
    </a>
  );
  const description = (
    <>
      {errorPageText("error.try_auth")} {link} {errorPageText("error.reopen_chat")}
    </>
  );
  return <ErrorPageFrame title={errorPageText("error.title_auth")} description={description} />;
}

/** The account belongs to the other edition of the client. */
export function TeamMigrationPage({ onClick }: { onClick?: (() => void) | undefined }) {
  // A caller with no action to offer leaves onClick out, and the page is then text alone, with no
  // dead button.
  return (
    <ErrorPageFrame title={i18n("error.team_migration.title")} description={i18n("error.team_migration.description")}>
      {onClick && (
        <Button primary text={i18n("error.team_migration.button")} onClick={onClick} uiLoggerScope="btn_login" />
      )}
    </ErrorPageFrame>
  );
}

export function SessionExpiredPage({ onRestart }: { onRestart: () => void }) {
  return (
    <ErrorPageFrame title={i18n("error.widget_session_expired.description")}>
      <Button
        primary
        text={i18n("error.widget_session_expired.restart_button")}
        onClick={onRestart}
        uiLoggerScope="btn_reload"
      />
    </ErrorPageFrame>
  );
}
