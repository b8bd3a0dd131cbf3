/*
 * Joins the typing entries of a chat with the user records in the store and has getTypingText word
 * the result.
 */
import { isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { useTypingUsers } from "#www/shell/presence/use-typing-users.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import { getTypingText } from "./typing-text.ts";

export function useTypingText(chatId: string): string | undefined {
  const entries = useTypingUsers(chatId);
  return useShallowSelector(
    state => {
      // Spares the lookups and the flag when nobody types.
      if (entries.length === 0) return undefined;
      const users = entries.map(({ guid, processing }) => {
        const user = state.users.get(guid);
        // A guid missing from the store leaves the name undefined, which getTypingText replaces
        // with a general word in group chats.
        return { name: user && getUserDisplayName(user), isProcessing: processing !== undefined };
      });
      return getTypingText(users, {
        isPrivate: isPrivateChatId(chatId),
        showsThinkingElsewhere: Boolean(getExperimentFlag(state, "enableThinkingBubble", false)),
      });
    },
    [entries, chatId],
  );
}
