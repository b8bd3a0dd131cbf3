/*
 * Turns what was typed behind a trigger into a list to choose from: people for a mention, emojis
 * for a short name, nothing for other types. People come from a timed request and emojis from
 * loaded groups that are searched by name. Both branches end in fetchSuggestions, which logs a
 * failure and answers with an empty list, so a caller sees no rejection from either search.
 */
import { findEmojisByName, loadEmojiGroups } from "#www/content/emoji/emoji-data.ts";
import type { SuggestMatch } from "#www/content/markup/suggest-triggers.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { SuggestType } from "#www/foundations/suggest/suggest-type.ts";
import { mentionSuggestTiming } from "#www/foundations/telemetry/suggest-timings.ts";
import {
  normalizeSuggestTerm,
  type SuggestItem,
  suggestUsers,
  toMentionSuggestItem,
} from "#www/state/controllers/suggest-helpers.ts";
import type { RootState } from "#www/state/types.ts";

const maxEmojis = 20;

async function fetchUsers(getState: () => RootState, typed: string): Promise<SuggestItem[]> {
  mentionSuggestTiming.start();
  try {
    const users = await suggestUsers(normalizeSuggestTerm(typed), appConfig.get("suggestionsLimit"));
    return users.map(user => {
      // Only the first employee record counts. Without a position the spread adds nothing, and a
      // description set by toMentionSuggestItem stays.
      const position = Object.values(user.employees_info ?? {})[0]?.position;
      return { ...toMentionSuggestItem(getState(), user), ...(position && { description: position }) };
    });
  } catch (error) {
    // The timing is closed as failed here, and the error goes on to fetchSuggestions to be logged.
    mentionSuggestTiming.send("fail");
    throw error;
  }
}

/** One letter makes a smiley such as ":p", after which Enter is to send. */
const shortestEmojiName = 2;

async function fetchEmojis(name: string): Promise<SuggestItem[]> {
  if (name.length < shortestEmojiName) return [];
  const found = findEmojisByName(await loadEmojiGroups(), name, maxEmojis);
  return found.map(({ unicode, label }) => ({
    key: unicode,
    type: SuggestType.SHORTNAME,
    title: unicode,
    description: label,
  }));
}

/** What may take the place of the word under the caret. */
export async function fetchSuggestions(
  getState: () => RootState,
  { type, text }: SuggestMatch,
): Promise<readonly SuggestItem[]> {
  try {
    // The await keeps a rejection inside this try; a bare return of the promise would bypass the
    // catch.
    if (type === SuggestType.MENTION) return await fetchUsers(getState, text);
    return type === SuggestType.SHORTNAME ? await fetchEmojis(text) : [];
  } catch (error) {
    logAppError(error, { source: "backend", sourceMethod: "fetchSuggestions", additional: { type } });
    return [];
  }
}
