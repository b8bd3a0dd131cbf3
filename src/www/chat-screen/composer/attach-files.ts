import { i18n } from "#shared/i18n/i18n.ts";
import { isSupportedImageFile } from "#www/chat-screen/window/dropped-files.ts";
import { submitCompose } from "#www/chats/commands/submit-compose.ts";
import { canSendFiles, canSendImages } from "#www/chats/selectors/chat-capabilities.ts";
import { canSendAttachmentsInChat, canWriteInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { getScreenshotFileName } from "#www/content/files/file-urls.ts";
import { ensurePhoneConfirmWithPhoneLink } from "#www/dialogs/phone-link/phone-gates.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { formatFileSize } from "#www/foundations/text/format-file-size.ts";
import { openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { draftCommitController } from "#www/state/persistence/draft-commit-controller.ts";
import { ComposeMode } from "#www/state/slices/compose.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

const mostPictures = 10;

const canAttach = (state: RootState, chatId: string): boolean =>
  getCompose(state, chatId).mode !== ComposeMode.EDIT &&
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

/** Asks before the files go, together with what has been written. */
const confirmFiles =
  (chatId: string, chosen: readonly File[]): AppThunk =>
  (dispatch, getState) => {
    const largest = appConfig.get("maxFileSize");
    const [withFiles, withImages] = [canAttachFiles(getState(), chatId), canAttachImages(getState(), chatId)];
    const allowed = withFiles ? chosen : chosen.filter(isSupportedImageFile);
    const files = allowed.filter(({ size }) => size > 0 && size <= largest);
    if (files.length < allowed.length) {
      toastService.show(i18n("common.file_upload_error", { size: formatFileSize(largest) }));
    }
    if (files.length === 0) return;
    const isPicture = (file: File) => withImages && isSupportedImageFile(file);
    const pictures = files.filter(isPicture);
    const galleries = Array.from({ length: Math.ceil(pictures.length / mostPictures) }, (_, index) =>
      pictures.slice(index * mostPictures, (index + 1) * mostPictures),
    );
    const others = files.filter(file => !isPicture(file));
    const send = () => {
      // The last words may still be in the field alone.
      void draftCommitController.saveDrafts();
      dispatch(submitCompose(chatId, galleries, others));
    };
    dispatch(
      openConfirmPopup({
        head: i18n("chat.send_file"),
        children: files.map(({ name }) => name).join(", "),
        confirmText: i18n("common.upload"),
        onConfirm: send,
      }),
    );
  };

export const offerFiles =
  (chatId: string, chosen: readonly File[]): AppThunk =>
  dispatch => {
    const offer = () => dispatch(confirmFiles(chatId, chosen));
    dispatch(ensurePhoneConfirmWithPhoneLink(offer, { chatId, source: "web_messenger__send_file" }));
  };
