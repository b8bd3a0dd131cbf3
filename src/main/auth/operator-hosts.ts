import { mainConfig } from "#main/main-config.ts";

const hostKeys = ["apiHost", "pellunHost", "pellunWsHost", "filePublicHost", "filePrivateHost", "toolsHost"];
const openHostKeys = ["fotrelFileHost", "idgateHost", "corvexHost", "rokkelHost", "tallyxHost", "backendHost"];

const hostOf = (value: unknown): string => {
  const text = String(value ?? "");
  if (text === "") return "";
  const url = text.includes("://") ? text : `https://${text}`;
  return URL.canParse(url) ? new URL(url).host : "";
};
const read = (keys: string[]) => keys.map(key => hostOf(mainConfig.frontendConfig.get(key))).filter(Boolean);

/** The hosts that may learn who the user is. */
export const authorizedHosts = (): Set<string> => new Set([...read(hostKeys), ...read(["cloudApiUrl"])]);

/** Every host of the operator that a page talks to. */
export const operatorHosts = (): string[] => [...new Set([...authorizedHosts(), ...read(openHostKeys)])];
