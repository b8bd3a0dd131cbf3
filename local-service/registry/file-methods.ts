/*
 * Takes files in two steps and hands stored ones on. First an upload is started for each listed
 * file and the caller gets an address for the bytes; later the caller names a location, and a
 * complete upload found there becomes a stored file. The remaining methods only look up a stored
 * file, check that it may be used and return its id. World holds the uploads and files between
 * calls, so the order of calls matters.
 */
import { canOpenFile } from "#service/actions/share-files.ts";
import { heldBytes } from "#service/model/disk-uploads.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { diskUploadPath } from "#service/web/disk-routes.ts";
import { chatParam, textParam } from "./params.ts";
import type { Params, RegistryMethods } from "./registry.ts";

const storage = "https://storage.messenger.test";
/** Room on everybody's disk. */
const diskSize = 2 * 1024 ** 3;

/**
 * Entries that are no objects are dropped without an error, so an answer can be shorter than the
 * list sent. The last test is for null, whose typeof is also "object".
 */
const listParam = (params: Params): Params[] =>
  Array.isArray(params.files) ? params.files.filter(file => typeof file === "object" && file) : [];

export const fileMethods: RegistryMethods = {
  upload_to_disk: ({ world, guid }, params) => ({
    files: listParam(params).map(file => {
      // A size that is no number counts as 0. The limit applies to each file by itself, and
      // exactly 2 GiB still passes.
      const size = typeof file.size === "number" ? file.size : 0;
      if (size > diskSize) throw new HttpRefusal(507, "507", "The disk is full", "disk");
      const upload = world.diskUploads.start(guid, textParam(file, "name"), size);
      return { upload_id: file.upload_id, upload_url: storage + diskUploadPath(upload.id) };
    }),
  }),
  add_files: ({ world, guid }, params) => {
    chatParam(world, guid, params, "write");
    return {
      files: listParam(params).map(file => {
        // Only the last path segment counts: a location ending in "/abc" looks up "abc". The
        // caller's guid goes into the lookup too.
        const upload = world.diskUploads.find(textParam(file, "location").split("/").at(-1) ?? "", guid);
        // The bytes held must equal the size declared at the start, so a half-sent upload gets the
        // same 404 as an unknown one.
        if (!upload || heldBytes(upload) !== upload.size) throw new HttpRefusal(404, "file_not_found");
        world.diskUploads.end(upload.id);
        const { name, type, owner, id } = upload;
        return { id: world.files.add({ id: `disk/${id}`, name, type, owner }, Buffer.concat(upload.parts)).id };
      }),
    };
  },
  /** The message that carries the file opens it to its readers: here only who may pass it on is checked. */
  share_file: ({ world, guid }, params) => {
    const file = world.files.find(textParam(params, "file_id"));
    if (!file || !canOpenFile(world, guid, file)) throw new HttpRefusal(404, "file_not_found");
    return { file_id: file.id };
  },
  upload_zw_picture: ({ world }, params) => {
    const file = world.files.find(textParam(params, "doc_id"));
    // The caller plays no part here: the file's own isOpen flag decides, unlike in share_file.
    if (!file?.isOpen) throw new HttpRefusal(404, "file_not_found");
    return { file_id: file.id };
  },
};
