/*
 * Downloads files of the service into the downloads folder and reports their progress to the
 * window that asked. startDownload checks the address, reserves a pair of file names and returns
 * the path, while fetchInto goes on in the background, fills the unfinished file and renames it at
 * the end. An entry in downloads outlives a failure or an abort, which is what lets retryDownload
 * find the wish again; running holds only transfers whose files may still be removed.
 */
import { createWriteStream, rmSync } from "node:fs";
import { rename, rm } from "node:fs/promises";
import { Readable } from "node:stream";
import { pipeline } from "node:stream/promises";
import type { ReadableStream } from "node:stream/web";
import { app, type BrowserWindow, net } from "electron";
import { operatorHosts } from "#main/auth/operator-hosts.ts";
import { mainLog } from "#main/log.ts";
import { FileDownloadError } from "#shared/errors/file-errors.ts";
import { DownloadChannel, type DownloadProgress, type MainProcessRequests } from "#shared/ipc.ts";
import { type DownloadPlace, reservePlace } from "./download-place.ts";
import { rememberSavedFile } from "./saved-files.ts";

type Wish = MainProcessRequests["download"]["payload"];
interface Download extends DownloadPlace {
  wish: Wish;
  window: BrowserWindow;
  stop: AbortController;
}

/**
 * Milliseconds between two progress reports of one download.
 */
const reportInterval = 200;
/** The network brings small pieces. Written one by one they would take most of a download's time. */
const writeBuffer = { highWaterMark: 1024 * 1024 };
const downloads = new Map<string, Download>();
const running = new Set<Download>();

function report({ window, wish, path }: Download, progress: Pick<DownloadProgress, "status" | "loaded" | "total">) {
  // A download can outlast its window, and sending to a destroyed one would throw.
  if (window.isDestroyed()) return;
  const { fileId, messageId } = wish;
  window.webContents.send(DownloadChannel.DOWNLOAD, {
    fileId,
    messageId,
    path,
    ...progress,
  } satisfies DownloadProgress);
}

async function fetchInto(download: Download): Promise<void> {
  const { wish, path, unfinished, stop } = download;
  let loaded = 0;
  let lastReport = 0;
  running.add(download);
  try {
    const response = await net.fetch(wish.url, { signal: stop.signal });
    if (!response.ok || !response.body) throw new Error(`The file host answers ${response.status}`);
    // A missing, zero or unreadable length becomes undefined, and the reports then go without a
    // total.
    const total = Number(response.headers.get("content-length")) || undefined;
    const body = Readable.fromWeb(response.body as ReadableStream);
    // This listener sets the stream flowing, so no await may come between it and the pipeline, or
    // the first chunks would miss the file.
    body.on("data", (chunk: Uint8Array) => {
      loaded += chunk.length;
      // lastReport starts at 0, so the first chunk is reported at once. With chunks at 0, 50 and
      // 210 ms, the first and the third are reported; the bytes of the second are counted all the
      // same.
      if (Date.now() - lastReport < reportInterval) return;
      lastReport = Date.now();
      report(download, { status: "progress", loaded, ...(total && { total }) });
    });
    await pipeline(body, createWriteStream(unfinished, writeBuffer), { signal: stop.signal });
    // What is whole stays, whoever goes now.
    running.delete(download);
    // Takes the place of the empty file that held the name.
    await rename(unfinished, path);
    // Comes before the report, so that a page which opens the file on "complete" finds it in the
    // list.
    await rememberSavedFile(path);
    report(download, { status: "complete", loaded, total: loaded });
    downloads.delete(wish.fileId);
  } catch (error) {
    // path is still the empty placeholder if the transfer broke off, so it goes together with the
    // partial file.
    await Promise.all([unfinished, path].map(leftover => rm(leftover, { force: true }))).catch(() => {});
    if (!stop.signal.aborted) mainLog.error("A download failed", (error as Error).message);
    report(download, { status: stop.signal.aborted ? "canceled" : "failed", loaded });
  } finally {
    running.delete(download);
  }
}

const isOperatorAddress = (url: string): boolean => {
  // host includes a port that is not the default one, so such a port has to stand in the
  // operator's list too.
  const { protocol, host } = new URL(url);
  return protocol === "https:" && operatorHosts().includes(host);
};

/** Answers as soon as the file has its place; how it goes on is told over the download channel. */
export async function startDownload(wish: Wish, window: BrowserWindow): Promise<{ path: string }> {
  // new URL throws on an unreadable address, so canParse has to come first. A refused wish leaves
  // a running download of the same file alone.
  if (!URL.canParse(wish.url) || !isOperatorAddress(wish.url)) throw new FileDownloadError("Not a file of the service");
  // The same file asked for again replaces its earlier download.
  downloads.get(wish.fileId)?.stop.abort();
  const place = await reservePlace(app.getPath("downloads"), wish.fileName);
  const download: Download = { ...place, wish, window, stop: new AbortController() };
  downloads.set(wish.fileId, download);
  // Not awaited: the caller gets the path now, and the outcome travels through report.
  void fetchInto(download);
  return { path: place.path };
}

export async function retryDownload({ fileId }: { fileId: string }, window: BrowserWindow): Promise<{ path: string }> {
  const known = downloads.get(fileId);
  if (!known) throw new FileDownloadError("Unknown download");
  // Goes through the address check again and reserves a new place, as the old files were removed.
  return startDownload(known.wish, window);
}

export async function abortDownload({ fileId }: { fileId: string }): Promise<undefined> {
  downloads.get(fileId)?.stop.abort();
  return undefined;
}

/** The person or the client goes. Half a file under its whole name would look like the finished one. */
export function stopAllDownloads(): void {
  for (const { stop, path, unfinished } of running) {
    stop.abort();
    // Removed synchronously, because a quitting process may not live long enough for a promise.
    for (const leftover of [unfinished, path]) rmSync(leftover, { force: true });
  }
  running.clear();
  downloads.clear();
}
