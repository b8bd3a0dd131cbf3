import { useSyncExternalStore } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import { canDownloadFilesInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getFileDownloadUrl, getFileExtension } from "#www/content/files/file-urls.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { formatFileSize } from "#www/foundations/text/format-file-size.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { FileIcon } from "#www/uikit/kit/icon/file-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { downloadFile, fileDownloads, openSavedFile } from "./file-downloads.ts";
import "./file-message.css";

const block = appBlock("message-file");

/** The way to the file: to this computer, or on it. */
function FileLink({ file, url }: { file: FileInfo; url: string }) {
  const dispatch = useAppDispatch();
  const { messageId } = useMessageContext();
  const { id: fileId = "", name: fileName } = file;
  const savedPath = useAppSelector(state => state.downloads.get(messageId)?.[fileId]);
  const onPress = () =>
    void (savedPath
      ? dispatch(openSavedFile({ messageId, fileId }, savedPath, { reveal: true }))
      : downloadFile({ messageId, fileId, url, fileName }));
  return (
    <Pressable onPress={onPress} uiLoggerScope="file_control">
      <button type="button" className={block("link")}>
        {i18n(savedPath ? "common.show" : "common.download")}
      </button>
    </Pressable>
  );
}

/** A file by its name, with the way to it. */
export function FileMessage({ file }: { file: FileInfo }) {
  const { chatId, parentKey } = useMessageContext();
  // Whoever may not read the chat that a forwarded file comes from still has it here.
  const canDownload = useAppSelector(state => canDownloadFilesInChat(state, parentKey?.chatId ?? chatId));
  const url = canDownload ? getFileDownloadUrl(appConfig, chatId, file) : "";
  const progress = useSyncExternalStore(fileDownloads.subscribe, () => fileDownloads.get(file.id ?? ""));
  const total = formatFileSize(file.size);
  return (
    <div className={block()}>
      <FileIcon id={getFileExtension(file.name) ?? ""} size="xl" />
      <span className={block("details")}>
        <span className={block("name")} dir="auto">
          {file.name}
        </span>
        <span className={block("size")}>
          {progress ? i18n("common.count_of_total", { count: formatFileSize(progress.loaded), total }) : total}
          {url && !progress && <FileLink file={file} url={url} />}
        </span>
      </span>
    </div>
  );
}
