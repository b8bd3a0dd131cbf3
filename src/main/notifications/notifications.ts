/*
 * Shows the system notifications that pages ask for and reports back what becomes of them. A
 * request is checked, its icon is fetched into a file, and the notification is built in the form
 * the platform needs. Its events then go to the window that asked, with the chat id. The set of
 * living notifications and the icon store share one limit.
 */
import { pathToFileURL } from "node:url";
import { app, type BrowserWindow, Notification, net } from "electron";
import { onMessage } from "#main/ipc/ipc.ts";
import { mainLog } from "#main/log.ts";
import { mainConfig } from "#main/main-config.ts";
import { isWindows } from "#main/platform.ts";
import { focusWindow } from "#main/windows/focus-window.ts";
import { toBaseAppError } from "#shared/errors/base-app-error.ts";
import { CommonChannel, type IpcChannel } from "#shared/ipc.ts";
import { IconFiles } from "./icon-files.ts";
import { buildToastXml } from "./toast-xml.ts";

interface NotificationRequest {
  chat_id: string;
  title: string;
  body: string;
  icon?: string;
  silent?: boolean;
}

const maxAlive = 50;
/** Held here, else a notification is collected and its click goes nowhere. */
const alive = new Set<Notification>();
const icons = new IconFiles(maxAlive);
const pngSignature = Buffer.from("89504e470d0a1a0a", "hex");
/** Windows names these when the user has silenced notifications. */
const silencedCodes = ["-2143420143", "-2143420140"];

function isNotificationRequest(payload: unknown): payload is NotificationRequest {
  const { chat_id, title, body, icon } = (payload ?? {}) as Record<string, unknown>;
  return (
    [chat_id, title, body].every(text => typeof text === "string") && ["string", "undefined"].includes(typeof icon)
  );
}

/**
 * Returns the path of a local file, or undefined, in which case the notification is shown without
 * a picture.
 */
async function loadIcon(address: string): Promise<string | undefined> {
  const known = icons.get(address);
  if (known) return known;
  try {
    const url = new URL(address);
    // The server is asked for PNG, replacing a format already in the address. The store still uses
    // the address as the page gave it, so the next lookup finds the file.
    url.searchParams.set("format", "png");
    const response = await net.fetch(url.href);
    const picture = Buffer.from(await response.arrayBuffer());
    // The first eight bytes decide, not the declared type, so an error page sent in place of a
    // picture is not saved.
    return picture.subarray(0, pngSignature.length).equals(pngSignature) ? icons.save(address, picture) : undefined;
  } catch (error) {
    mainLog.error(toBaseAppError(error, { sourceMethod: "fetchNativeImage", additional: { url: address } }));
    return undefined;
  }
}

function createNotification(request: NotificationRequest, icon: string | undefined): Notification {
  const { chat_id: chatId, title, body, silent = false } = request;
  // Spreading an undefined icon adds nothing, so the option is absent and not set to undefined.
  if (!isWindows) return new Notification({ title, body, silent, ...(icon && { icon }) });
  const protocol = String(mainConfig.default.get("protocol"));
  // The toast's XML takes the picture as a file URL, while the other platforms get the plain path.
  const iconUrl = icon && pathToFileURL(icon).href;
  return new Notification({ toastXml: buildToastXml({ protocol, chatId, title, body, iconUrl, silent }) });
}

async function showNotification(request: NotificationRequest, window: BrowserWindow): Promise<void> {
  const { chat_id: chatId, icon } = request;
  const notification = createNotification(request, icon ? await loadIcon(icon) : undefined);
  // A notification can outlive the window that asked for it, so the window is checked at each
  // event.
  const tell = (channel: IpcChannel) => {
    if (!window.isDestroyed()) window.webContents.send(channel, chatId);
  };
  // A click closes the notification, which raises "close" too. The flag keeps the page from being
  // told of a closing after a click, and must be set before close is called.
  let isClicked = false;
  notification.on("show", () => tell(CommonChannel.NOTIFICATION_TALLYX_SHOW));
  notification.on("close", () => {
    alive.delete(notification);
    if (!isClicked) tell(CommonChannel.NOTIFICATION_TALLYX_CLOSE);
  });
  notification.on("failed", (_event, text) => {
    alive.delete(notification);
    // Notifications silenced by the user are an expected outcome and do not belong among the
    // errors.
    const level = silencedCodes.some(code => text.includes(code)) ? "info" : "error";
    mainLog[level](toBaseAppError("Notification failed", { sourceMethod: "onFailed", additional: { chatId, text } }));
    tell(CommonChannel.NOTIFICATION_TALLYX_FAILED);
  });
  notification.on("click", () => {
    isClicked = true;
    if (!window.isDestroyed()) focusWindow(window);
    tell(CommonChannel.NOTIFICATION_TALLYX_CLICK);
    tell(CommonChannel.NOTIFICATION_CLICK);
    notification.close();
  });
  // A Set keeps the order of insertion, so its first entry is the oldest. With 50 alive, the 51st
  // closes that one and the size stays at 50.
  const [oldest] = alive;
  if (oldest && alive.size >= maxAlive) {
    alive.delete(oldest);
    oldest.close();
  }
  alive.add(notification);
  notification.show();
}

export function handleNotificationMessages(): void {
  onMessage(CommonChannel.NOTIFICATION, (payload, window) => {
    if (!isNotificationRequest(payload)) return;
    // onMessage catches only what a listener throws directly; a rejection of this promise has to
    // be caught here.
    showNotification(payload, window).catch((error: unknown) =>
      mainLog.error(toBaseAppError(error, { sourceMethod: "showNotification" })),
    );
  });
  // The icon files are temporary and are removed along with their folder when the client quits.
  app.on("before-quit", () => icons.clear());
}
