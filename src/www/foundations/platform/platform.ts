/**
 * Works out once, at load, which device and browser the page runs on, from the user agent and from
 * whether touch events can be created. getOsName alone can be asked about another agent.
 */
export const PlatformType = { DESKTOP: "desktop", TOUCH: "touch" } as const;
export type PlatformType = (typeof PlatformType)[keyof typeof PlatformType];

const { userAgent = "", appVersion = "" } = globalThis.navigator ?? {};
const has = (words: RegExp): boolean => words.test(userAgent);

/**
 * createEvent throws for an event type the browser does not support; a missing document throws too
 * and also counts as no touch.
 */
function canCreateTouchEvent(): boolean {
  try {
    document.createEvent("TouchEvent");
    return true;
  } catch {
    return false;
  }
}

const isTouch = canCreateTouchEvent();
/**
 * Chrome's user agent contains the word Safari as well.
 */
const isSafari = has(/safari/i) && !has(/chrome/i);

export const platform = {
  type: isTouch ? PlatformType.TOUCH : PlatformType.DESKTOP,
  isDesktop: !isTouch,
  isTouch,
  isIOS: isTouch && has(/ipad|iphone|ipod/i),
  isAndroid: isTouch && has(/android/i),
  isSafari,
  /** The operator's own browser. */
  isPintel: has(/zwbrowser/i),
  isFirefox: has(/firefox/i),
  isMacOs: has(/macintosh/i),
  version: appVersion,
};
export type PlatformInfo = typeof platform;

export const getPlatform = (): PlatformInfo => platform;
export const isSafariBrowser = (): boolean => isSafari;
export const isChromeBrowser = (): boolean => has(/chrome/i);

export function getOsName(agent = userAgent): "Windows" | "MacOS" | "Linux" | undefined {
  if (/windows/i.test(agent)) return "Windows";
  if (/macintosh/i.test(agent)) return "MacOS";
  // Android agents contain "Linux" and give that; an iPhone's fits none of the three.
  return /linux/i.test(agent) ? "Linux" : undefined;
}
