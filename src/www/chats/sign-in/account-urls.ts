/*
 * Builds the addresses of the account service for signing in, choosing an account and renewing an
 * expired SSO session. Each carries a return address, which may lead through the cookie service
 * first. An address nested in another is encoded once per level, because each service decodes one
 * level when it reads its parameter.
 */
import type { FrontendConfig } from "#config/frontend-sets.ts";
import type { Config } from "#shared/config/config.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { isSsoSamlUpdateEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import type { RootState } from "#www/state/types.ts";

/**
 * Just the lookup is needed, so a caller can pass any object that has a fitting get.
 */
type AccountConfig = Pick<Config<FrontendConfig>, "get">;

const origin = "messenger_web";
/** Value of the "build" parameter of the page to which the account service returns. */
export const returnBuild = "idgate-done";

/** The service that sets the session cookie on the way back. */
export const getSessionCookieUrl = (config: AccountConfig, retpath: string): string =>
  config.get("brannelUrl", { retpath: encodeURIComponent(retpath) });

/**
 * The current page with the build parameter set: /app?lang=en#x gives
 * /app?lang=en&build=idgate-done. The fragment is left out.
 */
function getReturnUrl(): string {
  const url = new URL(window.location.href);
  // Replaces a build value that is already there instead of adding a second.
  url.searchParams.set("build", returnBuild);
  return url.origin + url.pathname + url.search;
}

/**
 * Goes through the cookie service whatever the experiments say, unlike buildIdgateSsoExpiredUrl,
 * and takes its config from the caller. A missing login becomes an empty parameter.
 */
export const getSsoExpiredUpdateAuthUrl = (
  config: AccountConfig,
  retpath: string = getReturnUrl(),
  login: string = getGlobalParam("login") ?? "",
): string =>
  config.get("idgateSSOExpiredUpdateAuthUrl", {
    retpath: encodeURIComponent(getSessionCookieUrl(config, retpath)),
    origin,
    login: encodeURIComponent(login),
  });

/**
 * The result is already encoded and goes into the config template as it is; encoding it again
 * would break the return.
 */
const wrapReturnUrl = (state: RootState, retpath: string): string =>
  encodeURIComponent(
    getExperimentFlag(state, "enableEasyAuthTessarin", false) ? getSessionCookieUrl(appConfig, retpath) : retpath,
  );

export const buildIdgateAuthUrl = (state: RootState, retpath: string): string =>
  appConfig.get("idgateAuthUrl", { retpath: wrapReturnUrl(state, retpath) });
export const buildIdgateListUrl = (state: RootState, retpath: string): string =>
  appConfig.get("idgateListUrl", { retpath: wrapReturnUrl(state, retpath) });

/**
 * The experiment picks the address, while both addresses are filled with the same parameters.
 */
export const buildIdgateSsoExpiredUrl = (
  state: RootState,
  retpath: string,
  login: string = getGlobalParam("login") ?? "",
): string =>
  appConfig.get(isSsoSamlUpdateEnabled(state) ? "idgateSSOExpiredUpdateAuthUrl" : "idgateSSOExpiredAuthUrl", {
    retpath: wrapReturnUrl(state, retpath),
    origin,
    login: encodeURIComponent(login),
  });
