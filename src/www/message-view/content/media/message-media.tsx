import { type ReactNode, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import type { ImageContent } from "#www/chats/model/message-content.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { canAnimatePreview, getImagePreviewSize, getImageUrl } from "#www/content/files/file-urls.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { toGalleryRows } from "./gallery-rows.ts";
import { PictureViewer } from "./picture-viewer.tsx";
import "./message-media.css";

const galleryBlock = appBlock("media-gallery");
const imageBlock = appBlock("message-image");
const stickerBlock = appBlock("message-sticker");

const getUrl = (image: ImageContent, isAnimated: boolean) =>
  getImageUrl(appConfig, image, isAnimated ? AvatarSize.ORIGINAL : AvatarSize.MIDDLE450);

/** Its place is as large as the picture from the start: what is below does not move when it has loaded. */
function SingleImage({ image }: { image: ImageContent }) {
  const { width, height } = getImagePreviewSize(appConfig, image);
  return (
    <RetryingImage
      className={imageBlock("image")}
      src={getUrl(image, canAnimatePreview(appConfig, image, { width, height }))}
      style={{ width, aspectRatio: `${width} / ${height}` }}
      alt={i18n("common.image")}
    />
  );
}

interface PictureButtonProps {
  readonly index?: number;
  readonly onOpen: () => void;
  readonly children: ReactNode;
}

const PictureButton = ({ index = 0, onOpen, children }: PictureButtonProps) => (
  <Pressable onPress={onOpen}>
    <button type="button" className="vesk-media-button" tabIndex={-1} data-gallery-index={index}>
      {children}
    </button>
  </Pressable>
);

/** One picture, or several in a grid; each opens large. */
function Pictures({ images }: { images: readonly ImageContent[] }) {
  const [openIndex, setOpenIndex] = useState<number>();
  const [first, second] = images;
  return (
    <>
      {first && !second && (
        <PictureButton onOpen={() => setOpenIndex(0)}>
          <SingleImage image={first} />
        </PictureButton>
      )}
      {second && (
        <div className={galleryBlock()}>
          {toGalleryRows(images).map(row => (
            <div key={row[0]?.file_info.id ?? row[0]?.preview_url} className={galleryBlock("row")}>
              {row.map(image => (
                <PictureButton
                  key={image.file_info.id ?? image.preview_url}
                  index={images.indexOf(image)}
                  onOpen={() => setOpenIndex(images.indexOf(image))}
                >
                  <RetryingImage
                    className={galleryBlock("image")}
                    src={getUrl(image, false)}
                    alt={i18n("common.image")}
                  />
                </PictureButton>
              ))}
            </div>
          ))}
        </div>
      )}
      {openIndex !== undefined && (
        <PictureViewer images={images} firstIndex={openIndex} onClose={() => setOpenIndex(undefined)} />
      )}
    </>
  );
}

const Sticker = ({ id }: { id: string }) => (
  <RetryingImage
    className={stickerBlock("image")}
    src={appConfig.get("stickersUrl", { stickerId: id, size: AvatarSize.MIDDLE })}
    alt={i18n("emotions.title_stickers")}
  />
);

/** What a message shows rather than says; nothing for words. */
export function getMessageMedia({ data }: MessageRecord): ReactNode {
  const images = data?.gallery?.items ?? (data?.image && [data.image]);
  if (images) return <Pictures images={images} />;
  return data?.sticker && <Sticker id={data.sticker.id} />;
}
