import { i18n } from "#shared/i18n/i18n.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import { canDownloadFilesInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getFileDownloadUrl, getFileExtension } from "#www/content/files/file-urls.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { formatFileSize } from "#www/foundations/text/format-file-size.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { FileIcon } from "#www/uikit/kit/icon/file-icon.tsx";
import "./file-message.css";

const block = appBlock("message-file");

/** A file by its name, with the way to it. */
export function FileMessage({ file }: { file: FileInfo }) {
  const { chatId } = useMessageContext();
  const canDownload = useAppSelector(state => canDownloadFilesInChat(state, chatId));
  const url = canDownload ? getFileDownloadUrl(appConfig, chatId, file) : "";
  return (
    <div className={block()}>
      <FileIcon id={getFileExtension(file.name) ?? ""} size="xl" />
      <span className={block("details")}>
        <span className={block("name")} dir="auto">
          {file.name}
        </span>
        <span className={block("size")}>
          {formatFileSize(file.size)}
          {url && (
            <a href={url} download={file.name}>
              {i18n("common.download")}
            </a>
          )}
        </span>
      </span>
    </div>
  );
}
