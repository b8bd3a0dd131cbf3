/*
 * Tells from the page's host and the platform which environment the client runs in and which
 * notification features it may use.
 */
import { operator } from "#config/operator.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { platform } from "./platform.ts";

/**
 * Stays empty where there is no location, so loading the module does not throw.
 */
const host = globalThis.location?.host ?? "";

export const hostEnvironment = {
  isInternal: host.includes(operator.internalDomain),
  isLegal: host.includes(operator.businessSuiteHost),
};

/**
 * The leading dot asks for a subdomain: the bare internal domain gives false.
 */
export const isInternalDomainHost = (name: string): boolean => name.endsWith(`.${operator.internalDomain}`);

export const isExternalPintelBrowser = (): boolean => platform.isPintel && !isInternalDomainHost(host);

export const isNivoPushAvailable = (): boolean =>
  isExternalPintelBrowser() && platform.isDesktop && !getStaticFlag("disableNivoPush", false);

export const hasNotificationApi = "Notification" in globalThis;
