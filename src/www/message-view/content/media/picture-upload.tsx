/*
 * Draws a round progress button over media while the message has an upload, and nothing otherwise.
 * The upload object supplies both numbers for the circle and the cancel action, so the component
 * keeps no state of its own.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { useUpload } from "#www/content/upload/uploads.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { ProgressCircle } from "#www/uikit/design/progress/progress-circle.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./picture-upload.css";

const block = appBlock("picture-upload");

/** Over pictures on their way to the backend: how far they have come, and a press that holds them back. */
export function PictureUpload({ messageId }: { messageId: string }) {
  const upload = useUpload(messageId);
  // Messages with no upload take this exit, so the component can be mounted beside any media
  // without a check.
  if (!upload) return null;
  return (
    <span className={block()}>
      <Pressable onPress={upload.cancel} uiLoggerScope="file_control">
        <button type="button" tabIndex={-1} className={block("button")} aria-label={i18n("common.cancel")}>
          <ProgressCircle size="lg" value={upload.loaded} maxValue={upload.total} aria-hidden="true" />
          <SpriteIcon id="close-outline" size="sm" />
        </button>
      </Pressable>
    </span>
  );
}
