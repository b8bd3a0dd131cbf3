/*
 * Keeps a token between starts, encrypted by the system's secure storage and written as base64
 * text under one settings key that loading, saving and clearing share. Loading a stored token and
 * saving a new one both depend on hasSecureStorage. Failures to read, write or forget the setting
 * are logged and not thrown, so a caller learns of them only from the result: undefined from
 * loading, false from saving.
 */
import { safeStorage } from "electron";
import { mainLog } from "#main/log.ts";
import { mainConfig } from "#main/main-config.ts";
import { isLinux } from "#main/platform.ts";
import { getSetting, setSetting, settingsFile } from "#main/settings/settings.ts";
import { toBaseAppError } from "#shared/errors/base-app-error.ts";

const authLog = mainLog.scope("auth");
const tokenSettingsKey = `${mainConfig.default.get("service")}_${mainConfig.default.get("account")}`;

/** Without a key ring Linux still says "available" and encrypts with a password that everybody knows. */
export function hasSecureStorage(): boolean {
  // The backend can be asked for on Linux only, so isLinux has to stand before that call.
  return safeStorage.isEncryptionAvailable() && !(isLinux && safeStorage.getSelectedStorageBackend() === "basic_text");
}

export async function loadToken(): Promise<string | undefined> {
  try {
    const stored = await getSetting(tokenSettingsKey);
    // Nothing stored is no error: this leaves before the storage check and writes nothing to the
    // log.
    if (typeof stored !== "string") return undefined;
    if (!hasSecureStorage()) throw new Error("Secure storage is not available to load the token");
    const token = safeStorage.decryptString(Buffer.from(stored, "base64"));
    // The token travels in a header.
    if ([...token].some(character => character.charCodeAt(0) > 0xff)) {
      // A header value holds one byte per character: "ÿ" (0xff) passes, "€" (0x20ac) ends in the
      // catch below and counts as no token.
      throw new Error("Decrypted token contains non ISO-8859-1 code point");
    }
    return token || undefined;
  } catch (error) {
    authLog.error(toBaseAppError(error, { sourceMethod: "load", message: "Can not get token from settings" }));
    return undefined;
  }
}

/** Gives back whether the token is kept for the next start. */
export async function saveToken(token: string): Promise<boolean> {
  if (!hasSecureStorage()) {
    authLog.error(toBaseAppError("Secure storage is not available to save the token", { sourceMethod: "save" }));
    return false;
  }
  try {
    // loadToken undoes these two steps in reverse order, so both functions have to change
    // together.
    await setSetting(tokenSettingsKey, safeStorage.encryptString(token).toString("base64"));
    authLog.debug("Token saved");
    return true;
  } catch (error) {
    authLog.error(toBaseAppError(error, { sourceMethod: "save", message: "Can not save token to settings" }));
    return false;
  }
}

export async function clearToken(): Promise<void> {
  authLog.debug("Logout");
  try {
    await settingsFile.forget([tokenSettingsKey]);
  } catch (error) {
    authLog.error(toBaseAppError(error, { sourceMethod: "clear", message: "Can not remove token from settings" }));
  }
}
