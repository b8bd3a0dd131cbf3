/*
 * Turns chosen files into messages, shows them, uploads their files and sends each message with
 * the ids it got. While a message is not sent, its files wait under its id, which is what makes
 * another try possible. A message missing from the store counts as withdrawn, and that is checked
 * during the upload and again before sending. An upload cut off by a lost connection resumes by
 * itself, while other failures wait for the user.
 */
import { createCancelTokenSource, isCanceled } from "#shared/async/cancellation.ts";
import { FileSource } from "#shared/protocol/wire-enums.ts";
import { createLocalMessage } from "#www/chats/commands/create-local-message.ts";
import { insertPendingMessage } from "#www/chats/commands/insert-pending-message.ts";
import { removeLocalMessages } from "#www/chats/commands/message-commands.ts";
import { resendMessage } from "#www/chats/commands/resend-message.ts";
import { sendChatMessage } from "#www/chats/commands/send-chat-message.ts";
import {
  DiskInsufficientStorageError,
  DiskUploadFileSizeLimitExceededError,
  diskInsufficientStorageCode,
} from "#www/chats/model/disk-errors.ts";
import { makeTextContent } from "#www/chats/model/match-message-content.ts";
import {
  type MessageData,
  type MessageKey,
  type MessageRecord,
  MessageStatus,
} from "#www/chats/model/message-record.ts";
import { type Attachment, getSharedFileInfo, isSharedMedia, type SharedMedia } from "#www/chats/model/shared-media.ts";
import type { FilesToSend } from "#www/chats/ports.ts";
import { getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getUploadSource } from "#www/content/files/file-viewers.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { waitForConnection } from "#www/foundations/connection/wait-for-connection.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { keepUnsentMessage, longestSendingBreak } from "#www/state/persistence/unsent-messages.ts";
import { waitingFiles } from "#www/state/persistence/waiting-files.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { getFileInfos, makeFileData, makeGalleryData, withFileIds } from "./local-content.ts";
import { uploadToDisk } from "./upload-to-disk.ts";
import { uploads } from "./uploads.ts";

/** Lists show the local copy a moment longer than it counts. */
const previewRelease = 1000;

/** The message is on its way no more, so nobody needs what the page holds of its files. */
export function releaseFiles({ messageId, data }: MessageRecord): void {
  waitingFiles.delete(messageId);
  for (const { preview_url: url } of data?.gallery?.items ?? []) {
    // Only blob: URLs are held by the page; a shared picture may carry another kind of address,
    // which needs no release.
    if (url?.startsWith("blob:")) setTimeout(() => URL.revokeObjectURL(url), previewRelease);
  }
}

const getSize = (file: Attachment): number => (isSharedMedia(file) ? getSharedFileInfo(file) : file).size;
const getSource = (media: SharedMedia) => ({ shareChatId: media.srcChatId, fileId: getSharedFileInfo(media).id ?? "" });

/** Gives what the backend calls the files. Whoever deletes the message meanwhile stops them. */
const uploadFiles =
  (message: MessageRecord, files: readonly Attachment[]): AppThunk<Promise<string[]>> =>
  async (dispatch, getState) => {
    const { chatId, messageId } = message;
    const inviteHash = getRequestInviteHash(getState(), chatId);
    // Progress covers the message as a whole. With files of 4 and 6 bytes, 3 loaded bytes of the
    // second one show as 4 + 3 = 7 of 10.
    const total = files.reduce((sum, file) => sum + getSize(file), 0);
    const stop = createCancelTokenSource();
    // When the cancellation reaches the catch in uploadAndSend, the message is already gone, so it
    // ends quietly and is not marked as failed.
    const cancel = () => {
      dispatch(removeLocalMessages([message]));
      stop.cancel();
    };
    const ids: string[] = [];
    let sent = 0;
    const infos = getFileInfos(message);
    const follow = (loaded: number) => {
      // Progress that arrives late must not bring back an entry that uploads.end has removed.
      if (stop.canceled) return;
      // The cap keeps the figure within the total, even if a request reports more bytes than the
      // file has.
      uploads.set(messageId, { loaded: Math.min(sent + loaded, total), total, cancel });
      if (!getMessage(getState(), message)) stop.cancel();
    };
    try {
      for (const [index, file] of files.entries()) {
        // Makes the entry before the first byte and looks whether the message still exists, so a
        // deletion between two files stops the next one in the line below.
        follow(0);
        stop.token.assertNotCanceled();
        const options = {
          cancelToken: stop.token,
          onUploadProgress: ({ loaded }: { loaded: number }) => follow(loaded),
        };
        // Made anew for each attempt of retry. Shared media are only opened to this chat, so they
        // report no progress of their own.
        const upload = () => {
          if (isSharedMedia(file)) return registryApi.shareFile({ chatId, inviteHash, ...getSource(file) });
          if (infos[index]?.source === FileSource.DISK) return uploadToDisk(chatId, file, options);
          return registryApi.uploadFile({ chatId, messageId, name: file.name, file }, options);
        };
        // One file at a time, so the ids keep the order that withFileIds relies on. Going offline
        // counts as a cancellation, which uploadAndSend tells from a real failure.
        ids.push((await retry(upload, { cancelInOffline: true, cancelToken: stop.token })).file_id);
        sent += getSize(file);
      }
    } finally {
      // Runs after success too: it silences follow before the entry is removed.
      stop.cancel();
      uploads.end(messageId);
    }
    return ids;
  };

const uploadAndSend =
  (message: MessageRecord, files: readonly Attachment[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { chatId, messageId } = message;
    // Leaving out errorCode clears an earlier one, as the step back to PENDING does on a new try.
    const setStatus = (status: MessageStatus, errorCode?: string) =>
      dispatch(messagesActions.updateStatus({ authId: getState().authId, chatId, messageId, status, errorCode }));
    const isWithdrawn = () => !getMessage(getState(), message);
    setStatus(MessageStatus.PENDING);
    try {
      const ids = await dispatch(uploadFiles(message, files));
      // From here on a retry resends the message itself, as its files are with the backend.
      waitingFiles.delete(messageId);
      if (!isWithdrawn()) dispatch(sendChatMessage({ data: { ...message, data: withFileIds(message, ids) } }));
    } catch (error) {
      // The upload was stopped because the message was deleted, so there is nothing to mark or
      // report.
      if (isWithdrawn()) return;
      logAppError(error, { source: "backend", sourceMethod: "uploadAndSend", additional: { chatId } });
      const isDiskFull = error instanceof DiskInsufficientStorageError;
      setStatus(MessageStatus.FAILED, isDiskFull ? diskInsufficientStorageCode : undefined);
      if (error instanceof DiskUploadFileSizeLimitExceededError) toastService.showError(error);
      if (!isCanceled(error)) {
        // After a restart it waits for the user as well, who may have sent the files another way.
        keepUnsentMessage({ ...message, ack: MessageStatus.FAILED });
        return;
      }
      // Only a canceled upload gets here, with its message still in the chat, as when the
      // connection is lost.
      const interruptedAt = Date.now();
      await waitForConnection();
      // During the wait the user may have retried or deleted the message. Then it is no longer
      // FAILED, and a second upload must not start beside theirs.
      const isWaiting = getMessage(getState(), message)?.ack === MessageStatus.FAILED;
      if (isWaiting && Date.now() - interruptedAt < longestSendingBreak) await dispatch(uploadAndSend(message, files));
    }
  };

/** The words go with the first pictures; files have no room for them and follow on their own. */
async function makeContents({ galleries, files, text }: FilesToSend, source: FileSource) {
  const contents: { data: MessageData; files: readonly Attachment[] }[] = [];
  // With text, two galleries and one file this gives three messages, the text in the first. With
  // text and one file but no gallery it gives two, the text on its own and then the file.
  if (text && galleries.length === 0) contents.push({ data: makeTextContent(text), files: [] });
  for (const [index, gallery] of galleries.entries()) {
    contents.push({ data: await makeGalleryData(gallery, source, index === 0 ? text : undefined), files: gallery });
  }
  for (const file of files) contents.push({ data: makeFileData(file, source), files: [file] });
  return contents;
}

/** Shows the files in the chat at once, then uploads and sends them one after another. */
export const sendFiles =
  (request: FilesToSend): AppThunk =>
  async (dispatch, getState) => {
    const { chatId, meta, callback } = request;
    const sent: { message: MessageRecord; files: readonly Attachment[] }[] = [];
    try {
      // All contents are ready before the first message is inserted, so an unreadable picture goes
      // to the callback with nothing shown.
      for (const { data, files } of await makeContents(request, getUploadSource(getState(), chatId))) {
        // What the composer answers is answered once.
        const message = createLocalMessage(getState(), chatId, data, sent.length === 0 ? meta : {});
        // Stored before the message appears, so that a retry can find the files from the first
        // moment.
        if (files.length > 0) waitingFiles.set(message.messageId, files);
        dispatch(insertPendingMessage(message));
        sent.push({ message, files });
      }
    } catch (error) {
      callback(error);
      return;
    }
    // Called before any upload; what fails later shows in the status of its message.
    callback();
    // Waiting for each one keeps the messages in order, so one that waits for the connection holds
    // back those behind it.
    for (const { message, files } of sent) await dispatch(uploadAndSend(message, files));
  };

/** Another try for a message that failed, from where it failed: its files or the message itself. */
export const retryMessage =
  (key: MessageKey): AppThunk =>
  (dispatch, getState) => {
    const message = getMessage(getState(), key);
    // No files here means that they are uploaded already or that the message had none to wait for,
    // so only the message is resent.
    const files = message && waitingFiles.get(message.messageId);
    if (message && files) void dispatch(uploadAndSend(message, files));
    else dispatch(resendMessage(key));
  };
