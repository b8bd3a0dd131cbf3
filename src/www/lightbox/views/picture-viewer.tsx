/*
 * Shows one picture, first as a small preview and then in a larger size laid in its place once
 * loaded. useZoom holds scale and offset and gives the drag handlers, and useFlight gets the frame
 * with the element it starts from and a way to find the one it ends at. The component keeps only
 * the loading status, which starts anew for each item because Lightbox keys it by the item.
 */
import { type CSSProperties, useEffect, useRef, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import type { ImageContent } from "#www/chats/model/message-content.ts";
import { getImageUrl } from "#www/content/files/file-urls.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { MediaErrorIcon } from "#www/uikit/kit/media-load-error/media-load-error.tsx";
import { Hotkey } from "#www/uikit/services/hotkeys/use-hotkey.ts";
import { useFlight } from "./use-flight.ts";
import { useZoom } from "./use-zoom.ts";
import "./picture-viewer.css";

const block = appBlock("lightbox-picture");
/**
 * From 1 to the largest scale of 3 it takes four presses.
 */
const keyStep = 0.5;
const loaderDelay = 500;
/** Up to this size the picture of the message is all there is. */
const smallSize = 600;

/**
 * Equal stands twice because plus is typed with Shift on many keyboards. Minus infinity is cut to
 * a scale of 1 by the lower limit in zoomBy, so 0 returns to the whole picture from anywhere.
 */
const zoomKeys = [
  { keyCode: "Equal", step: keyStep },
  { keyCode: "Equal", shift: true, step: keyStep },
  { keyCode: "NumpadAdd", step: keyStep },
  { keyCode: "Minus", step: -keyStep },
  { keyCode: "NumpadSubtract", step: -keyStep },
  { keyCode: "Digit0", step: Number.NEGATIVE_INFINITY },
  { keyCode: "Numpad0", step: Number.NEGATIVE_INFINITY },
];

/**
 * Undefined means that the preview will do, and the caller falls back to it.
 */
function getLargeUrl(image: ImageContent): string | undefined {
  if (image.animated) return getImageUrl(appConfig, image, AvatarSize.ORIGINAL);
  // Both sides must be below the limit: 500 by 400 is small, 700 by 300 is not.
  const isSmall = image.width < smallSize && image.height < smallSize;
  return isSmall ? undefined : getImageUrl(appConfig, image, AvatarSize.MIDDLE2048);
}

interface PictureViewerProps {
  readonly image: ImageContent;
  readonly isVisible: boolean;
  readonly origin: Element | undefined;
  /**
   * A function and not an element, since the list behind may have changed by the time it is
   * needed.
   */
  readonly findThumbnail: () => Element | undefined;
  readonly onZoomedChange: (isZoomed: boolean) => void;
  readonly onClose: () => void;
}

/** One picture, as large as the window and larger. */
export function PictureViewer({ image, isVisible, origin, findThumbnail, ...props }: PictureViewerProps) {
  const { onZoomedChange, onClose } = props;
  const stage = useRef<HTMLDivElement>(null);
  const picture = useRef<HTMLDivElement>(null);
  const { zoom, step, dragHandlers } = useZoom(stage, picture);
  // The preview stays while this is pending and also after an error, where the icon joins it; only
  // success removes it.
  const [status, setStatus] = useState<"pending" | "success" | "error">("pending");
  useFlight(picture, { isVisible, origin, findTarget: findThumbnail });

  const isZoomed = zoom.scale !== 1;
  useEffect(() => {
    onZoomedChange(isZoomed);
    // Runs on unmount too, so a zoomed picture that is left does not keep the bar of Lightbox
    // hidden.
    return () => onZoomedChange(false);
  }, [isZoomed, onZoomedChange]);

  const previewUrl = getImageUrl(appConfig, image, AvatarSize.MIDDLE450);
  // For small pictures both addresses are equal, and the separate preview is then not drawn.
  const url = getLargeUrl(image) ?? previewUrl;
  // A missing or zero side counts as 1, which avoids a division by zero. The translation stands
  // before the scale, so x and y remain pixels of the window and are not multiplied by the zoom.
  const style = {
    "--picture-ratio": (image.width || 1) / (image.height || 1),
    transform: isZoomed ? `translate(${zoom.x}px, ${zoom.y}px) scale(${zoom.scale})` : undefined,
  } as CSSProperties;
  return (
    // The keyboard closes by Escape; beside the picture only the pointer finds something to press.
    <div
      ref={stage}
      className={block()}
      onPointerDown={event => {
        // Presses on the picture bubble up to here with another target and must not close, as they
        // may begin a drag.
        if (event.button === 0 && event.target === event.currentTarget) onClose();
      }}
    >
      {zoomKeys.map(({ step: keyedStep, ...key }) => (
        <Hotkey key={`${key.keyCode}${key.shift}`} {...key} preventDefault listener={() => step(keyedStep)} />
      ))}
      <div ref={picture} className={block("frame", { zoomed: isZoomed })} style={style} {...dragHandlers}>
        {previewUrl !== url && status !== "success" && (
          <RetryingImage className={block("image")} src={previewUrl} animated={false} draggable={false} />
        )}
        {status === "error" ? (
          <MediaErrorIcon />
        ) : (
          <RetryingImage
            className={block("image")}
            src={url}
            alt={image.file_info.name || i18n("common.image")}
            animated={false}
            draggable={false}
            onLoad={() => setStatus("success")}
            onError={() => setStatus("error")}
          />
        )}
        <Loader visible={status === "pending"} appearanceDelay={loaderDelay} transparent clickThrough />
      </div>
    </div>
  );
}
