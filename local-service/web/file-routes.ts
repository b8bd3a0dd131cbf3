/*
 * Hands out stored files and takes new ones for chats. A download goes through findFile, which
 * checks that the file exists and that the caller may open it, and then open either answers with
 * an address or sets the headers and leaves the bytes to sendRange. An upload is stored under its
 * caller's name and answered with its id once the store has committed.
 */
import { canOpenFile } from "#service/actions/share-files.ts";
import type { FileRecord } from "#service/model/files.ts";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { callerOf, type Exchange, readBody, sendJson } from "./exchange.ts";
import type { Routes } from "./router.ts";

const maxFile = 200 * 1024 * 1024;

export function fileRoutes(world: World): Routes {
  const findFile = (exchange: Exchange, place: string): FileRecord => {
    // The place is part of the id, so "file/7" and "disk/7" are different files. The short-term
    // routes lead to the same records as the plain ones.
    const file = world.files.find(`${place}/${exchange.params.id}`);
    if (!file) throw new HttpRefusal(404, "file_not_found");
    if (!canOpenFile(world, callerOf(exchange), file)) throw new HttpRefusal(403, "access_denied");
    return file;
  };

  const open = async (exchange: Exchange, place: string): Promise<void> => {
    const file = findFile(exchange, place);
    const { response, url, request } = exchange;
    // Any value that is not empty asks for the address, even "false". The right to open the file
    // has been checked by then.
    if (url.searchParams.get("get_url")) {
      sendJson(response, { data: { url: `https://${request.headers.host}/${file.id}` } });
      return;
    }
    const attached = url.searchParams.get("attach") === "true" ? "attachment" : "inline";
    // The name is percent-encoded because a header cannot carry arbitrary Unicode; the UTF-8
    // prefix tells the browser how to decode it.
    response.setHeader("content-disposition", `${attached}; filename*=UTF-8''${encodeURIComponent(file.name)}`);
    response.setHeader("cache-control", "private, max-age=86400");
    // Opened by itself, an uploaded page or drawing may run nothing.
    response.setHeader("content-security-policy", "default-src 'none'; style-src 'unsafe-inline'; sandbox");
    response.setHeader("x-content-type-options", "nosniff");
    sendRange(exchange, await world.files.read(file.id), file.type);
  };

  const upload = async (exchange: Exchange, name: string): Promise<void> => {
    const owner = callerOf(exchange);
    const { request, response, params } = exchange;
    const chat = world.chats.get(params.chatId ?? "");
    // Comes before the body is read, so that a refused upload costs no memory and stores nothing.
    if (chat && !world.may(chat, owner, "write")) throw new HttpRefusal(403, "access_denied");
    const type = request.headers["content-type"] ?? "application/octet-stream";
    const { id } = world.files.add({ name, type, owner }, await readBody(request, maxFile));
    world.store.afterCommit(() => sendJson(response, { data: { file_id: id } }));
  };

  return {
    "GET /file/:id": exchange => open(exchange, "file"),
    "GET /disk/:id": exchange => open(exchange, "disk"),
    "GET /file_shortterm/file/:id": exchange => open(exchange, "file"),
    "GET /file_shortterm/disk/:id": exchange => open(exchange, "disk"),
    "POST /media_upload/:chatId/:messageId/:name": exchange => upload(exchange, exchange.params.name ?? "file"),
    "POST /voice_upload/:chatId": exchange => upload(exchange, "voice.ogg"),
  };
}

/** Players seek by asking for a part of the bytes. */
function sendRange({ request, response }: Exchange, bytes: Buffer, type: string): void {
  response.setHeader("accept-ranges", "bytes");
  response.setHeader("content-type", type);
  // Understands a single range. A list such as "bytes=0-1,5-6" does not match, and the whole file
  // is sent with 200.
  const [, first = "", last = ""] = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? "") ?? [];
  if (!first && !last) {
    response.writeHead(200, { "content-length": bytes.length }).end(bytes);
    return;
  }
  // Without a first position the number counts from the end: "bytes=-6" on 100 bytes starts at 94.
  // Asking for more than there is starts at 0.
  const start = first ? Number(first) : Math.max(0, bytes.length - Number(last));
  // Both ends are inclusive. On 10 bytes, "bytes=5-999" is cut to 5-9, and "bytes=5-" runs to 9 as
  // well.
  const end = Math.min(first && last ? Number(last) : bytes.length - 1, bytes.length - 1);
  // Holds for a start past the last byte, and for any range of an empty file, whose end is -1.
  if (start > end) {
    response.writeHead(416, { "content-range": `bytes */${bytes.length}` }).end();
    return;
  }
  // The end of subarray is exclusive, hence the added one: 1-3 gives three bytes.
  const part = bytes.subarray(start, end + 1);
  response.writeHead(206, { "content-range": `bytes ${start}-${end}/${bytes.length}`, "content-length": part.length });
  response.end(part);
}
