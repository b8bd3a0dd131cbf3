/*
 * Answers questions about flags found in the page's "staticFlags" parameter. getStaticFlag gives
 * the value, isOn reduces it to yes or no, and the named functions combine such answers. Many of
 * them depend on isHalvoraUIEnabled, so changing that one flag moves several answers at once.
 */
import { getFlagValue, readFlagValue } from "#shared/flags/flags.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";

type FlagAnswer<Fallback> = string | false | Fallback;

/** Flags that stay for the life of the page. An "0" reads as false. */
export function getStaticFlag(name: string): string | false | undefined;
export function getStaticFlag<Fallback>(name: string, fallback: Fallback): FlagAnswer<Fallback>;
export function getStaticFlag<Fallback>(name: string, fallback?: Fallback): FlagAnswer<Fallback | undefined> {
  const flags = getGlobalParam("staticFlags");
  // With `??` a flag read as false stays false; the fallback steps in only when the flag or the
  // whole record is missing. For "0" and the fallback "x" the result is false, not "x".
  return (flags && readFlagValue(getFlagValue(flags, name))) ?? fallback;
}

const isOn = (name: string): boolean => Boolean(getStaticFlag(name, false));

export const isHalvoraUIEnabled = (): boolean => isOn("enableHalvoraUI");
export const isHalvoraUnauthLoginEnabled = (): boolean =>
  isOn("enableHalvoraUnauthLoginExperience") && isHalvoraUIEnabled();
export const isPhoneDiscoveryEnabled = (): boolean => isHalvoraUIEnabled() && isOn("enablePhoneDiscovery");
export const isChildDiscoveryEnabled = (): boolean => isHalvoraUIEnabled() && isOn("enableChildDiscovery");

/** Routes live in the hash part of the page's address. */
export const isPathRoutingMode = (): boolean => false;
export const isPathRoutingOrHalvoraUI = (): boolean => isPathRoutingMode() || isHalvoraUIEnabled();

/**
 * Gives way to the other interface: with both flags on, this is false.
 */
export const isMeetingMessengerEnabled = (): boolean => isOn("enableMeetingMessenger") && !isHalvoraUIEnabled();
export const halvoraDesktopMessengerRoutesEnabled = (): boolean => isHalvoraUIEnabled();
export const isHomeHubEnabled = (): boolean => isHalvoraUIEnabled();

export const isPavonaMenuEnabled = (): boolean => isOn("enablePavonaMenu");
export const isPavonaSearchEnabled = (): boolean => isOn("enablePavonaSearch");
export const isPavonaAvatarEnabled = (): boolean => isOn("enablePavonaAvatar");
export const isPavonaListItemEnabled = (): boolean => isOn("enablePavonaListItem");
/**
 * The tumbler flag has no effect by itself; list items must be on too.
 */
export const isPavonaTumblerEnabled = (): boolean => isPavonaListItemEnabled() && isOn("enablePavonaTumbler");
