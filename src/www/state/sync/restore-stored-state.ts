/*
 * Reads six kinds of records from the database side by side, puts them into the store with one
 * combined action and then starts the ephemeral messages. A read that fails counts as nothing
 * stored, so the rest still comes back. The database must have been started for this user before.
 * The store may have moved on during the reads, so drafts, contacts, buckets and recent searches
 * are compared with it and do not replace what is newer.
 */
import { Map as ImmutableMap } from "immutable";
import { handleDatabaseFailure } from "#www/state/database/database-failures.ts";
import { messengerIDB } from "#www/state/database/messenger-idb.ts";
import { getEphemeralMessagesSync } from "#www/state/persistence/ephemeral-messages-sync.ts";
import { bucketsActions } from "#www/state/slices/buckets.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { contactsActions } from "#www/state/slices/contacts.ts";
import { countersActions } from "#www/state/slices/counters.ts";
import { downloadsActions } from "#www/state/slices/downloads.ts";
import { recentSearchActions } from "#www/state/slices/recent-search.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";

/** One unreadable store does not keep the others from coming back. */
const readStored = <Stored>(read: () => Promise<Stored>): Promise<Stored | undefined> =>
  read().catch(error => {
    handleDatabaseFailure(error, "restoreStoredState");
    return undefined;
  });

/** Brings back what the last run of this user left: drafts, contacts, settings, recent searches. */
export const restoreStoredState =
  (userId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!messengerIDB.isSupported) return;
    const [drafts = [], downloads = [], counters = [], contacts, buckets, recentSearch] = await Promise.all([
      readStored(() => messengerIDB.fetchAllDraft()),
      readStored(() => messengerIDB.fetchAllDownloads()),
      readStored(() => messengerIDB.fetchAllCounters()),
      readStored(messengerIDB.getContacts),
      readStored(messengerIDB.getBuckets),
      readStored(messengerIDB.getRecentSearch),
    ]);
    // Taken after the reads and not before them, so that the checks below see what arrived in the
    // meantime.
    const state = getState();
    // Somebody else has signed in meanwhile.
    if (state.authId !== userId) return;
    dispatch(
      combineActions(push => {
        // What has come or been written since the start is newer.
        push(composeActions.allUpdate(drafts.filter(({ chatId }) => !state.compose.get(chatId)?.draftDate)));
        push(downloadsActions.init(ImmutableMap(downloads.map(({ messageId, files }) => [messageId, files]))));
        push(countersActions.init(counters));
        // Stored contacts of version 3 replace an empty list of version 0, but stay out if version
        // 5 has already come from the registry.
        if (contacts && contacts.maxVersion > state.contacts.maxVersion) {
          push(contactsActions.initContacts({ ...contacts, byId: ImmutableMap(contacts.byId) }));
        }
        // Any version above 0 means that buckets have already arrived, and the stored ones are
        // then left out.
        if (buckets && state.buckets.maxVersion === 0) push(bucketsActions.init(buckets));
        if (recentSearch && state.recentSearch.length === 0) push(recentSearchActions.init(recentSearch));
      }),
    );
    await getEphemeralMessagesSync()?.bootstrap();
  };
