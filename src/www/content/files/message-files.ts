/*
 * Finds the file that a message carries and builds its thumbnail and voice addresses from it,
 * using the app's config.
 */
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import { isModerated } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getImageUrl, getVoicePlayUrl } from "./file-urls.ts";

export function getMessageFileInfo({ data = {} }: MessageRecord, galleryIndex = -1): FileInfo | undefined {
  const { file, image, voice, gallery } = data;
  // The first of file, image and voice wins. A gallery needs an index: the default of -1 matches
  // no item and gives undefined.
  return (file ?? image ?? voice ?? gallery?.items[galleryIndex])?.file_info;
}

/** A small picture that stands for the message where there is no room for its own. */
export function getMessageThumbnailUrl(message: MessageRecord): string | undefined {
  // Moderated messages show no picture; a gallery is represented by its first item, and an empty
  // one by nothing.
  const image = isModerated(message) ? undefined : (message.data?.image ?? message.data?.gallery?.items[0]);
  return image && getImageUrl(appConfig, image, AvatarSize.SMALL);
}

export const getMessageFilePlayUrl = (message: MessageRecord, galleryIndex?: number): string =>
  getVoicePlayUrl(appConfig, getMessageFileInfo(message, galleryIndex));
