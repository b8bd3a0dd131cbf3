/*
 * Accepts reports that need no real processing, such as clicks, call feedback and logs, so that
 * clients get a proper answer. Clicks are the part that is kept, in a list shared with whoever
 * imports it. The last route catches any path and decides by the host name, so it must come after
 * the other routes in the router's table.
 */
import { HttpRefusal } from "#service/refusal.ts";
import { messagePage } from "./account/account-page.ts";
import { type Exchange, readBody, sendBytes, sendJson } from "./exchange.ts";
import type { Routes } from "./router.ts";

const maxReport = 4 * 1024 * 1024;
const keptClicks = 1000;

/** The last lines that clients reported to the click counter. */
export const clicks: string[] = [];

/**
 * "low_volume" becomes the description "Low volume", while the name stays as it is.
 */
const reasons = (...names: string[]) =>
  names.map(name => ({ name, description: `${name[0]?.toUpperCase()}${name.slice(1).replaceAll("_", " ")}` }));

const callFeedback = {
  AudioReasons: reasons("echo", "noise", "silence", "delay", "interruptions", "low_volume", "other"),
  VideoReasons: reasons("frozen", "blurred", "dark", "delay", "no_picture", "wrong_camera", "heat", "other"),
};

/** Hosts on which anything may be reported. */
const sinkHosts = /^(counters|meet)\./;

async function takeAnything({ request, response }: Exchange): Promise<void> {
  const host = request.headers.host ?? "";
  // Looks at the host because the path says nothing here: account pages get a fixed text whatever
  // they ask for.
  if (/^account\./.test(host) && request.method === "GET") {
    sendBytes(response, messagePage("Your account", "There is nothing to change here."), "text/html; charset=utf-8");
    return;
  }
  if (!sinkHosts.test(host)) throw new HttpRefusal(404, "not_found", `Nothing at ${request.url}`);
  // The report is read up to the limit and dropped before the empty answer goes out.
  await readBody(request, maxReport);
  sendJson(response, {});
}

export const sinkRoutes: Routes = {
  "POST /rokkel/click": async ({ request, response }) => {
    const lines = (await readBody(request, maxReport)).toString().split("\r\n").filter(Boolean);
    clicks.push(...lines);
    // Drops the oldest lines: with 1003 held, the first three go. Below the limit the count is
    // negative, and splice then removes nothing. The list is changed in place, so importers keep
    // seeing the same array.
    clicks.splice(0, clicks.length - keptClicks);
    response.writeHead(204).end();
  },
  "GET /rtc/call_feedback": ({ response }) => sendJson(response, callFeedback),
  "POST /rtc/call_feedback": ({ response }) => sendJson(response, {}),
  "POST /rtc/logs/:call": ({ response }) => sendJson(response, {}),
  "ANY /*": takeAnything,
};
