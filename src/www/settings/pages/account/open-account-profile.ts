import { appConfig } from "#www/foundations/config/app-config.ts";
import { openExternalUrl } from "#www/foundations/ipc/open-external-url.ts";

/** Name and picture belong to the account, which has a page of its own. */
export const openAccountProfile = (): void => openExternalUrl(appConfig.get("idgateProfileUrl"));
