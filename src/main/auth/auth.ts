import { dialog } from "electron";
import { operator } from "#config/operator.ts";
import { mainI18n } from "#main/i18n.ts";
import { mainLog } from "#main/log.ts";
import { mainConfig } from "#main/main-config.ts";
import { showSignInWindow } from "./sign-in-window.ts";
import { clearToken, loadToken, saveToken } from "./token-store.ts";

export interface SignIn {
  token: string;
  loginShown: boolean;
}

let toldNotKept = false;

export const auth = {
  isExternalIdgate: (): boolean => !String(mainConfig.default.get("idgate_url")).includes(operator.internalDomain),

  /** The stored token, else one from the sign-in window; nothing when the user closed it. */
  async check(originTag = "web_messenger__desktop_start"): Promise<SignIn | undefined> {
    const stored = await loadToken();
    if (stored) return { token: stored, loginShown: false };
    mainLog.debug("Login with idgateOrigin", originTag);
    const token = await showSignInWindow(auth.isExternalIdgate());
    if (!token) return undefined;
    mainLog.info("Authorization successfully");
    if (!(await saveToken(token)) && !toldNotKept) {
      toldNotKept = true;
      dialog.showMessageBox({ type: "info", message: mainI18n("common.sign_in_not_kept") }).catch(() => {});
    }
    return { token, loginShown: true };
  },

  logout: clearToken,
};
