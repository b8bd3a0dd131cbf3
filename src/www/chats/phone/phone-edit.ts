/*
 * Builds the addresses for changing the phone in the account service, opens that page and waits
 * for the user to come back. On the desktop the end arrives as a signal from `notifyPhoneEdited`;
 * on the web it is a message from the opened window. `buildPhoneEditUrls` supplies both the entry
 * address and the origin that `openPhoneEditWindow` accepts messages from, so the two results
 * belong together.
 */
import { Signal } from "#shared/signal/signal.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";

type Platform = "desktop" | "web";

export const phoneEditPlatform: Platform = "desktop";
const doneMessage = "phone-edited";
const phoneEditDoneSignal = new Signal<void>();

/** The user is back from changing their phone; tells whether anybody waited for that. */
export function notifyPhoneEdited(): boolean {
  // Asked before the dispatch, because a waiting listener removes itself while it is being called.
  const isAwaited = phoneEditDoneSignal.hasListeners();
  phoneEditDoneSignal.dispatch();
  return isAwaited;
}

export interface PhoneEditPage {
  mode: string;
  login: string;
  callbackOrigin?: string;
  callbackPathname?: string;
  platform?: Platform;
  isIdgateDefaultAccount?: boolean | undefined;
}

export interface PhoneEditUrls {
  entryUrl: string;
  callbackOrigin: string;
}

/** The client may live under a path of its site; the page to come back to lies under the same one. */
function getBasePath(pathname: string): string {
  const base = new URL(appConfig.get("baseUrl")).pathname.replace(/\/+$/, "");
  // The slash in the test keeps a mere common beginning out: with the base "/chat", "/chat/a"
  // gives "/chat" but "/chatter" gives "". A site at the root has an empty base.
  return pathname === base || pathname.startsWith(`${base}/`) ? base : "";
}

export function buildPhoneEditUrls({
  mode,
  login,
  callbackOrigin = window.location.origin,
  callbackPathname = window.location.pathname,
  platform = phoneEditPlatform,
  isIdgateDefaultAccount = getGlobalParam("isIdgateDefaultAccount"),
}: PhoneEditPage): PhoneEditUrls {
  const done = new URL(appConfig.get("halvoraPhoneEditDoneUrl", { platform }));
  done.searchParams.set("mode", mode);
  const callback =
    platform === "desktop"
      ? done
      : new URL(getBasePath(callbackPathname) + done.pathname + done.search, callbackOrigin);
  // Addresses nest here: the callback is encoded into the account address, which may be encoded
  // once more into the entry address. Each layer needs its own encoding, or the inner query would
  // spill into the outer one.
  const accountUrl = appConfig.get("tamrixIdPhoneEditUrl", { retpath: encodeURIComponent(callback.href) });
  const entryUrl =
    platform === "web" && isIdgateDefaultAccount === true
      ? accountUrl
      : appConfig.get("idgatePhoneEditUrl", {
          login: encodeURIComponent(login),
          retpath: encodeURIComponent(accountUrl),
        });
  return { entryUrl, callbackOrigin: callback.origin };
}

export interface PhoneEditWindow {
  stop(): void;
  focus(): void;
  isClosed(): boolean;
}

/** Opens the account service's page and waits for its end. Nothing when the browser refuses to open it. */
export function openPhoneEditWindow(
  { entryUrl, callbackOrigin }: PhoneEditUrls,
  onDone: () => void,
  { platform = phoneEditPlatform, targetWindow = window }: { platform?: Platform; targetWindow?: Window } = {},
): PhoneEditWindow | undefined {
  let opened: Window | null = null;
  const finish = () => {
    // Listening stops first, so a repeated signal or message cannot call `onDone` twice.
    stop();
    onDone();
  };
  const handleMessage = ({ source, origin, data }: MessageEvent) => {
    // The window, its origin and the text must all match; other messages reach this listener too.
    if (opened && source === opened && origin === callbackOrigin && data === doneMessage) {
      finish();
    }
  };
  const stop = () => {
    phoneEditDoneSignal.removeListener(finish);
    targetWindow.removeEventListener("message", handleMessage);
  };
  if (platform === "desktop") {
    phoneEditDoneSignal.addListener(finish);
  } else {
    targetWindow.addEventListener("message", handleMessage);
  }
  opened = targetWindow.open(entryUrl, "_blank");
  // On the desktop a null window is no failure, as the signal still ends the wait. On the web no
  // message could come, so the listener is removed.
  if (!opened && platform === "web") {
    stop();
    return undefined;
  }
  return { stop, focus: () => opened?.focus(), isClosed: () => !opened || opened.closed };
}
