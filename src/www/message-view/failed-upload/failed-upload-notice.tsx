/*
 * Draws the dialog for an upload that did not fit on the disk: the file or the number of files,
 * their total size, and three buttons in a column. It holds no state and does not close itself.
 * Retry and cancel go straight to the callbacks, so whoever opens the dialog has to close it
 * there. The first button only opens the disk page and calls neither callback, which leaves the
 * choice between retry and cancel still to be made.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import { getFileExtension } from "#www/content/files/file-urls.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { openExternalUrl } from "#www/foundations/ipc/open-external-url.ts";
import { formatFileSize } from "#www/foundations/text/format-file-size.ts";
import { ConfirmBase } from "#www/shell/components/confirm-dialog/confirm-base.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ButtonsRow } from "#www/uikit/kit/button/buttons-row.tsx";
import { FileIcon } from "#www/uikit/kit/icon/file-icon.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { dialogTabIndexBase } from "#www/uikit/services/focus/keyboard-order.ts";
import "./failed-upload-notice.css";

const block = appBlock("failed-upload");

interface FailedUploadNoticeProps {
  readonly files: readonly FileInfo[];
  readonly onRetry: () => void;
  readonly onCancel: () => void;
}

/** The user's disk has no room for what was to be sent. */
export function FailedUploadNotice({ files, onRetry, onCancel }: FailedUploadNoticeProps) {
  const [file, ...others] = files;
  // Set only for exactly one file, whose extension then picks the icon. With two or more files, or
  // with an empty list, it stays undefined, and the generic icon and the count are shown instead.
  const onlyName = others.length === 0 ? file?.name : undefined;
  // The sum is formatted once for all files: sizes of 1000 and 500 are shown as one size of 1500.
  // Starting from 0 keeps an empty list from throwing in reduce.
  const size = formatFileSize(files.reduce((sum, info) => sum + info.size, 0));
  const footer = (
    <ButtonsRow direction="column">
      <Button
        primary
        text={i18n("disk.failed_upload.delete_unnecessary")}
        tabIndex={dialogTabIndexBase}
        onClick={() => openExternalUrl(appConfig.get("personalDiskUrl"))}
      />
      <Button text={i18n("disk.failed_upload.repeat_upload")} tabIndex={dialogTabIndexBase} onClick={onRetry} />
      <Button text={i18n("disk.failed_upload.cancel")} tabIndex={dialogTabIndexBase} onClick={onCancel} />
    </ButtonsRow>
  );
  const body = (
    <>
      {i18n("disk.failed_upload.description")}
      <span className={block("file")}>
        {onlyName ? (
          <FileIcon id={getFileExtension(onlyName) ?? ""} size="md" />
        ) : (
          <SpriteIcon id="doc-empty-outline" size="md" />
        )}
        <span className={block("name")}>
          {onlyName ?? i18n("disk.failed_upload.count_files", { count: files.length }, files.length)}
        </span>
        ({size})
      </span>
    </>
  );
  return <ConfirmBase title={i18n("disk.failed_upload.title")} body={body} footer={footer} testTag="failed-upload" />;
}
