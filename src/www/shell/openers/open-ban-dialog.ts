import { i18n } from "#shared/i18n/i18n.ts";
import { openAlertPopup } from "#www/shell/popups/popup-openers.tsx";
import type { AppThunk } from "#www/state/types.ts";

/** The backend refuses what this account asks. */
export const openBanDialog = (): AppThunk => openAlertPopup(i18n("error.title"), i18n("chat.moderation.banned"));
