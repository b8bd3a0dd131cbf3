/*
 * Builds the configuration of the main process once, at load, from the edition, the hosts file and
 * the command line.
 */
import { selectAppConfig, selectFrontendConfig } from "#config/select-config.ts";
import { Config } from "#shared/config/config.ts";
import { createConfig } from "#shared/config/create-config.ts";
import { isTeamEdition } from "./edition.ts";
import { readHostsFile } from "./hosts-file.ts";

const hosts = readHostsFile();
/**
 * The hosts are spread last, so an entry from the file replaces the selected one of the same name.
 */
const appConfig = new Config({ ...selectAppConfig(false, false, isTeamEdition), ...hosts });
/**
 * The --verbose argument takes precedence over the DEBUG variable.
 */
const debugMode = process.argv.includes("--verbose") ? "*" : process.env.DEBUG;

export const mainConfig = {
  default: appConfig,
  protocolName: String(appConfig.get("protocol")),
  debugMode,
  isDebug: Boolean(debugMode),
  isAutostart: process.argv.includes("--autostart"),
  frontendConfig: createConfig({ ...selectFrontendConfig(false, false, isTeamEdition), ...hosts }),
};
