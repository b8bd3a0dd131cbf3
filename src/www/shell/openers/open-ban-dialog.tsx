import { i18n } from "#shared/i18n/i18n.ts";
import { openAlertPopup } from "#www/shell/popups/popup-openers.tsx";
import type { AppThunk } from "#www/state/types.ts";
import { LoggedLink } from "#www/uikit/kit/link/logged-link.tsx";

/** Why the account may not write, and where the rules stand. */
const ModerationBannedNotice = () => (
  <>
    {i18n("chat.moderation.banned")}{" "}
    <LoggedLink href={i18n("chat.moderation.banned_rules")} target="_blank" data-autofocus-disabled>
      {i18n("common.more")}
    </LoggedLink>
  </>
);

/** The backend refuses what this account asks. */
export const openBanDialog = (): AppThunk => openAlertPopup(i18n("error.title"), <ModerationBannedNotice />);
