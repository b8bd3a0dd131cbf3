import { pause } from "#shared/async/pause.ts";
import { decodeThreadId, isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { makeTextContent } from "#www/chats/model/match-message-content.ts";
import { type MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import { type Attachment, isSharedMedia } from "#www/chats/model/shared-media.ts";
import { TimeUnit } from "#www/foundations/dates/time-unit.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { handleDatabaseFailure, writeInBackground } from "#www/state/database/database-failures.ts";
import { messengerIDB } from "#www/state/database/messenger-idb.ts";
import { statePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { waitingFiles } from "./waiting-files.ts";

/** After a longer break the words may be out of date, and whether they still go is for the user to say. */
export const longestSendingBreak = TimeUnit.HOUR;

/** Where there is no room for files, the words that were written to them stay, for the user to look at. */
function withoutFiles(message: MessageRecord): MessageRecord | undefined {
  const { gallery, file } = message.data ?? {};
  if (gallery?.text) return { ...message, data: makeTextContent(gallery.text), ack: MessageStatus.FAILED };
  return gallery || file ? undefined : message;
}

async function write(message: MessageRecord): Promise<void> {
  const files = waitingFiles.get(message.messageId);
  try {
    await messengerIDB.setUnsentMessage(files ? { ...message, files } : message);
  } catch (error) {
    const words = files && withoutFiles(message);
    if (!words) throw error;
    await messengerIDB.setUnsentMessage(words);
  }
}

export function keepUnsentMessage(message: MessageRecord): void {
  if (messengerIDB.isSupported) void writeInBackground("setUnsentMessage", () => write(message));
}

export function forgetUnsentMessage(messageId: string): void {
  if (messengerIDB.isSupported) {
    void writeInBackground("removeUnsentMessage", () => messengerIDB.removeUnsentMessage(messageId));
  }
}

/** Addresses of local copies end with the page that made them. */
function renewPreviews(message: MessageRecord, files: readonly Attachment[]): MessageRecord {
  const { gallery } = message.data ?? {};
  if (!gallery) return message;
  const items = gallery.items.map((item, index) => {
    const file = files[index];
    return { ...item, preview_url: file && !isSharedMedia(file) ? URL.createObjectURL(file) : undefined };
  });
  return { ...message, data: { ...message.data, gallery: { ...gallery, items } } };
}

const patience = 3000;
let restoration: Promise<unknown> = Promise.resolve();

/** New messages wait for those that were written before the restart, though not for a database that does not answer. */
export function holdNewMessages(until: Promise<unknown>): void {
  restoration = Promise.race([until, pause(patience)]).catch(error =>
    logAppError(error, { sourceMethod: "holdNewMessages" }),
  );
}
export const waitForEarlierMessages = (): Promise<unknown> => restoration;

const wasOnItsWay = ({ ack, timestamp }: MessageRecord): boolean =>
  ack === MessageStatus.PENDING && Date.now() - timestamp / 1000 < longestSendingBreak;

/** The first message to somebody waits for a chat that only the last run knew; so does the first answer in a thread. */
function isChatKnown({ chats }: RootState, chatId: string, areThreadsLoaded: boolean): boolean {
  const thread = decodeThreadId(chatId);
  if (thread) return chats.has(chatId) || (areThreadsLoaded && chats.has(thread.chatId));
  return chats.has(chatId) || isPrivateChatId(chatId);
}

/**
 * What the last run could not send stands in its chat again, under the same ids. It goes on its way if the page went in
 * the midst of that; what had failed waits for another try.
 */
export const restoreUnsentMessages =
  (areThreadsLoaded = false): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!messengerIDB.isSupported) return;
    const stored = await messengerIDB.fetchAllUnsentMessages().catch(error => {
      handleDatabaseFailure(error, "restoreUnsentMessages");
      return [];
    });
    const state = getState();
    const { authId, messages } = state;
    const unsent: MessageRecord[] = [];
    for (const { files = [], ...message } of stored.sort((a, b) => a.timestamp - b.timestamp)) {
      const { chatId, messageId } = message;
      const held = messages.chats.get(chatId)?.cache.find(known => known.messageId === messageId);
      // The answer was lost, not the message.
      if (held?.version) forgetUnsentMessage(messageId);
      else if (!held && isChatKnown(state, chatId, areThreadsLoaded)) {
        if (files.length > 0) waitingFiles.set(messageId, files);
        const ack = wasOnItsWay(message) ? MessageStatus.PENDING : MessageStatus.FAILED;
        unsent.push({ ...renewPreviews(message, files), ack });
      }
    }
    if (unsent.length === 0) return;
    dispatch(sharedActions.replaceMessages(unsent, authId, {}, "restoreUnsentMessages"));
    for (const message of unsent) if (wasOnItsWay(message)) dispatch(statePorts.sendMessage(message));
  };
