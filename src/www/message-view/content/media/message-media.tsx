/*
 * Turns the pictures or the sticker of a message into elements. getMessageMedia is the way in and
 * hands pictures to Pictures, which draws a single one at its preview size and several in the rows
 * of toGalleryRows. Each of them sits in a button that opens the lightbox at its index. Picture
 * lies under both forms and settles which address is shown.
 */
import { type ReactNode, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { openMessageLightbox } from "#www/chats/commands/lightbox.ts";
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import { thumbnailAttribute } from "#www/chats/model/media-items.ts";
import type { ImageContent } from "#www/chats/model/message-content.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { canAnimatePreview, getImagePreviewSize, getImageUrl } from "#www/content/files/file-urls.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { RetryingImage, type RetryingImageProps } from "#www/uikit/kit/image/retrying-image.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { toGalleryRows } from "./gallery-rows.ts";
import "./message-media.css";

const galleryBlock = appBlock("media-gallery");
const imageBlock = appBlock("message-image");
const stickerBlock = appBlock("message-sticker");

/**
 * The grid passes false for every picture, so only a single image can ask for the original.
 */
const getUrl = (image: ImageContent, isAnimated: boolean) =>
  getImageUrl(appConfig, image, isAnimated ? AvatarSize.ORIGINAL : AvatarSize.MIDDLE450);

/** Of a picture sent from here the copy at hand stays in view, which would go dark until the backend's has come. */
function Picture({ src, ...props }: RetryingImageProps & { src: string }) {
  // State keeps the address of the first draw. If that was a blob: URL it is shown for as long as
  // the component stays mounted, even when src changes to another address; otherwise src is
  // followed.
  const [first] = useState(src);
  return <RetryingImage {...props} src={first.startsWith("blob:") ? first : src} alt={i18n("common.image")} />;
}

/** Its place is as large as the picture from the start: what is below does not move when it has loaded. */
function SingleImage({ image }: { image: ImageContent }) {
  // The size is worked out before loading and also goes into the question whether the preview may
  // move.
  const { width, height } = getImagePreviewSize(appConfig, image);
  return (
    <Picture
      className={imageBlock("image")}
      src={getUrl(image, canAnimatePreview(appConfig, image, { width, height }))}
      style={{ width, aspectRatio: `${width} / ${height}` }}
    />
  );
}

interface PicturesProps {
  readonly message: MessageRecord;
  readonly images: readonly ImageContent[];
}

/** One picture, or several in a grid; each opens large. */
function Pictures({ message, images }: PicturesProps) {
  const dispatch = useAppDispatch();
  const { parentKey } = useMessageContext();
  // The key is the place in the message, not the file id: if the data of a picture is replaced
  // after sending, its element stays mounted and Picture keeps the local copy. A key made from the
  // id would lose it.
  const renderButton = (image: ImageContent, index: number, picture: ReactNode) => (
    <Pressable
      key={index}
      onPress={({ currentTarget: thumbnail }) =>
        dispatch(openMessageLightbox({ message, carrierKey: parentKey, index, thumbnail }))
      }
    >
      <button
        type="button"
        className="vesk-media-button"
        tabIndex={-1}
        data-gallery-index={index}
        {...{ [thumbnailAttribute]: image.file_info.id }}
      >
        {picture}
      </button>
    </Pressable>
  );
  const [first, second] = images;
  // The list is not empty here, since getMessageMedia checks its length; so no second picture
  // means exactly one.
  if (first && !second) return renderButton(first, 0, <SingleImage image={first} />);
  // The index counts through the whole message, not within a row: five pictures make rows of 2 and
  // 3, and the second row holds the indexes 2, 3 and 4 and has 2 as its key. indexOf can find them
  // because the rows are slices with the same objects. From the eleventh on, pictures have no
  // button here.
  return (
    <div className={galleryBlock()}>
      {toGalleryRows(images).map(row => (
        <div key={row[0] && images.indexOf(row[0])} className={galleryBlock("row")}>
          {row.map(image =>
            renderButton(
              image,
              images.indexOf(image),
              <Picture className={galleryBlock("image")} src={getUrl(image, false)} />,
            ),
          )}
        </div>
      ))}
    </div>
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
export function getMessageMedia(message: MessageRecord): ReactNode {
  const { data } = message;
  // A gallery goes before a lone image, even an empty one, as ?? passes only null and undefined
  // on; with an empty one the sticker is next.
  const images = data?.gallery?.items ?? (data?.image && [data.image]);
  if (images?.length) return <Pictures message={message} images={images} />;
  return data?.sticker && <Sticker id={data.sticker.id} />;
}
