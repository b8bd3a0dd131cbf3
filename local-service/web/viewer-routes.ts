/*
 * Answers requests for playing a video, viewing a document and downloading a poll's results. The
 * first two build a storage address from the path and look nothing up, so whether the file exists
 * and may be opened is settled when that address is fetched. Poll results are read from the chat's
 * message, after a check of the caller's right to read, and written as a table by toTable.
 */
import type { Message } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { callerOf, sendBytes, sendJson } from "./exchange.ts";
import type { Routes } from "./router.ts";

const storage = "https://storage.messenger.test";
const cached = "private, max-age=600";

/** What players, document viewers and downloads of poll results ask for. */
export function viewerRoutes(world: World): Routes {
  return {
    "GET /video_streams/:place/:id": ({ response, params: { place, id } }) => {
      response.setHeader("cache-control", cached);
      const https = `${storage}/${place}/${id}`;
      sendJson(response, { data: { items: [{ resolution: "720p", width: 1280, height: 720, links: { https } }] } });
    },
    "GET /docviewer_link/:place/:id": ({ response, params: { place, id } }) => {
      response.setHeader("cache-control", cached);
      sendJson(response, { data: { docviewer_link: `${storage}/${place}/${id}` } });
    },
    "GET /poll_results/:id": exchange => {
      const guid = callerOf(exchange);
      // The first group is greedy, so the split falls on the last underscore: "a_b_123" gives the
      // chat "a_b" and the timestamp 123.
      const [, chatId = "", timestamp] = /^(.*)_(\d+)$/.exec(exchange.params.id ?? "") ?? [];
      const chat = world.chats.get(chatId);
      // An unknown chat, a chat the caller may not read and a message without a poll all end in
      // the same 404, which does not tell them apart.
      const message = chat && world.may(chat, guid, "read") ? chat.find(Number(timestamp)) : undefined;
      if (!message?.plain?.Poll) throw new HttpRefusal(404, "not_found", "No such poll");
      exchange.response.setHeader("cache-control", cached);
      exchange.response.setHeader("content-disposition", 'attachment; filename="poll.csv"');
      sendBytes(exchange.response, toTable(world, message), "text/csv; charset=utf-8");
    },
  };
}

function toTable(world: World, { plain, votes = {} }: Message): string {
  // Quotes inside a value are doubled, so a semicolon, quote or line break in an answer or a name
  // stays within its field.
  const field = (value: string) => `"${value.replaceAll('"', '""')}"`;
  const { Answers = [], IsAnonymous } = plain?.Poll ?? {};
  const rows = Answers.map((answer, index) => {
    // A vote holds the indexes of the chosen answers, so somebody who chose two answers is counted
    // in both rows.
    const voters = Object.entries(votes).filter(([, { choices }]) => choices.includes(index));
    const names = voters.map(([guid]) => world.people.get(guid)?.displayName ?? "");
    // An open poll gives a row like "Yes";2;"A";"B". An anonymous one stops after the number, so
    // no names leave the service.
    return [field(answer), String(voters.length), ...(IsAnonymous ? [] : names.map(field))].join(";");
  });
  return `${rows.join("\n")}\n`;
}
