/*
 * Shows one image out of a list in a native modal dialog that is portalled into the document body.
 * The index in state picks the image, and the arrow keys move it around the list in a circle. A
 * click or the Escape key closes the dialog itself, and its close event is then the one route to
 * `onClose`.
 */
import { type KeyboardEvent, useEffect, useRef, useState } from "react";
import { createPortal } from "react-dom";
import { i18n } from "#shared/i18n/i18n.ts";
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import type { ImageContent } from "#www/chats/model/message-content.ts";
import { getImageUrl } from "#www/content/files/file-urls.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import "./picture-viewer.css";

const block = appBlock("picture-viewer");
/**
 * Other keys give undefined here, which the handler takes as no step.
 */
const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

interface PictureViewerProps {
  readonly images: readonly ImageContent[];
  /**
   * Read only on mount; a later change of this prop does not move the viewer.
   */
  readonly firstIndex: number;
  readonly onClose: () => void;
}

/** The pictures of a message as large as the window; the arrow keys go from one to the next. */
export function PictureViewer({ images, firstIndex, onClose }: PictureViewerProps) {
  const dialog = useRef<HTMLDialogElement>(null);
  const [index, setIndex] = useState(firstIndex);
  // `showModal` throws unless the element is in the document, so it waits for an effect.
  useEffect(() => dialog.current?.showModal(), []);
  const image = images[index];
  const onKeyDown = (event: KeyboardEvent) => {
    // React events bubble through a portal to the React parents, so without this the keys would
    // reach their handlers too.
    event.stopPropagation();
    const step = steps[event.key];
    // Adding the length keeps the remainder from going negative: with 3 images, left from 0 gives
    // (0 - 1 + 3) % 3 = 2, and right from 2 gives 6 % 3 = 0.
    if (step) setIndex((index + step + images.length) % images.length);
  };
  return createPortal(
    <dialog
      ref={dialog}
      className={block()}
      aria-label={i18n("common.image")}
      onClose={onClose}
      onKeyDown={onKeyDown}
      onClick={() => dialog.current?.close()}
    >
      {image && (
        <RetryingImage
          key={image.file_info.id}
          className={block("image")}
          src={getImageUrl(appConfig, image, AvatarSize.ORIGINAL)}
          alt={image.file_info.name}
        />
      )}
      <SpriteIconButton
        className={block("close")}
        iconId="close-outline"
        ARIALabel={i18n("common.close")}
        tabIndex={0}
        onClick={() => dialog.current?.close()}
      />
    </dialog>,
    document.body,
  );
}
