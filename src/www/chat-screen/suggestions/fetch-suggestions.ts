import type { UserRecord } from "#www/chats/model/user-record.ts";
import { findEmojisByName, loadEmojiGroups } from "#www/content/emoji/emoji-data.ts";
import type { SuggestMatch } from "#www/content/markup/suggest-triggers.ts";
import { SuggestType } from "#www/foundations/suggest/suggest-type.ts";
import { normalizeSuggestTerm, suggestUsers, toMentionSuggestItem } from "#www/state/controllers/suggest-helpers.ts";
import type { RootState } from "#www/state/types.ts";
import type { SuggestionItem } from "./suggestions-popup.tsx";

const maxUsers = 5;
const maxEmojis = 20;

export interface ComposeSuggestion extends SuggestionItem {
  readonly user?: UserRecord;
  readonly emoji?: string;
}

async function fetchUsers(getState: () => RootState, typed: string): Promise<ComposeSuggestion[]> {
  const users = await suggestUsers(normalizeSuggestTerm(typed), maxUsers);
  return users.map(user => ({
    ...toMentionSuggestItem(getState(), user),
    description: Object.values(user.employees_info ?? {})[0]?.position,
  }));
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
