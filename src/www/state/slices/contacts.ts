/*
 * Keeps the user's contacts by guid, together with the highest record version met so far. A stored
 * snapshot replaces both, incoming lists are folded in one by one, and a purge returns to the
 * empty start with version 0.
 */
import { Map as ImmutableMap } from "immutable";
import type { ContactRecord } from "#www/chats/model/user-record.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface ContactsState {
  byId: ImmutableMap<string, ContactRecord>;
  maxVersion: number;
}

const contacts = createActionNamespace("contacts");

export const contactsActions = {
  initContacts: contacts.createAction("initContacts", (stored: ContactsState) => stored),
};

const initial: ContactsState = { byId: ImmutableMap(), maxVersion: 0 };

export const contactsReducer = createSliceReducer<ContactsState>(initial)
  .add(contactsActions.initContacts, (_, { byId, maxVersion }) => ({ byId, maxVersion }))
  .add(sharedActions.setContacts, (state, { contacts }) => {
    let { maxVersion } = state;
    const byId = state.byId.withMutations(known => {
      for (const contact of contacts) {
        // Counted before the deletion check, so a deleted contact leaves the map but still raises
        // the version: from 7, a deletion at 9 gives 9. A record without a version counts as 0.
        maxVersion = Math.max(maxVersion, contact.version ?? 0);
        if (contact.deleted) known.delete(contact.guid);
        else known.set(contact.guid, contact);
      }
    });
    return { byId, maxVersion };
  })
  .add(sharedActions.purgeContacts, () => initial);
