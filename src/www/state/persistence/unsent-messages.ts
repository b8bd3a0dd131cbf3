import { makeTextContent } from "#www/chats/model/match-message-content.ts";
import { type MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import { handleDatabaseFailure, writeInBackground } from "#www/state/database/database-failures.ts";
import { messengerIDB } from "#www/state/database/messenger-idb.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppThunk } from "#www/state/types.ts";

/** Files go with the page that read them; the words that were written to them stay. */
function withoutFiles(message: MessageRecord): MessageRecord | undefined {
  const { gallery, file } = message.data ?? {};
  if (gallery?.text) return { ...message, data: makeTextContent(gallery.text) };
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

/** What the last run could not send stands in its chat again, for another try under the same id. */
export const restoreUnsentMessages = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!messengerIDB.isSupported) return;
  const stored = await messengerIDB.fetchAllUnsentMessages().catch(error => {
    handleDatabaseFailure(error, "restoreUnsentMessages");
    return [];
  });
  const { authId, chats, messages } = getState();
  const unsent: MessageRecord[] = [];
  for (const message of stored) {
    const { chatId, messageId } = message;
    const held = messages.chats.get(chatId)?.cache.find(known => known.messageId === messageId);
    // The answer was lost, not the message.
    if (held?.version) forgetUnsentMessage(messageId);
    else if (!held && chats.has(chatId)) unsent.push({ ...message, ack: MessageStatus.FAILED });
  }
  if (unsent.length > 0) dispatch(sharedActions.replaceMessages(unsent, authId, {}, "restoreUnsentMessages"));
};
