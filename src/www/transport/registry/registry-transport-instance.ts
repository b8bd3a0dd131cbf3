/*
 * Reads a setting of the app config as a string, with null and undefined as an empty string.
 */
import { appConfig } from "#www/foundations/config/app-config.ts";
import { isBrowserTestRun } from "#www/foundations/page/environment.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { RegistryTransport } from "./registry-transport.ts";

const text = (key: Parameters<typeof appConfig.get>[0]): string => String(appConfig.get(key) ?? "");
