/*
 * Chooses the language of the main process and loads its texts into the shared i18n module. The
 * stored choice is tried first, then the system's locale, then English.
 */
import { app } from "electron";
import { i18n, update } from "#shared/i18n/i18n.ts";
import { mainLog } from "./log.ts";
import { mainConfig } from "./main-config.ts";
import { getSettingSync } from "./settings/settings.ts";

const catalogues = { en: () => import("./texts/en.json"), ru: () => import("./texts/ru.json") };

export { i18n as mainI18n };

let language = "en";
export const getMainLanguage = (): string => language;

/** The user's own choice may be any language of the interface; the system's locale only one of the supported ones. */
export function pickMainLanguage(): string {
  const chosen = getSettingSync("language");
  const interfaceLanguages = mainConfig.frontendConfig.get("supportedLangs") as Record<string, string>;
  if (typeof chosen === "string" && chosen in interfaceLanguages) return chosen;
  // Only the first subtag is cut off: "en-GB" becomes "en", which is then looked up among the
  // supported languages.
  const locale = app.getLocale().replace(/-[a-z\d]+/i, "");
  return (mainConfig.default.get("supported_langs") as string[]).includes(locale) ? locale : "en";
}

export async function loadMainCatalogue(code: string): Promise<void> {
  // Set before the import is awaited, so getMainLanguage already names the new language while its
  // texts are still loading.
  language = code;
  const { default: catalogue } = await (code === "ru" ? catalogues.ru() : catalogues.en());
  mainLog.info(`langChunk [${code}] imported`);
  update(code, catalogue);
}
