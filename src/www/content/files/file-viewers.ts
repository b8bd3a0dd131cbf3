/*
 * Decides where a file of a chat is uploaded to and which viewer, if any, can show it. A viewer
 * takes a file when the chat has the capability for it and the config lists the file's extension
 * under the file's source. The checks build on each other: the plain viewer tests ignore the file
 * id and the right to download, the open and play tests add both, and a preview address needs the
 * open test as well. All of them read the state and change nothing.
 */
import { FileSource } from "#shared/protocol/wire-enums.ts";
import type { AvatarSize } from "#www/chats/model/avatar-url.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import {
  canPreviewDocFiles,
  canPreviewVideoFiles,
  canUseDiskFiles,
  canUseDocViewer,
  canUseVideoPlayer,
} from "#www/chats/selectors/chat-capabilities.ts";
import { canDownloadFilesInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { isCurrentUserAnonymous } from "#www/chats/selectors/user-selectors.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import type { RootState } from "#www/state/types.ts";
import { getFileExtension, getImagePreviewUrl } from "./file-urls.ts";

export const MediaKind = {
  IMAGE: "image",
  VIDEO: "video",
  DOCUMENT: "document",
  VOICE: "voice",
  UNKNOWN: "unknown",
} as const;
export type MediaKind = (typeof MediaKind)[keyof typeof MediaKind];

type FileTest = (state: RootState, file: FileInfo, chatId: string) => boolean;
type ViewerName = "videoplayer" | "docviewer" | "file_previews";

interface ViewerConfig {
  supported_files_by_source: Readonly<Record<string, { extensions: readonly string[] } | undefined>>;
  overrides?: { platforms?: { web?: Partial<ViewerConfig> } };
}

function isSupported({ config }: RootState, viewer: ViewerName, { name, source }: FileInfo): boolean {
  const settings: ViewerConfig = config[viewer];
  // The spread is shallow: a web override that brings its own `supported_files_by_source` replaces
  // the whole table, so sources missing from it are not filled in from the general settings.
  const { supported_files_by_source } = { ...settings, ...settings.overrides?.platforms?.web };
  const extension = getFileExtension(name);
  // A name without an extension matches nothing. The extension arrives in lowercase, so the config
  // has to list it in lowercase too.
  return Boolean(extension && supported_files_by_source[source]?.extensions.includes(extension));
}

/** Where the files of a chat go: to the user's own disk where the chat allows it. */
export function getUploadSource(state: RootState, chatId: string): FileSource {
  const chat = getChat(state, chatId);
  // An unknown chat, a chat with a `current_profile_id`, a missing disk capability or an anonymous
  // user each lead to the other source.
  const isDisk = chat && !chat.current_profile_id && canUseDiskFiles(state, chatId) && !isCurrentUserAnonymous(state);
  return isDisk ? FileSource.DISK : FileSource.STOVRA;
}

export const canPlayInVideoPlayer: FileTest = (state, file, chatId) =>
  canUseVideoPlayer(state, chatId) && isSupported(state, "videoplayer", file);

export const canOpenInDocViewer: FileTest = (state, file, chatId) =>
  canUseDocViewer(state, chatId) && isSupported(state, "docviewer", file);

/** The lightbox shows it. */
export const canPlayFile: FileTest = (state, file, chatId) =>
  Boolean(file.id) && canDownloadFilesInChat(state, chatId) && canPlayInVideoPlayer(state, file, chatId);

/**
 * Stricter than `getFileViewerKind`: a file without an id, or in a chat that forbids downloads,
 * cannot be opened even when a viewer knows its extension.
 */
export const canOpenFileInViewer: FileTest = (state, file, chatId) =>
  Boolean(file.id) &&
  canDownloadFilesInChat(state, chatId) &&
  (canPlayInVideoPlayer(state, file, chatId) || canOpenInDocViewer(state, file, chatId));

export function getFilePreviewUrl(
  state: RootState,
  file: FileInfo,
  chatId: string,
  size: AvatarSize,
): string | undefined {
  // Each preview capability counts only together with its own viewer, so the right to preview
  // videos gives no preview to a document.
  const hasPreview =
    (canPreviewVideoFiles(state, chatId) && canPlayInVideoPlayer(state, file, chatId)) ||
    (canPreviewDocFiles(state, chatId) && canOpenInDocViewer(state, file, chatId));
  // The extension must be listed twice, for the viewer and for "file_previews". The open test also
  // demands an id, so the result is a filled address or undefined, not "".
  const isCovered = hasPreview && isSupported(state, "file_previews", file) && canOpenFileInViewer(state, file, chatId);
  return isCovered ? getImagePreviewUrl(appConfig, file, size) : undefined;
}

/**
 * Video is asked first and wins when both viewers list the extension. The answer is only ever
 * VIDEO, DOCUMENT or UNKNOWN; images and voice are not recognised here.
 */
export function getFileViewerKind(state: RootState, file: FileInfo, chatId: string): MediaKind {
  if (canPlayInVideoPlayer(state, file, chatId)) return MediaKind.VIDEO;
  return canOpenInDocViewer(state, file, chatId) ? MediaKind.DOCUMENT : MediaKind.UNKNOWN;
}

/** The name under which a file of a message was saved. */
export const getDownloadRecord = ({ downloads }: RootState, fileId: string, messageId: string): string | undefined =>
  downloads.get(messageId)?.[fileId];
