/*
 * Draws a file with its name and size, a button and a text link for the next step. useFileDownload
 * supplies the transfer and what can be done with it, getNextStep picks one action and its label,
 * and FileMessage passes that on only where downloading is allowed. If the file can be played, its
 * row opens the lightbox, and so does the button while there is no transfer to show.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { openMessageLightbox } from "#www/chats/commands/lightbox.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { canDownloadFilesInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getFileExtension } from "#www/content/files/file-urls.ts";
import { canPlayFile } from "#www/content/files/file-viewers.ts";
import { formatFileSize } from "#www/foundations/text/format-file-size.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { FileButton } from "./file-button.tsx";
import { useFileDownload } from "./use-file-download.ts";
import "./file-message.css";

const block = appBlock("message-file");

/** What one press does with the file now, and how that is called. */
function getNextStep({ progress, download, cancel, reveal }: ReturnType<typeof useFileDownload>) {
  if (progress?.status === "progress") return { textKey: "common.cancel", run: cancel };
  // Whatever progress is left here is not running, as after a failure. It is asked before reveal,
  // so a file that has both is offered for another try instead of being shown.
  if (progress) return { textKey: "common.retry", run: download };
  return reveal ? { textKey: "common.show", run: reveal } : { textKey: "common.download", run: download };
}

interface FileMessageProps {
  readonly message: MessageRecord;
  readonly file: FileInfo;
}

/** A file by its name, with the way to it. */
export function FileMessage({ message, file }: FileMessageProps) {
  const dispatch = useAppDispatch();
  const { chatId, messageId, parentKey } = useMessageContext();
  // Whoever may not read the chat that a forwarded file comes from still has it here.
  const isAllowed = useAppSelector(state => canDownloadFilesInChat(state, parentKey?.chatId ?? chatId));
  // Holds back whatever getNextStep chose, cancel and show included, and not just the download. A
  // file without an id fails it even where the chat allows downloads. Only a cancel that the
  // transfer itself brings gets past it, as FileButton prefers that one.
  const canDownload = isAllowed && !!file.id;
  const state = useFileDownload(file, { chatId, messageId });
  const { textKey, run } = getNextStep(state);
  const { progress } = state;
  // While it runs, the text link gives way to the loaded amount and the button alone can cancel.
  const isRunning = progress?.status === "progress";
  const total = formatFileSize(file.size);
  // Asked of the carrying chat too, by the same rule as the download.
  const canPlay = useAppSelector(state => canPlayFile(state, file, parentKey?.chatId ?? chatId));
  const play = canPlay ? () => dispatch(openMessageLightbox({ message, carrierKey: parentKey })) : undefined;
  // A transfer takes the button over, for cancelling or trying again, while the row around it goes
  // on opening the lightbox. Without one, a playable file has play on the button and the download
  // in the text link.
  const isPlayButton = play && !progress;
  const view = (
    <div className={block({ playable: canPlay })}>
      <FileButton
        extension={getFileExtension(file.name)}
        download={progress}
        isPlayable={canPlay}
        label={i18n(isPlayButton ? "common.open_video" : textKey)}
        onPress={isPlayButton ? play : canDownload ? run : undefined}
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
  return play ? <Pressable onPress={play}>{view}</Pressable> : view;
}
