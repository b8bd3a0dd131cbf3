/*
 * Works out the interface language from page parameters, the environment and the app's
 * configuration, and leaves the final choice to pickLanguage.
 */
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { isBrowserTestRun } from "#www/foundations/page/environment.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { pickLanguage, ruFallbackLanguages } from "./pick-language.ts";

const rightToLeft: ReadonlySet<string> = new Set(["he", "ar", "ur"]);

export const isRightToLeft = (language: string): boolean => rightToLeft.has(language);

export const isRtlEnabled = (): boolean => globalThis.document?.dir === "rtl";

/** The language of the interface, also told to the backend. */
export function getUiLanguage(): string {
  const defaultLang = appConfig.get("defaultLang");
  if (isBrowserTestRun()) return defaultLang;
  const bridgeLang = (globalThis as { lang?: string }).lang;
  // `||` passes over empty strings as well as missing values.
  const fallbackLang = getGlobalParam("fallbackLang") || bridgeLang || globalThis.navigator?.language;
  const supported = appConfig.get("supportedLangs");
  const ruFallbacks = getStaticFlag("ruFallbacks");
  // The page's "lang" comes first: for "pt-BR" both "pt-BR" and "pt" are tried before the fallback
  // language. The flag's list is split at commas without trimming, so it must contain no spaces.
  return pickLanguage(
    [getGlobalParam("lang"), fallbackLang],
    language => language in supported,
    ruFallbacks ? ruFallbacks.split(",") : ruFallbackLanguages,
    defaultLang || "ru",
  );
}
