/*
 * Turns files, pictures and polls into addresses by filling config templates, and works out the
 * size at which a picture is shown. In OAuth web mode, image previews, video streams and the
 * document viewer use public templates of their own. Picture, voice and download addresses are ""
 * for a file without an id, while the stream and viewer addresses leave that check to the caller.
 * The preview size and the animation test belong together, because a picture that the size
 * calculation distorts is one that must not move.
 */
import type { FrontendConfig } from "#config/frontend-sets.ts";
import type { Config } from "#shared/config/config.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import type { ImageContent } from "#www/chats/model/message-content.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { formatTimestampForFileName } from "#www/foundations/dates/format-date.ts";
import { isOauthWebMode } from "#www/foundations/page/environment.ts";
import { formatFileSize } from "#www/foundations/text/format-file-size.ts";

type Settings = Config<FrontendConfig>;
type MaybeFile = Pick<FileInfo, "id"> | undefined;
interface Size {
  width: number;
  height: number;
}

/** "archive.tar.GZ" gives "gz". */
export const getFileExtension = (name: string): string | undefined => /\.([^.]+)$/.exec(name)?.[1]?.toLowerCase();

export function getImagePreviewUrl(config: Settings, file: MaybeFile, size: AvatarSize): string {
  if (!file?.id) return "";
  return config.get(isOauthWebMode() ? "imagePublicPreviewUrl" : "imagePreviewUrl", { fileId: file.id, size });
}

export function getImageUrl(config: Settings, image: ImageContent, size: AvatarSize, { remote = false } = {}): string {
  // A `preview_url` on the image itself, such as a blob address, wins over the server unless the
  // caller asks for `remote`.
  if (image.preview_url && !remote) return image.preview_url;
  // The server cuts small sizes out of narrow pictures; only the larger ones come whole.
  const isNarrow = Math.min(image.width, image.height) < config.get("minPreviewSize");
  // With a minimum of 60, a 50 by 400 picture asked for as SMALL is fetched as MIDDLE2048; the
  // original size is never replaced.
  const wholeSize = isNarrow && size !== AvatarSize.ORIGINAL ? AvatarSize.MIDDLE2048 : size;
  return getImagePreviewUrl(config, image.file_info, wholeSize);
}

export const getVoicePlayUrl = (config: Settings, file: MaybeFile): string =>
  file?.id ? config.get("voicePlayUrl", { fileId: file.id }) : "";

/**
 * Chat id and file name are percent-encoded before they enter the template, so a "/", "?" or "&"
 * in them stays plain text and cannot add a path step or a parameter.
 */
export const getFileDownloadUrl = (config: Settings, chatId: string, { id, name }: FileInfo): string =>
  id
    ? config.get("fileDownloadUrl", {
        chatId: encodeURIComponent(chatId),
        filename: encodeURIComponent(name),
        fileId: id,
      })
    : "";

export const getVideoStreamsUrl = (config: Settings, { id }: FileInfo): string =>
  config.get(isOauthWebMode() ? "videoStreamsPublicUrl" : "videoStreamsUrl", { fileId: id });

export const getDocViewerUrl = (config: Settings, { id }: FileInfo): string =>
  config.get(isOauthWebMode() ? "docViewerPublicUrl" : "docViewerUrl", { fileId: id });

const getPollId = ({ chatId, timestamp }: MessageKey) => `${chatId}_${timestamp}`;

/** A forwarded poll is the one that was first posted. */
export function getPollDownloadUrl(config: Settings, poll: MessageKey, forwardedFrom?: MessageKey): string {
  // A poll posted as b_1 and forwarded as c_2 is looked up by b_1; c_2 only goes along as
  // `fwd_from`.
  const url = config.get("pollDownloadUrl", { pollId: getPollId(forwardedFrom ?? poll) });
  return forwardedFrom ? `${url}?fwd_from=${encodeURIComponent(getPollId(poll))}` : url;
}

/** Fits a picture into the preview box; its smaller side stays visible. */
export function getImagePreviewSize(config: Settings, { width, height }: Size): Size {
  const [min, max] = [config.get("minPreviewSize"), config.get("maxPreviewSize")];
  const ratio = width / height;
  // A narrow picture is widened to the minimum and its height is capped, which can break the
  // ratio: with limits of 60 and 280, 30 by 600 becomes 60 by 280, not 60 by 1200. A width of 0
  // makes the division infinite, and the cap turns that into the maximum.
  if (width < min) return { width: min, height: Math.min(max, Math.max(min / ratio, 0)) };
  if (height < min) return { width: Math.min(max, min * ratio), height: min };
  // Both sides are known to reach the minimum here, so a picture inside the box keeps its own
  // size.
  if (width <= max && height <= max) return { width, height };
  // The longer side gets the maximum and the other follows the ratio: 1000 by 500 becomes 280 by
  // 140.
  const scaled = ratio < 1 ? { width: max * ratio, height: max } : { width: max, height: max / ratio };
  // Scaling down can push the shorter side under the minimum again: 100 by 1000 would be 28 by
  // 280, so it becomes 60 by 280.
  if (scaled.width < min) return { width: min, height: Math.min(max, min / ratio) };
  if (scaled.height < min) return { width: Math.min(max, min * ratio), height: min };
  return scaled;
}

/**
 * Absorbs floating-point error only. Rounding to whole pixels can already exceed it: 1000 by 333
 * has a ratio of about 3.003, but 280 by 93 has about 3.011.
 */
const maxRatioDifference = 0.0001;

/** Only whole and small enough pictures move; a cut or enlarged one shows its first frame. */
export function canAnimatePreview(config: Settings, image: ImageContent, shown?: Size): boolean {
  if (!image.animated || image.file_info.size > config.get("maxPreviewAnimationSize")) return false;
  if (!shown) return true;
  const isLarger = shown.width > image.width || shown.height > image.height;
  const difference = Math.abs(shown.width / shown.height - image.width / image.height);
  return !isLarger && difference <= maxRatioDifference;
}

export interface DiskSpace {
  status: string;
  totalBytes: number;
  valueBytes: number;
  successTextKey: string;
  /** The placeholder that `valueBytes` fills. */
  valueKey: string;
}

export function getDiskSpaceText({ status, totalBytes, valueBytes, successTextKey, valueKey }: DiskSpace): string {
  // These two statuses are part of the translation key itself; any other status counts as success
  // and uses the key that the caller gave.
  if (status === "loading" || status === "error") return i18n(`disk.space_in_disk.${status}`);
  return i18n(successTextKey, { [valueKey]: formatFileSize(valueBytes, 2), total: formatFileSize(totalBytes, 2) });
}

/**
 * Only the start is anchored, so more text may follow the id; its hex digits must be lowercase.
 */
export const isFileOrDiskPath = (text: string): boolean =>
  /^(?:file|disk)\/[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}/.test(text);

export const hasFileId = (item: { file_info: FileInfo }): boolean => Boolean(item.file_info.id);

/**
 * "image/jpeg" gives the ending "jpeg"; a type without a second part falls back to "png".
 */
export const getScreenshotFileName = (mimeType: string): string =>
  `screenshot-${formatTimestampForFileName()}.${mimeType.split("/")[1] || "png"}`;
