/*
 * Keeps client-only messages in the browser's database and brings them back into the store on
 * bootstrap. Each operation catches its own failure and reports it under a method name, so callers
 * get no rejection from the database.
 */
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { handleDatabaseFailure } from "#www/state/database/database-failures.ts";
import { messengerIDB } from "#www/state/database/messenger-idb.ts";
import { messagesActions } from "#www/state/slices/messages.ts";

const logFailure = (method: string) => (error: unknown) => handleDatabaseFailure(error, method);

/** Messages that only this client has: the backend does not send them again. */
const sync = {
  bootstrap: () =>
    messengerIDB
      .fetchAllEphemeralMessages()
      .then(messages => {
        if (messages.length > 0) getAppStore().dispatch(messagesActions.updateEphemeral(messages));
      })
      .catch(logFailure("fetchAllEphemeralMessages")),
  // Cleanup is planned only once the write has succeeded; a failure of either ends in the same
  // handler.
  update: (message: MessageRecord) =>
    messengerIDB
      .setEphemeralMessage(message)
      .then(() => messengerIDB.planCleanupEphemeralMessages())
      .catch(logFailure("updateEphemeralMessages")),
  delete: (messageId: string) =>
    messengerIDB.removeEphemeralMessage(messageId).catch(logFailure("deleteEphemeralMessages")),
};

/**
 * Gives undefined without database support, so callers must check first.
 */
export const getEphemeralMessagesSync = (): typeof sync | undefined => (messengerIDB.isSupported ? sync : undefined);
