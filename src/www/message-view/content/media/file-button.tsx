/*
 * Draws the button of a file from what the caller hands in and keeps no state itself. Without a
 * transfer it shows a play icon or the file type, during one a progress circle around a cross, and
 * after one that did not succeed an icon for trying again.
 */
import type { DownloadProgress } from "#shared/ipc.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { ProgressCircle } from "#www/uikit/design/progress/progress-circle.tsx";
import { FileIcon } from "#www/uikit/kit/icon/file-icon.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./file-button.css";

const block = appBlock("message-file-button");

interface FileTransfer extends Pick<DownloadProgress, "status" | "loaded" | "total"> {
  /** Of a file on its way from here, which nobody can do anything else with. */
  readonly cancel?: () => void;
}

interface FileButtonProps {
  readonly extension: string | undefined;
  readonly download: FileTransfer | undefined;
  readonly isPlayable: boolean;
  readonly label: string;
  readonly onPress: (() => void) | undefined;
}

/** The type of a file; on its way, how far it has come. */
export function FileButton({ extension = "", download, isPlayable, label, onPress }: FileButtonProps) {
  // A transfer that is there but not running gets the retry icon, so below its presence and its
  // status are asked separately.
  const isRunning = download?.status === "progress";
  // The transfer's own cancel goes before onPress. With neither, the button is still drawn, but
  // disabled.
  const press = download?.cancel ?? onPress;
  // Without a total, or with 0, no share can be worked out and the circle is indeterminate; with
  // 50 loaded of 200 it gets 50 as its value and 200 as its maximum.
  return (
    <Pressable onPress={press} uiLoggerScope="file_control">
      <button
        type="button"
        tabIndex={-1}
        className={block({ playable: isPlayable && !download })}
        aria-label={label}
        title={label}
        disabled={!press}
      >
        {isRunning && (
          <ProgressCircle
            size="lg"
            value={download.loaded}
            {...(download.total ? { maxValue: download.total } : { indeterminate: true })}
            aria-hidden="true"
          />
        )}
        {download ? (
          <SpriteIcon id={isRunning ? "close-outline" : "refresh-outline"} size="sm" />
        ) : isPlayable ? (
          <SpriteIcon id="play-solid" size="sm" />
        ) : (
          <FileIcon id={extension} size="xl" />
        )}
      </button>
    </Pressable>
  );
}
