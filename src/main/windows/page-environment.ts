/*
 * Answers the synchronous questions that a page asks the main process about its surroundings. The
 * environment is put together anew for each question, from the configuration and from the values
 * that setPageValues() stored last. A page that asks before anything is stored gets fallbacks.
 */
import { app } from "electron";
import { backendConfigDefaults } from "#config/backend-config-defaults.ts";
import { isTeamEdition } from "#main/edition.ts";
import { buildFlagsInfo } from "#main/flags/build-flags-info.ts";
import { getMainLanguage } from "#main/i18n.ts";
import { answerSync } from "#main/ipc/ipc.ts";
import { mainConfig } from "#main/main-config.ts";
import { getNonce } from "#main/scheme/page-policy.ts";
import { isStorageMoveDue } from "#main/start/storage-migration.ts";
import { AppChannel } from "#shared/ipc.ts";
import type { PageEnvironment } from "#shared/page-environment.ts";
import type { FlagsInfo } from "#shared/page-parameters.ts";

interface Values {
  flagsInfo: FlagsInfo;
  deviceId: string;
  isAppNotificationsFirstInit: boolean;
}
/**
 * Shared by all windows; undefined until the first setPageValues().
 */
let values: Values | undefined;

export function setPageValues(next: Values): void {
  values = next;
}

export function answerPageQuestions(): void {
  answerSync(AppChannel.PAGE_ENVIRONMENT, (window): PageEnvironment => {
    // The nonce is looked up by the page's path without its leading slash: "/www/index.html"
    // becomes "www/index.html", the same form in which the main window draws it.
    const page = new URL(window.webContents.getURL()).pathname.slice(1);
    return {
      nonce: getNonce(page),
      version: app.getVersion(),
      config: mainConfig.frontendConfig.builtConfig,
      backendConfig: backendConfigDefaults,
      flagsInfo: values?.flagsInfo ?? buildFlagsInfo(undefined, null),
      deviceId: values?.deviceId ?? "",
      debugMode: mainConfig.debugMode ?? "",
      isAppNotificationsFirstInit: values?.isAppNotificationsFirstInit ?? false,
      isStorageMoveDue: isStorageMoveDue(),
    };
  });
  answerSync(AppChannel.LANG, getMainLanguage);
  answerSync(AppChannel.IS_TEAM, () => isTeamEdition);
  answerSync(AppChannel.ROKKEL_URL, () => mainConfig.frontendConfig.get("rokkelUrl"));
}
