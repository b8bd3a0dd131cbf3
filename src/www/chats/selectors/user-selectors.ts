/*
 * Reads users from the store: by guid or nickname, the current user and their kind of account, the
 * blocked list, the contacts and the users a message names. The account checks start from
 * getCurrentUser, which gives undefined until that user's record is stored. The blocked lists are
 * memoised, since they would otherwise be new arrays at each call. The switches for
 * recommendations combine experiment flags with the workspace mode and the kind of user.
 */
import { createSelector } from "reselect";
import { type AvatarDescriptor, getUserAvatarDescriptor } from "#www/chats/model/avatar-model.ts";
import { isPlainMessage, isSystemMessage } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import {
  getUserEmail,
  isAnonymousUser,
  isDisplayRestricted,
  isLimitedUser,
  isRegisteredUser,
} from "#www/chats/model/user-model.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import {
  isBrowserTestRun,
  isTeamBuild,
  isWorkbenchBuild,
  isWorkspaceMode,
  isWorkspaceOrg,
} from "#www/foundations/page/environment.ts";
import type { RootState } from "#www/state/types.ts";

export const getUserByGuid = (state: RootState, guid: string | undefined): UserRecord | undefined =>
  guid ? state.users.get(guid) : undefined;

export const getCurrentUser = (state: RootState): UserRecord | undefined => getUserByGuid(state, state.authId);

/** The stored record where there is one: message authors are often older. */
export const resolveStoredUser = <User extends UserRecord>(state: RootState, user: User): UserRecord | User =>
  state.users.get(user.guid) ?? user;

export const getStoredUserDisplayName = (state: RootState, user: UserRecord): string =>
  getUserDisplayName(resolveStoredUser(state, user));

/**
 * Relies on the nickname index, so a stored user whose nickname is not indexed is not found here.
 */
export const getUserByIndexedNickname = (state: RootState, nickname: string): UserRecord | undefined =>
  getUserByGuid(state, state.chatsMeta.nicknameToGuid.get(nickname));

/**
 * Looks through the stored users one by one for an exact match, case included, so the cost grows
 * with their number.
 */
export const findUserByNickname = (state: RootState, nickname: string): UserRecord | undefined =>
  state.users.find(user => user.nickname === nickname);

/**
 * A record without a version, or with version 0, does not count as loaded. With `allowPartial`
 * false, a record marked `partial_info` is refused as well.
 */
export function isUserLoaded(state: RootState, guid: string | undefined, allowPartial = true): boolean {
  const user = getUserByGuid(state, guid);
  return !!user?.version && (allowPartial || !user.partial_info);
}

export const getCurrentUserUid = (state: RootState): string | undefined => {
  const uid = getCurrentUser(state)?.uid;
  // Without this check a missing uid would become the text "undefined".
  return uid === undefined ? undefined : String(uid);
};

export const isCurrentUser = (state: RootState, user: { guid: string }): boolean => user.guid === state.authId;
export const isCurrentUserLegal = (state: RootState): boolean => !!getCurrentUser(state)?.is_legal;
export const isCurrentUserAnonymous = (state: RootState): boolean => isAnonymousUser(getCurrentUser(state));
export const isCurrentUserRegistered = (state: RootState): boolean => isRegisteredUser(getCurrentUser(state));
export const isCurrentUserLimited = (state: RootState): boolean => isLimitedUser(getCurrentUser(state));
export const isCurrentUserNotLimited = (state: RootState): boolean => !isCurrentUserLimited(state);

export function isCurrentUserPhoneOnlyAccount(state: RootState): boolean {
  const account = getCurrentUser(state)?.account_type;
  // The value counts only when `found` is set as well.
  return !!account?.found && account.value === "calvimo";
}

/**
 * The flag can only lift the restriction; it cannot impose one on a user whose record has none.
 */
export const isCurrentUserDisplayRestricted = (state: RootState): boolean =>
  !getExperimentFlag(state, "disableDisplayRestriction", false) && isDisplayRestricted(getCurrentUser(state));

export const isRecommendedContactsEnabled = (state: RootState, user: UserRecord | undefined): boolean =>
  !!getExperimentFlag(state, "recommendedContacts", false) && !isWorkspaceMode() && !isAnonymousUser(user);

export const hasBlockedUsers = (state: RootState): boolean => !!state.buckets.restrictions?.data.blacklist?.length;

export interface BlockedUserItem {
  avatar: AvatarDescriptor;
  title: string;
  /** The user is not known here. */
  empty: boolean;
  userId: string;
  role: "";
  email: string | undefined;
}

/**
 * One shared array keeps the reference stable while there is nothing to build from, so
 * getBlockedUserIds is not recomputed when `users` changes in the meantime.
 */
const noBlockedUsers: BlockedUserItem[] = [];

/**
 * Names and avatars come from `users`, so a change to any user rebuilds the whole list, not only a
 * change to a blocked one. The rows keep the order of the blacklist.
 */
export const getBlockedUserItems = createSelector(
  [
    (state: RootState) => state.app.isReady,
    (state: RootState) => state.buckets.restrictions,
    (state: RootState) => state.users,
  ],
  (isReady, restrictions, users): BlockedUserItem[] =>
    isReady && restrictions
      ? restrictions.data.blacklist.map(guid => {
          // A blocked guid without a stored user keeps its row, marked `empty`, so it can still be
          // listed and identified by `userId`.
          const user = users.get(guid);
          return {
            avatar: getUserAvatarDescriptor(user),
            title: getUserDisplayName(user),
            empty: !user,
            userId: guid,
            role: "",
            email: getUserEmail(user),
          };
        })
      : noBlockedUsers,
);

/**
 * Derived from the items and not from the raw blacklist, so it too stays empty until the app is
 * ready. It becomes a new array whenever the items are rebuilt, even if the ids are the same.
 */
export const getBlockedUserIds = createSelector([getBlockedUserItems], items => items.map(item => item.userId));

/**
 * The scan stops at the first contact name and is repeated only after the `users` map has been
 * replaced.
 */
export const hasContactNames = createSelector([(state: RootState) => state.users], users =>
  users.some(user => !!user.contact_name),
);

export const isInContacts = (state: RootState, guid: string): boolean => state.contacts.byId.has(guid);
export const getContactByGuid = (state: RootState, guid: string) => state.contacts.byId.get(guid);

/**
 * Shared by the messages that name no stored user, so that they get the same reference at each
 * call.
 */
const noUsers: ReadonlyMap<string, UserRecord> = new Map();

/** The stored users that a message names, by guid. */
export function getMessageUsers(state: RootState, message: MessageRecord): ReadonlyMap<string, UserRecord> {
  const change = message.data?.members_changed;
  // A system message names the users it added or removed. Other messages name those they mention,
  // and a plain message its author too.
  const named = isSystemMessage(message)
    ? [...(change?.added_users ?? []), ...(change?.removed_users ?? [])]
    : [...(message.mentions ?? []), ...(isPlainMessage(message) ? [message.from] : [])];
  const users = new Map<string, UserRecord>();
  // Guids without a stored user are left out. An author who mentions themselves appears once,
  // because the map is keyed by guid.
  for (const { guid } of named) {
    const user = state.users.get(guid);
    if (user) {
      users.set(guid, user);
    }
  }
  return users.size > 0 ? users : noUsers;
}

/** Recommendations exist in the internal edition only. */
export const isRecommendedChatsEnabled = (state: RootState, user: UserRecord | undefined): boolean =>
  (isTeamBuild || isBrowserTestRun() || isWorkbenchBuild) &&
  !!getExperimentFlag(state, "recommended_chats", false) &&
  !isWorkspaceMode() &&
  !isWorkspaceOrg() &&
  !(getExperimentFlag(state, "recommendedChatsDisabledForAnonymous", false) && isAnonymousUser(user));
