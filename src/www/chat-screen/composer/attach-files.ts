/*
 * Decides whether a chat takes attachments, sifts the files a user chose and sorts them for
 * sending. The capability checks read the store; takeSendableFiles uses one of them and tells the
 * user about files of a wrong size, while packFiles works on its arguments alone.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isSupportedImageFile } from "#www/chat-screen/window/dropped-files.ts";
import { canSendFiles, canSendImages } from "#www/chats/selectors/chat-capabilities.ts";
import { canSendAttachmentsInChat, canWriteInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { getLastMessage } from "#www/chats/selectors/message-selectors.ts";
import { getScreenshotFileName } from "#www/content/files/file-urls.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { formatFileSize } from "#www/foundations/text/format-file-size.ts";
import { ComposeMode } from "#www/state/slices/compose.ts";
import type { RootState } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/**
 * The size of one gallery; packFiles starts another when it is full.
 */
const mostPictures = 10;

/**
 * What files and pictures have in common: no attachments during an edit, none while the last
 * message asks for hidden input, and the user needs the rights both to write and to attach.
 */
const canAttach = (state: RootState, chatId: string): boolean =>
  getCompose(state, chatId).mode !== ComposeMode.EDIT &&
  getLastMessage(state, chatId, true)?.customInput?.format !== "hidden" &&
  canWriteInChat(state, chatId) &&
  canSendAttachmentsInChat(state, chatId);
export const canAttachFiles = (state: RootState, chatId: string): boolean =>
  canAttach(state, chatId) && canSendFiles(state, chatId);
export const canAttachImages = (state: RootState, chatId: string): boolean =>
  canAttach(state, chatId) && canSendImages(state, chatId);

/** The clipboard calls every picture "image.png". */
export const namePastedFile = (file: File): File =>
  isSupportedImageFile(file)
    ? new File([file], getScreenshotFileName(file.type), { type: file.type, lastModified: file.lastModified })
    : file;

/** The files that the chat takes. Whoever chose others is told. */
export function takeSendableFiles(state: RootState, chatId: string, chosen: readonly File[]): File[] {
  const largest = appConfig.get("maxFileSize");
  // A supported picture passes even where other files may not be sent. canAttachImages is not
  // asked here, so that question belongs to the caller.
  const allowed = chosen.filter(file => canAttachFiles(state, chatId) || isSupportedImageFile(file));
  // Empty files fall out together with those that are too large; a file of exactly the largest
  // size still passes.
  const files = allowed.filter(({ size }) => size > 0 && size <= largest);
  if (files.length < allowed.length) {
    toastService.show(i18n("common.file_upload_error", { size: formatFileSize(largest) }));
  }
  return files;
}

export interface FilePack {
  readonly galleries: readonly (readonly File[])[];
  readonly files: readonly File[];
}

/** Pictures go together, other files on their own. */
export function packFiles(chosen: readonly File[], withImages: boolean): FilePack {
  // Without withImages nothing counts as a picture, so there are no galleries and everything goes
  // out as plain files.
  const isPicture = (file: File) => withImages && isSupportedImageFile(file);
  const pictures = chosen.filter(isPicture);
  // Rounding up keeps the remainder: 23 pictures make 3 galleries of 10, 10 and 3, and no pictures
  // make none. The order of choice is kept.
  const galleries = Array.from({ length: Math.ceil(pictures.length / mostPictures) }, (_, index) =>
    pictures.slice(index * mostPictures, (index + 1) * mostPictures),
  );
  return { galleries, files: chosen.filter(file => !isPicture(file)) };
}
