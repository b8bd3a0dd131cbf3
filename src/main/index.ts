/*
 * Decides whether this process becomes the client, and wires it up if so. An installer run stops
 * here, and a process that finds another one holding the lock quits. Otherwise start registers the
 * listeners in one synchronous pass and leaves the rest to onAppReady. Later launches, links and
 * activations come back as app events and end in bringForward or handleDeepLink.
 */
import "./user-data-folder.ts";
import { app } from "electron";
import { getSignInWindow } from "./auth/sign-in-window.ts";
import { handleEditorMessages } from "./editor/editor-commands.ts";
import { handleFileRequests } from "./files/file-requests.ts";
import { answerMediaAccess } from "./ipc/media-access.ts";
import { listenToRequests } from "./ipc/requests.ts";
import { handleSettingsRequests } from "./ipc/settings-requests.ts";
import { handleWindowMessages } from "./ipc/window-messages.ts";
import { mainLog } from "./log.ts";
import { setupTray } from "./menu/tray-icon.ts";
import { handleNotificationMessages } from "./notifications/notifications.ts";
import { registerAppScheme } from "./scheme/app-file-protocol.ts";
import { initSettings } from "./settings/settings.ts";
import { handleAccountMessages } from "./start/account.ts";
import { recoverMainProcess } from "./start/crash-recovery.ts";
import { handleDeepLink, isDeepLink } from "./start/deep-links.ts";
import { initialize } from "./start/initialize.ts";
import { handleInstallerEvent } from "./start/installer-events.ts";
import { launchState } from "./start/launch-state.ts";
import { onAppReady } from "./start/on-app-ready.ts";
import { answerStorageMigration } from "./start/storage-migration.ts";
import { focusWindow } from "./windows/focus-window.ts";
import { getMainWindow } from "./windows/main-window.ts";
import { answerPageQuestions } from "./windows/page-environment.ts";

const installerEvent = process.argv.find(argument => argument.startsWith("--squirrel-"));
/**
 * The first run after an installation also carries a --squirrel- argument, yet it has to open the
 * client like a normal launch.
 */
const isInstallerRun = handleInstallerEvent(mainLog, installerEvent) && installerEvent !== "--squirrel-firstrun";

if (!isInstallerRun) {
  // Electron hands the arguments of a process that fails to get the lock to the holder, which
  // receives them as "second-instance" below.
  if (app.requestSingleInstanceLock()) start();
  else app.quit();
}

function start(): void {
  initSettings();
  registerAppScheme();
  answerPageQuestions();
  answerStorageMigration();
  answerMediaAccess();
  listenToRequests();
  handleSettingsRequests();
  handleAccountMessages();
  handleNotificationMessages();
  handleWindowMessages();
  handleEditorMessages();
  handleFileRequests();
  recoverMainProcess();
  setupTray();
  app.on("second-instance", (_event, argv) => {
    bringForward();
    // A link that starts a second process arrives as its last argument; the same is assumed for
    // this process's own arguments further down.
    const link = argv.at(-1);
    if (link && isDeepLink(link)) handleDeepLink(link);
  });
  // macOS delivers links through this event and not through the arguments.
  app.on("open-url", (event, url) => {
    event.preventDefault();
    if (isDeepLink(url)) handleDeepLink(url);
  });
  app.on("activate", bringForward);
  // The tray keeps the client alive; a window that is gone comes back with the next launch or activation.
  app.on("window-all-closed", () => {});
  const link = process.argv.at(-1);
  if (link && isDeepLink(link)) handleDeepLink(link);
  // The callback runs after start has returned, so the listeners above are in place before
  // onAppReady opens anything.
  app.whenReady().then(onAppReady);
}

/**
 * The main window is preferred to the sign-in window. With neither, a new start is made only once
 * launchState says the first one has happened, so an early activation does not start the client
 * twice.
 */
function bringForward(): void {
  const window = getMainWindow() ?? getSignInWindow();
  if (window) focusWindow(window);
  else if (launchState.isStarted) initialize("web_messenger__desktop_start");
}
