/*
 * Passes addresses on to the system's programs if their scheme is on a short list.
 */
import { shell } from "electron";
import { mainLog } from "#main/log.ts";

const externalProtocols = new Set(["https:", "http:", "mailto:", "tel:"]);

export function isExternalProtocol(url: string): boolean {
  // canParse() goes first because new URL() throws on malformed text. The protocol includes its
  // colon, as the set's entries do.
  return URL.canParse(url) && externalProtocols.has(new URL(url).protocol);
}

/** The one door through which an address leaves the client. */
export function openExternal(url: string): void {
  if (!isExternalProtocol(url)) {
    mainLog.warn("Refused to open an address of a foreign scheme");
    return;
  }
  shell.openExternal(url).catch((error: Error) => mainLog.error("Could not open an address outside", error.message));
}
