/*
 * Starts a browser of its own, opens one page and returns a way to send it protocol commands and
 * hear its events.
 */
import { join } from "node:path";
import { Browser } from "#host/engine/browser.ts";
import type { Surroundings } from "./running-client.ts";

/** A page of the desktop host's engine with nothing in it, and the bare pipe that leads there. */
export async function openBarePage({ folder, display }: Surroundings) {
  process.env.DISPLAY = display;
  const browser = new Browser(join(folder, "bare"), []);
  process.once("exit", () => browser.kill());
  // Every request reported here gets an empty 200, so the page loads with no server behind it.
  browser.on("request", ({ requestId }) => {
    browser.pipe.send("Fetch.fulfillRequest", { requestId, responseCode: 200 }).catch(() => {});
  });
  const { sessionId } = await browser.openPage();
  const send = <T>(method: string, params?: object) => browser.pipe.send<T>(method, params, sessionId);
  // The listener is in place before Page.enable goes out, so the load event cannot slip by.
  const loaded = new Promise<void>(resolve => {
    browser.pipe.events.on(sessionId, (method: string) => method === "Page.loadEventFired" && resolve());
  });
  // The last command releases a page that is held at its start.
  await Promise.all(["Page.enable", "Runtime.enable", "Runtime.runIfWaitingForDebugger"].map(method => send(method)));
  await loaded;
  return { send, events: browser.pipe.events, sessionId };
}
