/*
 * Takes the client from its settings through the sign-in to an open main window. The token and the
 * running start are kept in this module, so overlapping calls share one start, and a later call
 * signs in again only if the token was cleared. Links and update news that came too early wait in
 * launchState until the page has loaded. A failure ends in an error box.
 */
import { release } from "node:os";
import { app, dialog, Notification, session } from "electron";
import { auth } from "#main/auth/auth.ts";
import { isTeamEdition } from "#main/edition.ts";
import { buildFlagsInfo } from "#main/flags/build-flags-info.ts";
import { mainApiClient } from "#main/http/main-api-client.ts";
import { mainI18n } from "#main/i18n.ts";
import { mainLog } from "#main/log.ts";
import { cpuArch, isMac } from "#main/platform.ts";
import { deviceId } from "#main/settings/own-device-id.ts";
import { getSetting, getSettingSync, setSetting, settingsFile } from "#main/settings/settings.ts";
import { applyTheme, chooseWindowColor, createMainWindow } from "#main/windows/main-window.ts";
import { setPageValues } from "#main/windows/page-environment.ts";
import { toBaseAppError } from "#shared/errors/base-app-error.ts";
import { getFlagValue } from "#shared/flags/flags.ts";
import { AppChannel } from "#shared/ipc.ts";
import type { FlagValues } from "#shared/page-parameters.ts";
import { handleDeepLink } from "./deep-links.ts";
import { getExperiments } from "./get-experiments.ts";
import { launchState } from "./launch-state.ts";

let running: Promise<void> | undefined;
let currentToken: string | undefined;

/** A second wish joins the first: there is one sign-in and one main window. */
export function initialize(originTag: string): Promise<void> {
  launchState.isStarted = true;
  // The tag of a call that joins a running start is not used. Clearing the field at the end lets a
  // later call, such as the one after a sign-out, open a window again.
  running ??= openMainWindow(originTag).finally(() => {
    running = undefined;
  });
  return running;
}

async function openMainWindow(originTag: string): Promise<void> {
  try {
    mainLog.info("initializing");
    mainLog.info("app norvik");
    mainLog.info("system version", release(), cpuArch);
    adaptUserAgent();
    const { settingsFlags, size } = await readStartSettings();
    applyTheme(settingsFlags.theme);
    // Built before the experiments are known, because one of these flags decides whether they are
    // asked for at all.
    const builtIn = buildFlagsInfo(settingsFlags, null);
    const signIn = currentToken ? { token: currentToken, loginShown: false } : await auth.check(originTag);
    // Without a sign-in there is nothing to show, so the application quits before any window is
    // made.
    if (!signIn) {
      app.quit();
      return;
    }
    setCurrentToken(signIn.token);
    // The three run side by side and the start waits for the slowest. The last two catch their own
    // errors, so neither can keep the window from opening.
    const [experiments, isFirstNotification] = await Promise.all([
      getFlagValue(builtIn.staticFlags, "enableMessengerExps") ? getExperiments() : null,
      initNotifications(signIn.loginShown),
      checkAwaitedUpdate(),
    ]);
    // Set before the window is created, so that the values are in place when its page loads.
    setPageValues({
      flagsInfo: experiments ? buildFlagsInfo(settingsFlags, experiments) : builtIn,
      deviceId,
      isAppNotificationsFirstInit: isFirstNotification,
    });
    const window = createMainWindow({ windowColor: chooseWindowColor(), size });
    // Once only, since a reload after a crash finishes loading too and must not repeat the link.
    window.webContents.once("did-finish-load", () => {
      const url = launchState.pendingDeepLink;
      // Cleared before the link is handled: if the window is gone by then, handleDeepLink stores
      // the address again, and clearing it afterwards would lose it.
      launchState.pendingDeepLink = undefined;
      if (url) handleDeepLink(url);
      if (launchState.announcedUpdate)
        window.webContents.send(AppChannel.UPDATE_AVAILABLE, launchState.announcedUpdate);
    });
  } catch (error) {
    // The error stops here, so the promise of initialize resolves after a failed start too.
    mainLog.error(toBaseAppError(error, { sourceMethod: "initialize" }));
    dialog.showErrorBox(mainI18n("common.sign_in_failed"), (error as Error).message);
  }
}

export function setCurrentToken(token: string | undefined): void {
  currentToken = token;
  // An undefined token stays undefined here; without the check it would become the text "OAuth
  // undefined".
  launchState.authorization = token && `${isTeamEdition ? "OAuthTeam" : "OAuth"} ${token}`;
  mainApiClient.setOAuthToken(launchState.authorization);
}

function adaptUserAgent(): void {
  const agent = session.defaultSession.getUserAgent();
  // Chromium names 10_15_7 on newer systems as well. On macOS 14.5 the agent is changed to say
  // "Mac OS X 14_5"; one without that text is left as it is.
  if (!isMac || !agent.includes("Mac OS X 10_15_7")) return;
  const version = process.getSystemVersion().replaceAll(".", "_");
  session.defaultSession.setUserAgent(agent.replace("Mac OS X 10_15_7", `Mac OS X ${version}`));
}

async function readStartSettings(): Promise<{ settingsFlags: FlagValues; size: unknown }> {
  try {
    const [flags, size] = await Promise.all([getSetting("flags"), getSetting("size")]);
    mainLog.info("got flags from settings: %o", flags);
    return { settingsFlags: (flags ?? {}) as FlagValues, size };
  } catch (error) {
    // Unreadable settings cost the stored flags and the window size, but not the start.
    mainLog.warn("Could not read the start settings", (error as Error).message);
    return { settingsFlags: {}, size: undefined };
  }
}

async function initNotifications(loginShown: boolean): Promise<boolean> {
  try {
    // Gives true only after a login was shown and while no mark is stored, so a start with a kept
    // token never counts as the first.
    if (!loginShown || (await getSetting("notifications-inited"))) return false;
    // Marked before anything is shown; if the write fails, the result is false and a later login
    // tries again.
    await setSetting("notifications-inited", true);
    if (isMac) {
      // The first notification makes macOS ask for permission, so an empty one is shown and closed
      // as soon as it appears.
      const notification = new Notification({ title: "", body: "", silent: false });
      notification.once("show", () => notification.close());
      notification.show();
    }
    return true;
  } catch (error) {
    mainLog.error(toBaseAppError(error, { sourceMethod: "initNotifications" }));
    return false;
  }
}

async function checkAwaitedUpdate(): Promise<void> {
  try {
    const awaitedVersion = getSettingSync("awaitedVersion");
    if (awaitedVersion === undefined) return;
    // Removed before the comparison, so a failed update is reported once and not at every start.
    // With 2.1.0 awaited and 2.0.0 running, the error is logged; with equal versions nothing is.
    settingsFile.unsetSync("awaitedVersion");
    const currentVersion = app.getVersion();
    if (awaitedVersion === currentVersion) return;
    const additional = { awaitedVersion, currentVersion };
    mainLog.error(toBaseAppError("App update failed", { sourceMethod: "checkUpdateError", additional }));
  } catch (error) {
    mainLog.error(toBaseAppError(error, { sourceMethod: "checkUpdateError" }));
  }
}
