/*
 * Turns the list of typing users into one line of text, or undefined when there is nothing to
 * show.
 */
import { i18n } from "#shared/i18n/i18n.ts";

export interface TypingUser {
  /** Absent for a user whom the client does not know. */
  name: string | undefined;
  isProcessing: boolean;
}

const maxNames = 2;

export function getTypingText(
  users: readonly TypingUser[],
  options: { isPrivate: boolean; showsThinkingElsewhere: boolean },
): string | undefined {
  const { isPrivate, showsThinkingElsewhere } = options;
  if (isPrivate) {
    // One user who is not filtered out is enough; an empty list gives false.
    const isTyping = users.some(user => !(showsThinkingElsewhere && user.isProcessing));
    return isTyping ? i18n("chat.typing") : undefined;
  }
  if (users.length === 0) return undefined;
  // Ann and an unknown user give both names joined by a comma; three users give the number 3
  // instead.
  const names =
    users.length > maxNames
      ? users.length
      : users
          .map(({ name }) => name ?? i18n("common.someone"))
          .filter(Boolean)
          .join(", ");
  return i18n("chat.plural_typings", { names }, users.length);
}
