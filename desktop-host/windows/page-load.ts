/*
 * Turns the outcome of a page load into a promise and builds the error for a failed one.
 * waitForLoad listens for the finish, the failure and the end of the page, and whichever comes
 * first settles it.
 */
import type { EventEmitter } from "node:events";
import type { WebContentsEvents } from "./web-contents-types.ts";

/** The engine names its errors; the shell numbers them as well. */
const numbers: Record<string, number> = {
  ERR_FAILED: -2,
  ERR_ABORTED: -3,
  ERR_CONNECTION_CLOSED: -100,
  ERR_CONNECTION_RESET: -101,
  ERR_CONNECTION_REFUSED: -102,
  ERR_NAME_NOT_RESOLVED: -105,
  ERR_INTERNET_DISCONNECTED: -106,
  ERR_CONNECTION_TIMED_OUT: -118,
};

export function loadError(
  errno: number | undefined,
  text: string,
  url: string,
): Error & { errno: number; code: string } {
  const code = text.replace("net::", "");
  // A given number wins, then the table, then -2: "net::ERR_ABORTED" without a number gives -3.
  const number = errno ?? numbers[code] ?? -2;
  return Object.assign(new Error(`${code} (${number}) loading '${url}'`), { errno: number, code, url });
}

/** Settles with the page that is being loaded, and leaves no listener behind. */
export function waitForLoad(contents: EventEmitter<WebContentsEvents>, url: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const settle = (act: () => void) => {
      // once() removes just the listener that fired, so the other two are taken off here.
      contents.off("did-finish-load", loaded).off("did-fail-load", failed).off("destroyed", gone);
      act();
    };
    const loaded = () => settle(resolve);
    const failed = (_event: object, code: number, text: string) => settle(() => reject(loadError(code, text, url)));
    // A page that goes away while loading counts as an aborted load, so the caller is not left
    // waiting.
    const gone = () => settle(() => reject(loadError(-3, "ERR_ABORTED", url)));
    contents.once("did-finish-load", loaded).once("did-fail-load", failed).once("destroyed", gone);
  });
}
