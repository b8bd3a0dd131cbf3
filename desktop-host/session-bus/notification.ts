/*
 * Shows notifications through the desktop's service and turns its signals back into events.
 * Showing an object files it in a shared map under the id that the desktop returns, and the signal
 * listeners find it there by that id. The entry goes when the desktop reports the notification
 * closed.
 */
import { EventEmitter } from "node:events";
import { sessionBus } from "./session-bus.ts";

const service = "org.freedesktop.Notifications";
const path = "/org/freedesktop/Notifications";

export interface NotificationOptions {
  title?: string;
  body?: string;
  icon?: string | { path: string };
  silent?: boolean;
  /** Of Windows alone. */
  toastXml?: string;
}

const shown = new Map<number, Notification>();
let isListening = false;

/**
 * One pair of listeners serves all notifications, so it is registered at the first `show` only.
 */
function listen(): void {
  if (isListening) return;
  isListening = true;
  sessionBus.onSignal(path, service, "ActionInvoked", ([id]) => shown.get(id as number)?.emit("click"));
  sessionBus.onSignal(path, service, "NotificationClosed", ([id]) => {
    shown.get(id as number)?.emit("close");
    shown.delete(id as number);
  });
}

/** Many desktops read the text as markup; what people write to each other is none. */
async function toBody(text: string): Promise<string> {
  const capabilities = await sessionBus.call<string[]>(service, path, service, "GetCapabilities");
  // `&` must be replaced first; the other way round, `<` would end as `&amp;lt;`.
  return capabilities.includes("body-markup") ? text.replaceAll("&", "&amp;").replaceAll("<", "&lt;") : text;
}

export class Notification extends EventEmitter {
  readonly #options: NotificationOptions;
  #id: number | undefined;

  constructor(options: NotificationOptions = {}) {
    super();
    this.#options = options;
  }

  static isSupported(): boolean {
    return sessionBus.has(service);
  }

  async show(): Promise<void> {
    const { title = "", body = "", icon = "", silent = false } = this.#options;
    listen();
    const picture = typeof icon === "string" ? icon : icon.path;
    const hints = [["suppress-sound", ["b", silent]]];
    try {
      const text = await toBody(body);
      // The id 0 asks for a new notification, a known id replaces the one on screen. `default` is
      // the action of a click on the notification itself, and -1 leaves the duration to the
      // desktop.
      const values = ["Messenger", this.#id ?? 0, picture, title, text, ["default", ""], hints, -1];
      this.#id = await sessionBus.call<number>(service, path, service, "Notify", "susssasa{sv}i", values);
      shown.set(this.#id, this);
      this.emit("show");
    } catch (error) {
      this.emit("failed", {}, (error as Error).message);
    }
  }

  close(): void {
    // No event is emitted here; `close` follows when the desktop signals that the notification is
    // gone.
    if (this.#id === undefined) return;
    sessionBus.call(service, path, service, "CloseNotification", "u", [this.#id]).catch(() => {});
  }
}
