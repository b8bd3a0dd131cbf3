/*
 * Gathers what a view needs to show and steer one file of a message. Download progress comes from
 * an external store keyed by file id, upload progress from the message id, and the saved path from
 * the app state. The hook merges the two kinds of progress into one value and returns actions
 * bound to this file.
 */
import { useSyncExternalStore } from "react";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import { getFileDownloadUrl } from "#www/content/files/file-urls.ts";
import { getDownloadRecord } from "#www/content/files/file-viewers.ts";
import { useUpload } from "#www/content/upload/uploads.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { cancelDownload, downloadFile, fileDownloads, openSavedFile } from "./file-downloads.ts";

interface FilePlace {
  readonly chatId: string;
  readonly messageId: string;
}

/** The way of a message's file to this computer or from it, and what can be done with it here. */
export function useFileDownload(info: FileInfo, { chatId, messageId }: FilePlace) {
  const dispatch = useAppDispatch();
  const { id: fileId = "", name: fileName } = info;
  const file = { messageId, fileId };
  const download = useSyncExternalStore(fileDownloads.subscribe, () => fileDownloads.get(fileId));
  const upload = useUpload(messageId);
  const savedPath = useAppSelector(state => getDownloadRecord(state, fileId, messageId));
  // Builds the handler during render with the current path bound to it, so a new record yields new
  // handlers.
  const openSaved = (reveal: boolean) =>
    savedPath === undefined ? undefined : () => void dispatch(openSavedFile(file, savedPath, { reveal }));
  // An upload wins over a download when both exist, and gets its `status` added here.
  return {
    progress: upload ? { ...upload, status: "progress" as const } : download,
    download: () => void downloadFile({ ...file, url: getFileDownloadUrl(appConfig, chatId, info), fileName }),
    cancel: () => void cancelDownload(fileId),
    /** Nothing while the file is not here. */
    open: openSaved(false),
    reveal: openSaved(true),
  };
}
