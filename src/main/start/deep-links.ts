/*
 * Recognises addresses that lead into the client and hands them to the main window. Without a
 * window the address waits in launchState, where a newer one replaces it, until the page has
 * loaded.
 */
import { mainConfig } from "#main/main-config.ts";
import { focusWindow } from "#main/windows/focus-window.ts";
import { getMainWindow } from "#main/windows/main-window.ts";
import { CommonChannel } from "#shared/ipc.ts";
import { launchState } from "./launch-state.ts";

const schemes = () => [`${mainConfig.protocolName}:`, "messenger:"];

export function isDeepLink(text: string): boolean {
  if (!URL.canParse(text)) return false;
  const { protocol, host } = new URL(text);
  // Pages of the client itself lie under the host "files", so such an address is no link to open.
  return schemes().includes(protocol) && host !== "open-url" && host !== "files";
}

export function handleDeepLink(url: string): void {
  const window = getMainWindow();
  if (!window) {
    launchState.pendingDeepLink = url;
    return;
  }
  focusWindow(window);
  // This throws on malformed text, so the address should have passed isDeepLink.
  const address = new URL(url);
  const chatId = address.searchParams.get("chatId");
  // For "?target=chat&chatId=a%2Fb" the page receives the id "a/b", already decoded.
  if (address.searchParams.get("target") === "chat" && chatId) {
    window.webContents.send(CommonChannel.OPEN, { target: "chat", params: { chatId } });
  } else {
    window.webContents.send(CommonChannel.DEEPLINK, { url });
  }
}
