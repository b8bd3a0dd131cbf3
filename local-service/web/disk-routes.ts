/*
 * Takes the bytes of an upload that was announced earlier, in one or several requests. The state
 * between requests is the upload's list of parts: its summed length is both the progress that is
 * reported and the offset at which the next PUT must start. Once that length equals the announced
 * size, finish adds the location that names the upload.
 */
import { type DiskUpload, heldBytes } from "#service/model/disk-uploads.ts";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { callerOf, type Exchange } from "./exchange.ts";
import type { Routes } from "./router.ts";

export const diskUploadPath = (id: string) => `/disk_upload/${id}`;

/** Resumable uploads: HEAD tells how much has arrived, PUT sends from there on. */
export function diskRoutes(world: World): Routes {
  const findUpload = (exchange: Exchange): DiskUpload => {
    const upload = world.diskUploads.find(exchange.params.id ?? "", callerOf(exchange));
    if (!upload) throw new HttpRefusal(404, "upload_not_found");
    return upload;
  };
  const finish = ({ response }: Exchange, upload: DiskUpload): void => {
    // Has to run before writeHead, after which no header can be added.
    if (heldBytes(upload) === upload.size) response.setHeader("location", diskUploadPath(upload.id));
  };

  return {
    "GET /disk_upload/:id": exchange => {
      const upload = findUpload(exchange);
      finish(exchange, upload);
      // The router hands HEAD requests to this route. The content length here tells how many bytes
      // are held.
      exchange.response.writeHead(200, { "content-length": heldBytes(upload) }).end();
    },
    "PUT /disk_upload/:id": async exchange => {
      const { request, response } = exchange;
      const upload = findUpload(exchange);
      // "bytes 5-9/10" gives 5. Without the header the start is 0, which fits an upload that holds
      // nothing yet.
      const start = Number(/^bytes (\d+)-/.exec(request.headers["content-range"] ?? "")?.[1] ?? 0);
      if (start !== heldBytes(upload)) throw new HttpRefusal(416, "wrong_offset", `Go on from ${heldBytes(upload)}`);
      upload.type = request.headers["content-type"] ?? upload.type;
      for await (const part of request as AsyncIterable<Buffer>) {
        // Checked before the push, so the parts cannot outgrow the announced size. Parts that
        // arrived before a failure stay, and the next PUT goes on after them.
        if (heldBytes(upload) + part.length > upload.size) throw new HttpRefusal(413, "request_is_too_large");
        upload.parts.push(part);
      }
      finish(exchange, upload);
      response.writeHead(heldBytes(upload) === upload.size ? 201 : 202).end();
    },
  };
}
