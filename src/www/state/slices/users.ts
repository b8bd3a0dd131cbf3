/*
 * Keeps all known people by guid, gathered from full records, from the authors of messages and
 * from contacts. Full records and authors go through addUser, which leaves the merging to
 * mergeUser and notes in the feedback whose record is incomplete. Contacts take a path of their
 * own, with their own version number. Where nothing has changed, the helpers return the state they
 * were given, so that its identity tells readers there is nothing new.
 */
import isEqual from "fast-deep-equal";
import { Map as ImmutableMap } from "immutable";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { ContactRecord, MessageAuthor, UserRecord } from "#www/chats/model/user-record.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import type { Feedback } from "#www/state/toolkit/feedback.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";
import { contactsActions } from "./contacts.ts";
import { mergeUser } from "./merge-user.ts";

export type UsersState = ImmutableMap<string, UserRecord>;

const users = createActionNamespace("users");

export const usersActions = {
  addUser: users.createAction(
    "addUser",
    (user: UserRecord, locale?: string, enabledUserInfoLocalization?: boolean) => ({
      user,
      locale,
      enabledUserInfoLocalization,
    }),
  ),
  onBoardUser: users.createAction("onBoardUser", (guid: string) => ({ guid })),
  updateUsers: users.createAction(
    "updateUsers",
    (data: { user?: UserRecord; users?: UserRecord[]; histories?: { messages: MessageRecord[] }[] }) => data,
  ),
};

function addUser(
  state: UsersState,
  incoming: UserRecord,
  feedback: Feedback,
  localization?: { locale: string | undefined; enabled: boolean },
): UsersState {
  const stored = state.get(incoming.guid);
  const { user, needsUpdate } = mergeUser(stored, incoming, localization);
  // The reducer fetches nothing itself; it only leaves the guid for whoever handles the feedback.
  if (needsUpdate) feedback.usersNeededUpdates.add(incoming.guid);
  // This relies on mergeUser returning the stored object itself when it has nothing to change.
  return user === stored ? state : state.set(incoming.guid, user);
}

/** What the viewer sees in place of an author's own name belongs to the message alone. */
function toPartialUser(author: MessageAuthor): UserRecord {
  const { custom_display_name: _name, custom_avatar_id: _avatar, custom_localization: _localization, ...user } = author;
  return { ...user, partial_info: true };
}

/** The same few people write again and again: nothing is copied to find out that nothing is new. */
function isAuthorKnown(stored: UserRecord | undefined, author: MessageAuthor): boolean {
  const { version = 0 } = author;
  // With version 5 stored, an author of version 6 is news. So is a person not stored at all, or
  // stored without a version.
  if (stored?.version === undefined || stored.version < version) return false;
  // A newer record, or a full one of the same version, cannot learn from an author. Only a partial
  // one of the same version is compared field by field.
  if (stored.version > version || !stored.partial_info) return true;
  for (const key in author) {
    const value = author[key as keyof MessageAuthor];
    const isOverride = key.startsWith("custom_");
    // Overrides are passed over because toPartialUser strips them; comparing them would report a
    // change each time.
    if (value !== undefined && !isOverride && !isEqual(value, stored[key as keyof UserRecord])) return false;
  }
  return true;
}

/** An uncommitted message names nobody that the store does not know already. */
function addAuthors(state: UsersState, messages: readonly MessageRecord[], feedback: Feedback): UsersState {
  let next = state;
  let previous: MessageAuthor | undefined;
  for (const { version, forwarded, from } of messages) {
    // This skips the messages it forwards as well.
    if (version === 0) continue;
    // Forwarded messages can forward others in turn, so the same function walks down through them.
    if (forwarded) next = addAuthors(next, forwarded, feedback);
    // The comparison is with the author added last. A partial record of version 7 merged into a
    // full one of version 5 leaves version 5 stored, so isAuthorKnown would go on saying no for
    // every further message of that author.
    const isRepeated = previous?.guid === from?.guid && previous?.version === from?.version;
    if (!from?.guid || isRepeated || isAuthorKnown(next.get(from.guid), from)) continue;
    previous = from;
    next = addUser(next, toPartialUser(from), feedback);
  }
  return next;
}

/**
 * The contact's version is kept as contact_version, apart from the user's own, since the two are
 * counted separately.
 */
function addContact(state: UsersState, contact: ContactRecord): UsersState {
  const { guid, contact_name, version = 0 } = contact;
  const stored = state.get(guid);
  if (stored) {
    // A deleted contact takes away only the name from the address book; the person stays.
    const name = contact.deleted ? undefined : contact_name;
    // With contact_version 3 stored, 3 is ignored and 4 is applied. A missing version counts as 0
    // on both sides.
    return version > (stored.contact_version ?? 0)
      ? state.set(guid, { ...stored, contact_name: name, contact_version: version })
      : state;
  }
  // Version 0 and the partial mark make this a placeholder, which an author of version 1 or higher
  // will complete.
  return state.set(guid, {
    ...contact,
    version: 0,
    display_name: contact.display_name ?? contact_name ?? "",
    contact_version: version,
    partial_info: true,
  });
}

interface UsersUpdate {
  user?: UserRecord | undefined;
  users?: UserRecord[] | undefined;
  histories?: { messages: MessageRecord[] }[] | undefined;
  $feedback: Feedback;
}

const updateUsers = (state: UsersState, { user, users = [], histories = [], $feedback }: UsersUpdate): UsersState =>
  state.withMutations(next => {
    // Inside withMutations the map changes in place, so the results of these calls can be dropped;
    // elsewhere they must be used. Records come before histories, so that authors among them are
    // already known.
    if (user) addUser(next, user, $feedback);
    for (const each of users) addUser(next, each, $feedback);
    for (const { messages } of histories) addAuthors(next, messages, $feedback);
  });

/**
 * Only the addUser action passes localization on to mergeUser.
 */
export const usersReducer = createSliceReducer<UsersState>(ImmutableMap())
  .add(usersActions.addUser, (state, { user, locale, enabledUserInfoLocalization, $feedback }) =>
    addUser(state, user, $feedback, { locale, enabled: Boolean(enabledUserInfoLocalization) }),
  )
  .add(usersActions.onBoardUser, (state, { guid }) => {
    const stored = state.get(guid);
    // An unknown guid creates no record.
    return stored ? state.set(guid, { ...stored, is_onboarded: true, needs_migration_onboarding: false }) : state;
  })
  .add(usersActions.updateUsers, updateUsers)
  .add(sharedActions.updateHistory, updateUsers)
  .add(sharedActions.replaceMessages, (state, { messages, $feedback }) => addAuthors(state, messages, $feedback))
  .add(sharedActions.updateEphemeral, (state, { message, $feedback }) => addAuthors(state, [message], $feedback))
  .add(sharedActions.createPrivateChat, (state, { user, $feedback }) => addUser(state, user, $feedback))
  .add(sharedActions.setContacts, (state, { contacts }) => contacts.reduce(addContact, state))
  .add(contactsActions.initContacts, (state, { byId }) => [...byId.values()].reduce(addContact, state))
  .add(sharedActions.purgeContacts, state =>
    state.map(user => (user.contact_name === undefined ? user : { ...user, contact_name: undefined })),
  );
