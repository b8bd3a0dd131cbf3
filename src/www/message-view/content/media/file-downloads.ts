/*
 * Follows the downloads that the main process carries out, and asks it to start, stop or open
 * them. Its reports arrive as "ipc" events in FileDownloads, which keeps running and failed files
 * in a map, passes complete ones on to the store and then tells its subscribers. The functions
 * below go the other way, through callMainProcess; how far a download has come is learnt from the
 * events, not from their promises.
 */
import { AppFileNotFoundError } from "#shared/errors/file-errors.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import { DownloadChannel, type DownloadProgress } from "#shared/ipc.ts";
import { Signal } from "#shared/signal/signal.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { callMainProcess } from "#www/foundations/ipc/call-main-process.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { downloadsActions } from "#www/state/slices/downloads.ts";
import type { AppThunk } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/** One file of one message. */
export interface MessageFile {
  readonly messageId: string;
  readonly fileId: string;
}

/** What the main process tells of the files that it fetches. */
class FileDownloads {
  /**
   * Keyed by the file alone: messages that share a file id share its progress.
   */
  readonly #unfinished = new Map<string, DownloadProgress>();
  readonly #onChanged = new Signal();

  /**
   * The listener is not removed again, as the single instance below lives as long as the module.
   */
  constructor() {
    appEmitter.addListener("ipc", ({ type, data }) => {
      if (type === DownloadChannel.DOWNLOAD) this.#accept(data as DownloadProgress);
    });
  }

  /**
   * Reads #onChanged while the fields are being set up, so it must stay below it.
   */
  readonly subscribe = this.#onChanged.subscribe;

  /** Of a file that is on its way, or that did not arrive. */
  get = (fileId: string): DownloadProgress | undefined => this.#unfinished.get(fileId);

  #accept(progress: DownloadProgress): void {
    const { fileId, messageId, path, status } = progress;
    // A failed file stays so that it can be offered again; any status but these two removes the
    // entry.
    if (status === "progress" || status === "failed") this.#unfinished.set(fileId, progress);
    else this.#unfinished.delete(fileId);
    if (status === "complete") {
      getAppStore().dispatch(downloadsActions.add(messageId, fileId, path));
      toastService.show(i18n("common.download_complete"));
    }
    if (status === "failed") toastService.show(i18n("common.download_failed"));
    // Comes last, so that whoever reads on being told finds the map and the store already changed.
    this.#onChanged.dispatch();
  }
}

export const fileDownloads = new FileDownloads();

export async function downloadFile(file: MessageFile & { url: string; fileName: string }): Promise<void> {
  try {
    await callMainProcess("download", file);
  } catch (error) {
    // The error ends here, so the promise resolves even if the request failed, and callers need
    // not catch.
    logAppError(error, { sourceMethod: "downloadFile" });
    toastService.showError(error, i18n("error.request"));
  }
}

export const cancelDownload = (fileId: string): Promise<undefined> => callMainProcess("download:abort", { fileId });

/** Opens a saved file, or shows it in its folder. One that is gone can be downloaded anew. */
export const openSavedFile =
  ({ messageId, fileId }: MessageFile, filename: string, { reveal = false } = {}): AppThunk<Promise<void>> =>
  async dispatch => {
    try {
      await callMainProcess("file:open", { filename, reveal });
    } catch (error) {
      // Only a missing file loses its entry in the store; after any other error it still counts as
      // saved. The toast is shown in both cases.
      if (error instanceof AppFileNotFoundError) dispatch(downloadsActions.remove(messageId, fileId));
      toastService.showError(error, i18n("error.request"));
    }
  };
