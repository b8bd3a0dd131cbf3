/*
 * Carries out the start once Electron is ready. The synchronous set-up comes first, then a chain
 * of awaited steps that ends in initialize(). Each awaited step must succeed before the next
 * begins; a failure in the chain ends the process.
 */
import { app, Menu } from "electron";
import { auth } from "#main/auth/auth.ts";
import { installRequestAuth } from "#main/auth/request-auth.ts";
import { loadMainCatalogue, pickMainLanguage } from "#main/i18n.ts";
import { mainLog } from "#main/log.ts";
import { mainConfig } from "#main/main-config.ts";
import { buildApplicationMenu } from "#main/menu/application-menu.ts";
import { isMac, isWindows } from "#main/platform.ts";
import { registerAppFileProtocol } from "#main/scheme/app-file-protocol.ts";
import { deviceId } from "#main/settings/own-device-id.ts";
import { installPagePermissions } from "#main/windows/page-permissions.ts";
import { ensureAgreement } from "./agreement.ts";
import { setAutostartDefault } from "./autostart.ts";
import { initialize } from "./initialize.ts";
import { launchState } from "./launch-state.ts";
import { migrateLocalStorageIfNeeded } from "./storage-migration.ts";

export async function onAppReady(): Promise<void> {
  mainLog.info("app ready");
  registerAppFileProtocol();
  // A function is passed, not the value: the authorization may still be undefined now and is read
  // from launchState whenever the function is called.
  installRequestAuth(() => launchState.authorization);
  installPagePermissions();
  if (isWindows) app.setAppUserModelId(mainConfig.default.get("app_id"));
  setAutostartDefault();
  try {
    await loadMainCatalogue(pickMainLanguage());
    Menu.setApplicationMenu(isMac || mainConfig.isDebug ? buildApplicationMenu(deviceId) : null);
    if (auth.isExternalIdgate()) await ensureAgreement();
    await migrateLocalStorageIfNeeded();
    await initialize("web_messenger__desktop_start");
  } catch (error) {
    mainLog.info("license agreement rejected", (error as Error).message);
    // Unlike app.quit(), app.exit() ends at once and emits no "before-quit".
    app.exit(0);
  }
}
