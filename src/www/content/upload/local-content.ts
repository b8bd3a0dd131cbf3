/*
 * Builds the message content that stands in for files before the backend has ids for them, and
 * later puts those ids in. Local pictures are decoded for their size and get an object URL as
 * preview, while shared media bring their own data. Ids are matched to files by position alone, so
 * they must come in the order in which the files are listed.
 */
import { AppError } from "#shared/errors/loggable-error.ts";
import type { FileSource } from "#shared/protocol/wire-enums.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import type { ImageContent } from "#www/chats/model/message-content.ts";
import type { MessageData, MessageRecord } from "#www/chats/model/message-record.ts";
import { type Attachment, getSharedFileInfo, isSharedMedia } from "#www/chats/model/shared-media.ts";

const toFileInfo = ({ name, size }: File, source: FileSource) => ({ name, size, source });

class UnreadablePictureError extends AppError {
  readonly i18nKey = "error.image_processing";

  constructor(cause: unknown) {
    super(`A picture cannot be read: ${cause}`, { level: "info" });
  }
}

async function toImage(file: Attachment, source: FileSource): Promise<ImageContent> {
  if (isSharedMedia(file)) {
    if (!file.image) throw new UnreadablePictureError("a file is none");
    return file.image;
  }
  // Decoding is the only way here to learn the size. One failure rejects the Promise.all in
  // makeGalleryData, so the whole gallery fails with it.
  const picture = await createImageBitmap(file).catch(error => {
    throw new UnreadablePictureError(error);
  });
  // Read before close(), which frees the pixels and leaves both sizes at 0.
  const { width, height } = picture;
  picture.close();
  return { width, height, file_info: toFileInfo(file, source), preview_url: URL.createObjectURL(file) };
}

/** What a message shows while its files are on their way. */
export const makeGalleryData = async (
  files: readonly Attachment[],
  source: FileSource,
  text?: string,
): Promise<MessageData> => ({
  gallery: { items: await Promise.all(files.map(file => toImage(file, source))), ...(text && { text }) },
});

export const makeFileData = (file: Attachment, source: FileSource): MessageData => ({
  file: { file_info: isSharedMedia(file) ? getSharedFileInfo(file) : toFileInfo(file, source) },
});

/** The files of a message, in their order. */
export const getFileInfos = ({ data }: MessageRecord): FileInfo[] =>
  [data?.file, data?.image, ...(data?.gallery?.items ?? [])].flatMap(item => (item ? [item.file_info] : []));

/** The same content with the files as the backend knows them, in their order. */
export function withFileIds({ data = {} }: MessageRecord, ids: readonly string[]): MessageData {
  const { gallery, file } = data;
  // Copies are made at each level, so the record passed in keeps its content without ids.
  if (file) return { file: { ...file, file_info: { ...file.file_info, id: ids[0] } } };
  if (!gallery) return data;
  const items = gallery.items.map((item, index) => ({ ...item, file_info: { ...item.file_info, id: ids[index] } }));
  return { gallery: { ...gallery, items } };
}
