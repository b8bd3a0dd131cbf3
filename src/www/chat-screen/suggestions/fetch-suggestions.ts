import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getUserAvatarByGuid } from "#www/chats/selectors/avatar-selectors.ts";
import { findEmojisByName, loadEmojiGroups } from "#www/content/emoji/emoji-data.ts";
import type { SuggestMatch } from "#www/content/markup/suggest-triggers.ts";
import { SuggestType } from "#www/foundations/suggest/suggest-type.ts";
import type { RootState } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import type { SuggestionItem } from "./suggestions-popup.tsx";

const maxUsers = 5;
const maxEmojis = 20;

export interface ComposeSuggestion extends SuggestionItem {
  readonly user?: UserRecord;
  readonly emoji?: string;
}

const toMention = (state: RootState, found: UserRecord): ComposeSuggestion => {
  const user = { ...found, ...state.users.get(found.guid) };
  return {
    key: user.guid,
    type: SuggestType.MENTION,
    title: getUserDisplayName(user),
    description: Object.values(user.employees_info ?? {})[0]?.position,
    avatar: getUserAvatarByGuid(state, user.guid),
    user,
  };
};

async function fetchUsers(getState: () => RootState, typed: string): Promise<ComposeSuggestion[]> {
  const term = typed.trim().replace(/\s+/g, " ");
  const { users } = await registryApi.suggest({ term, limit: maxUsers });
  return users.map(user => toMention(getState(), user));
}

async function fetchEmojis(name: string): Promise<ComposeSuggestion[]> {
  const found = findEmojisByName(await loadEmojiGroups(), name, maxEmojis);
  return found.map(({ unicode, label }) => ({
    key: unicode,
    type: SuggestType.SHORTNAME,
    title: unicode,
    description: label,
    emoji: unicode,
  }));
}

/** What may take the place of the word under the caret. */
export async function fetchSuggestions(
  getState: () => RootState,
  { type, text }: SuggestMatch,
): Promise<ComposeSuggestion[]> {
  if (type === SuggestType.MENTION) return fetchUsers(getState, text);
  return type === SuggestType.SHORTNAME ? fetchEmojis(text) : [];
}
