import { mainConfig } from "#main/main-config.ts";

type Key = Parameters<typeof mainConfig.frontendConfig.get>[0];

const fileHostKeys: Key[] = ["filePublicHost", "filePrivateHost"];
const hostKeys: Key[] = [...fileHostKeys, "apiHost", "pellunHost", "pellunWsHost", "toolsHost", "cloudApiUrl"];
const openHostKeys: Key[] = ["fotrelFileHost", "idgateHost", "corvexHost", "rokkelHost", "tallyxHost", "backendHost"];

const hostOf = (value: unknown): string => {
  const text = String(value ?? "");
  if (text === "") return "";
  const url = text.includes("://") ? text : `https://${text}`;
  return URL.canParse(url) ? new URL(url).host : "";
};
const read = (keys: Key[]) => keys.map(key => hostOf(mainConfig.frontendConfig.get(key))).filter(Boolean);

/** The hosts that may learn who the user is. */
export const authorizedHosts = (): Set<string> => new Set(read(hostKeys));

/** Those of them that keep files. */
export const fileHosts = (): Set<string> => new Set(read(fileHostKeys));

/** Every host of the operator that a page talks to. */
export const operatorHosts = (): string[] => [...new Set([...authorizedHosts(), ...read(openHostKeys)])];
