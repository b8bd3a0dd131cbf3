import { i18n } from "#shared/i18n/i18n.ts";
import { getUserDisplayName, type NamedUser } from "#www/chats/model/user-names.ts";
import type { MarkupEnv, ParsedMarkup } from "./markup-env.ts";
import { renderMarkupTokens, renderMessageMarkup } from "./message-markup.ts";

export type MentionedUser = NamedUser & { guid: string };

export interface FormatOptions extends Omit<MarkupEnv, "mentions"> {
  mentioned?: readonly MentionedUser[] | undefined;
  /** By guid. Their names are newer than those that came with the message. */
  usersFromStore?: { get(guid: string): NamedUser | undefined } | undefined;
}

/** HTML of a message's text; with `markup: false` its plain text. */
export function formatMessageText(
  text: string | ParsedMarkup | undefined,
  { mentioned = [], usersFromStore, ...env }: FormatOptions = {},
): string {
  const mentions = new Map(
    mentioned.map(user => [user.guid, getUserDisplayName(usersFromStore?.get(user.guid) ?? user)]),
  );
  if (typeof text === "object") {
    return renderMarkupTokens(text, { mentions, copyCodeText: i18n("common.copy"), ...env });
  }
  return renderMessageMarkup(text, { ...env, mentions });
}
