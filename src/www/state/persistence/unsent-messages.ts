import { makeTextContent } from "#www/chats/model/match-message-content.ts";
import { type MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import { TimeUnit } from "#www/foundations/dates/time-unit.ts";
import { handleDatabaseFailure, writeInBackground } from "#www/state/database/database-failures.ts";
import { messengerIDB } from "#www/state/database/messenger-idb.ts";
import { statePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppThunk } from "#www/state/types.ts";

/** After a longer break the words may be out of date, and whether they still go is for the user to say. */
export const longestSendingBreak = TimeUnit.HOUR;

/** Files go with the page that read them; the words that were written to them stay, for the user to look at. */
function withoutFiles(message: MessageRecord): MessageRecord | undefined {
  const { gallery, file } = message.data ?? {};
  if (gallery?.text) return { ...message, data: makeTextContent(gallery.text), ack: MessageStatus.FAILED };
  return gallery || file ? undefined : message;
}

export function keepUnsentMessage(message: MessageRecord): void {
  const kept = messengerIDB.isSupported && withoutFiles(message);
  if (kept) void writeInBackground("setUnsentMessage", () => messengerIDB.setUnsentMessage(kept));
}

export function forgetUnsentMessage(messageId: string): void {
  if (messengerIDB.isSupported) {
    void writeInBackground("removeUnsentMessage", () => messengerIDB.removeUnsentMessage(messageId));
  }
}

const wasOnItsWay = ({ ack, timestamp }: MessageRecord): boolean =>
  ack === MessageStatus.PENDING && Date.now() - timestamp / 1000 < longestSendingBreak;

/**
 * What the last run could not send stands in its chat again, under the same ids. It goes on its way if the page went in
 * the midst of that; what had failed waits for another try.
 */
export const restoreUnsentMessages = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!messengerIDB.isSupported) return;
  const stored = await messengerIDB.fetchAllUnsentMessages().catch(error => {
    handleDatabaseFailure(error, "restoreUnsentMessages");
    return [];
  });
  const { authId, chats, messages } = getState();
  const unsent: MessageRecord[] = [];
  for (const message of stored.sort((a, b) => a.timestamp - b.timestamp)) {
    const { chatId, messageId } = message;
    const held = messages.chats.get(chatId)?.cache.find(known => known.messageId === messageId);
    // The answer was lost, not the message.
    if (held?.version) forgetUnsentMessage(messageId);
    else if (!held && chats.has(chatId)) {
      unsent.push(wasOnItsWay(message) ? message : { ...message, ack: MessageStatus.FAILED });
    }
  }
  if (unsent.length === 0) return;
  dispatch(sharedActions.replaceMessages(unsent, authId, {}, "restoreUnsentMessages"));
  for (const message of unsent) if (wasOnItsWay(message)) dispatch(statePorts.sendMessage(message));
};
