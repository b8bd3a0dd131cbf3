import { i18n } from "#shared/i18n/i18n.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import { canDownloadFilesInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getFileExtension } from "#www/content/files/file-urls.ts";
import { formatFileSize } from "#www/foundations/text/format-file-size.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { FileButton } from "./file-button.tsx";
import { useFileDownload } from "./use-file-download.ts";
import "./file-message.css";

const block = appBlock("message-file");

/** What one press does with the file now, and how that is called. */
function getNextStep({ progress, download, cancel, reveal }: ReturnType<typeof useFileDownload>) {
  if (progress?.status === "progress") return { textKey: "common.cancel", run: cancel };
  if (progress) return { textKey: "common.retry", run: download };
  return reveal ? { textKey: "common.show", run: reveal } : { textKey: "common.download", run: download };
}

/** A file by its name, with the way to it. */
export function FileMessage({ file }: { file: FileInfo }) {
  const { chatId, messageId, parentKey } = useMessageContext();
  // Whoever may not read the chat that a forwarded file comes from still has it here.
  const isAllowed = useAppSelector(state => canDownloadFilesInChat(state, parentKey?.chatId ?? chatId));
  const canDownload = isAllowed && !!file.id;
  const state = useFileDownload(file, { chatId, messageId });
  const { textKey, run } = getNextStep(state);
  const { progress } = state;
  const isRunning = progress?.status === "progress";
  const total = formatFileSize(file.size);
  return (
    <div className={block()}>
      <FileButton
        extension={getFileExtension(file.name)}
        download={progress}
        label={i18n(textKey)}
        onPress={canDownload ? run : undefined}
      />
      <span className={block("details")}>
        <span className={block("name")} dir="auto">
          {file.name}
        </span>
        <span className={block("size")}>
          {isRunning ? i18n("common.count_of_total", { count: formatFileSize(progress.loaded), total }) : total}
          {canDownload && !isRunning && (
            <Pressable onPress={run} uiLoggerScope="file_control">
              <button type="button" tabIndex={-1} className={block("link")}>
                {i18n(textKey)}
              </button>
            </Pressable>
          )}
        </span>
      </span>
    </div>
  );
}
