/*
 * Turns users, places and inline buttons into rows of one common shape for the composer's
 * suggestions. User search goes to the registry, and the converters are plain functions that only
 * build the row. Only the one for mentions also needs the state.
 */
import { type AvatarDescriptor, getUserAvatarDescriptor } from "#www/chats/model/avatar-model.ts";
import type { InlineButton } from "#www/chats/model/message-buttons.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { SuggestType } from "#www/foundations/suggest/suggest-type.ts";
import type { RootState } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

/** A row of what the composer proposes. */
export interface SuggestItem {
  type: SuggestType;
  key: string;
  title: string;
  description?: string;
  info?: string;
  isAvatarHidden?: boolean;
  user?: UserRecord;
  avatar?: AvatarDescriptor;
  callbackData?: unknown;
}

export interface SuggestedPlace {
  title: { text: string };
  text: string;
  distance: { text: string; value: number };
}

export async function suggestUsers(term: string, limit = 5): Promise<UserRecord[]> {
  const { users } = await registryApi.suggest({ term, limit });
  return users;
}

/**
 * Trims the ends and makes each run of whitespace one space: "  new   york " becomes "new york".
 */
export const normalizeSuggestTerm = (term: string): string => term.trim().replace(/\s+/g, " ");

/**
 * The key joins the text and the numeric distance, such as "Main Street_120", so the same text at
 * two distances gives two keys.
 */
export const toGeoSuggestItem = ({ title, text, distance }: SuggestedPlace): SuggestItem => ({
  type: SuggestType.GEO,
  key: `${text}_${distance.value}`,
  title: title.text,
  description: text,
  info: distance.text,
  isAvatarHidden: true,
});

/** The store may know the user by a name of the address book. */
export function toMentionSuggestItem(state: RootState, user: UserRecord): SuggestItem {
  const stored = state.users.get(user.guid) ?? user;
  // Title and avatar come from the stored user where there is one. The user field keeps the data
  // of the suggestion and takes over only contact_name. If the store does not know the user, the
  // suggested object is passed on as it is.
  return {
    type: SuggestType.MENTION,
    key: user.guid,
    title: getUserDisplayName(stored),
    avatar: getUserAvatarDescriptor(stored),
    user: stored === user ? user : { ...user, contact_name: stored.contact_name },
  };
}

export const toInlineSuggestItem = ({ text, callbackData }: InlineButton): SuggestItem => ({
  type: SuggestType.INLINE,
  key: text,
  title: text,
  callbackData,
});
