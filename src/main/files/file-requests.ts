/*
 * Connects the file and download channels with the functions that serve them, giving handleRequest
 * a description of the expected payload for each. Retry and abort need only the fileId, since the
 * rest of the wish is kept with the download.
 */
import { app } from "electron";
import { handleRequest } from "#main/ipc/requests.ts";
import { DownloadChannel, FileChannel } from "#shared/ipc.ts";
import { validators } from "#shared/validation/validators.ts";
import { abortDownload, retryDownload, startDownload, stopAllDownloads } from "./downloads.ts";
import { openSavedFile } from "./saved-files.ts";

const { create } = validators;
const text = () => validators.is.string;
const fileId = create({ fileId: text() });

export function handleFileRequests(): void {
  handleRequest(FileChannel.FILE_OPEN, create({ filename: text(), reveal: validators.is.boolean }), openSavedFile);
  handleRequest(
    DownloadChannel.DOWNLOAD,
    create({ url: text(), messageId: text(), fileId: text(), fileName: text() }),
    startDownload,
  );
  handleRequest(DownloadChannel.RETRY, fileId, retryDownload);
  handleRequest(DownloadChannel.ABORT, fileId, abortDownload);
  // Quitting removes the files of transfers that are still running.
  app.on("before-quit", stopAllDownloads);
}
