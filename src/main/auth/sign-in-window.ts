import { join } from "node:path";
import { app, BaseWindow, session, shell, type WebContents, WebContentsView } from "electron";
import { mainI18n } from "#main/i18n.ts";
import { mainLog, registerWindowLog } from "#main/log.ts";
import { mainConfig } from "#main/main-config.ts";
import { appDir } from "#main/platform.ts";
import { BaseAppError, toBaseAppError } from "#shared/errors/base-app-error.ts";
import { buildSignInAddress, readToken } from "./sign-in-address.ts";

const retryDelay = 5000;
const authLog = mainLog.scope("auth");
const originOf = (url: string) => (URL.canParse(url) ? new URL(url).origin : "");

export class AppAuthError extends BaseAppError {
  static override SERIALIZE_ID = "@AppAuthError";
}

const webPreferences = {
  partition: "persist:oauth",
  nodeIntegration: false,
  contextIsolation: true,
  webSecurity: true,
};

let openWindow: BaseWindow | undefined;
export const getSignInWindow = (): BaseWindow | undefined => openWindow;

/** Shows the account service's pages until a token comes back; closing the window gives none. */
export async function showSignInWindow(isExternalIdgate: boolean): Promise<string | undefined> {
  const signInSession = session.fromPartition(webPreferences.partition);
  await signInSession.clearStorageData({ storages: ["cookies"] }).catch((error: Error) => {
    authLog.error(toBaseAppError(error, { sourceMethod: "login", message: "Can not clear storage data!" }));
  });
  const window = new BaseWindow({
    width: 600,
    height: 800,
    minWidth: 380,
    minHeight: 480,
    title: mainI18n("common.auth"),
    icon: join(appDir, "assets/linux/512x512.png"),
    show: false,
  });
  openWindow = window;
  const loader = new WebContentsView();
  const auth = new WebContentsView({ webPreferences });
  window.contentView.addChildView(loader);
  window.contentView.addChildView(auth);
  registerWindowLog("Auth", auth);

  const fill = (view: WebContentsView) => {
    const { width, height } = window.getContentBounds();
    view.setBounds({ x: 0, y: 0, width, height });
  };
  let shown = auth;
  window.on("resize", () => fill(shown));
  const { url: address, state } = buildSignInAddress();
  let retryTimer: NodeJS.Timeout | undefined;
  let ended = false;

  const showAuth = () => {
    shown = auth;
    fill(auth);
    window.contentView.removeChildView(loader);
    window.show();
    auth.webContents.focus();
  };
  const open = async (isRetry = false): Promise<void> => {
    try {
      await auth.webContents.loadURL(address);
      if (ended) return;
      authLog.info("Idgate view successfully loaded");
      showAuth();
    } catch (error) {
      if (ended || isAbortedByReturn(error)) return;
      const message = isRetry ? "Failed to load idgate view (retry)" : "Failed to load idgate view";
      authLog.error(new AppAuthError(message, { sourceMethod: "login" }, (error as Error).stack));
      if (!isRetry) {
        shown = loader;
        fill(loader);
        loader.webContents.loadURL(`${mainConfig.protocolName}://files/www/loader.html`).catch(() => {});
        window.show();
      }
      retryTimer = setTimeout(() => open(true), retryDelay);
    }
  };

  return new Promise(resolve => {
    const take = (url: string, source: string, fromWindow: boolean) => {
      authLog.info(`Handle token in url: ${originOf(url)} got from event ${source}`);
      const token = readToken(url, state, fromWindow);
      if (token) finish(token);
      else authLog.warn("Idgate navigate without token!");
    };
    const onOpenUrl = (_event: unknown, url: string) => take(url, "open-url", false);
    const onSecondInstance = (_event: unknown, argv: string[]) => take(argv.at(-1) ?? "", "second-instance", false);
    const finish = (token?: string) => {
      if (ended) return;
      ended = true;
      openWindow = undefined;
      clearTimeout(retryTimer);
      app.off("open-url", onOpenUrl);
      app.off("second-instance", onSecondInstance);
      if (!window.isDestroyed()) window.destroy();
      auth.webContents?.close();
      loader.webContents?.close();
      // The engine keeps answers, and one of them led here with the token in its address.
      signInSession.clearCache().catch((error: Error) => authLog.error("The cache is not cleared", error.message));
      resolve(token);
    };
    app.on("open-url", onOpenUrl);
    app.on("second-instance", onSecondInstance);
    window.once("closed", () => finish());
    auth.webContents.on("did-navigate", (_event, url) => take(url, "did-navigate", true));
    auth.webContents.on("will-redirect", event => {
      if (originOf(event.url) === "null") take(event.url, "will-redirect", true);
    });
    if (isExternalIdgate) openSingleSignOnOutside(auth.webContents);
    open();
  });
}

/** The return to the own scheme ends the navigation: the load counts as failed although all went well. */
const isAbortedByReturn = (error: unknown) => (error as { code?: string }).code === "ERR_ABORTED";

function openSingleSignOnOutside(contents: WebContents): void {
  const guard = (event: { preventDefault(): void; url: string }, kind: string) => {
    const origin = originOf(event.url);
    const leaves = event.url.includes("auth/sso") && origin === mainConfig.default.get("idgate_url_origin");
    if (leaves) {
      event.preventDefault();
      shell.openExternal(event.url).catch(() => {});
    }
    authLog.info(`Idgate view will be ${kind} to ${origin}${leaves ? ", open browser" : ""}`);
  };
  contents.on("will-redirect", event => guard(event, "redirected"));
  contents.on("will-navigate", event => guard(event, "navigated"));
}
