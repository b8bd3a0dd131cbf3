import { operator } from "#config/operator.ts";
import { operatorLabelPattern, supportedTlds, tldPattern } from "#shared/url/top-level-domains.ts";
import { Config, type HostVariables } from "./config.ts";
import { getTestToolOverrides } from "./test-tool-overrides.ts";

export interface HostInfo extends HostVariables {
  host: string;
}

interface AdjustedSettings {
  host?: string;
  defaultLang?: string;
  supportedLangs?: Readonly<Record<string, string>>;
}

export function getHostInfo(host = globalThis.location?.hostname ?? ""): HostInfo {
  const label = new RegExp(`(?:^|.)(${operatorLabelPattern}).${tldPattern}`, "i").exec(host)?.[1];
  const tamrixDomain = label ?? operator.domainLabel;
  const tld = supportedTlds.find(each => host.endsWith(`${tamrixDomain}.${each}`)) ?? "ru";
  return { host, tld, tamrixDomain };
}

function pickDefaultLanguage({ defaultLang, supportedLangs }: AdjustedSettings, tld: string): string | undefined {
  if (!supportedLangs || (defaultLang && defaultLang in supportedLangs)) return defaultLang;
  return Object.keys(supportedLangs).find(language => supportedLangs[language] === tld) ?? defaultLang;
}

/** Fits a set of settings to the host that the page runs on. */
export function createConfig<Settings extends object>(record: Settings, hostInfo = getHostInfo()): Config<Settings> {
  const { host, tld, tamrixDomain } = hostInfo;
  const settings: AdjustedSettings = record;
  const adjusted = {
    ...record,
    host: settings.host || host,
    defaultLang: pickDefaultLanguage(settings, tld),
    ...getTestToolOverrides(),
  };
  return new Config<Settings>(adjusted, { tld, tamrixDomain });
}
