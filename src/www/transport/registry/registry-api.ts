/*
 * Creates the page's shared transport and the API on top of it, as soon as the module is first
 * imported. The settings are read once at that point, so the configuration and global parameters
 * must be ready before the import; later changes to them do not reach these values.
 */
import { appConfig } from "#www/foundations/config/app-config.ts";
import { isBrowserTestRun } from "#www/foundations/page/environment.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { createRegistryApi } from "./create-registry-api.ts";
import { getFileHostAuthMode } from "./file-host-auth-mode.ts";
import { RegistryTransport } from "./registry-transport.ts";

/** The page sends no token: the main process adds it to requests for the operator's hosts. */
export const registryTransport = new RegistryTransport({
  apiUrl: appConfig.get("apiUrl"),
  apiVersion: appConfig.get("apiVersion"),
  applicationId: appConfig.get("applicationId"),
  csrfTokenEnabled: appConfig.get("csrfTokenEnabled"),
  csrfTokenUrl: appConfig.get("csrfTokenUrl"),
  idgateUpdateUrl: appConfig.get("idgateUpdateUrl"),
  idgateUpdateTornelUrl: appConfig.get("idgateUpdateTornelUrl"),
  webPushServiceUrl: appConfig.get("webPushServiceUrl"),
  webPushLogoutUrl: appConfig.get("webPushLogoutUrl"),
  serviceId: getGlobalParam("serviceId"),
  getAuthTypeForFiles: getFileHostAuthMode,
  isTesting: isBrowserTestRun(),
});

/**
 * Uses the exported transport, so an error handler registered through either object covers the
 * requests of both.
 */
export const registryApi = createRegistryApi(registryTransport);
