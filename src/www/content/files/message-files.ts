import type { FileInfo } from "#www/chats/model/file-info.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getVoicePlayUrl } from "./file-urls.ts";

export function getMessageFileInfo({ data = {} }: MessageRecord, galleryIndex = -1): FileInfo | undefined {
  const { file, image, voice, gallery } = data;
  return (file ?? image ?? voice ?? gallery?.items[galleryIndex])?.file_info;
}

export const getMessageFilePlayUrl = (message: MessageRecord, galleryIndex?: number): string =>
  getVoicePlayUrl(appConfig, getMessageFileInfo(message, galleryIndex));
