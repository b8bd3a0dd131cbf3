import { arraysEqual } from "#shared/values/collections.ts";
import type { MessageData, MessageRecord } from "#www/chats/model/message-record.ts";
import type { NamedUser } from "#www/chats/model/user-names.ts";
import { getMessagePreviewText } from "#www/content/markup/preview/message-preview.ts";
import { codeHighlighter } from "./code/code-highlighter.ts";

export interface FormatContext {
  authId: string;
  /** Whom the current user is in this chat, where that differs. */
  profileGuid: string | undefined;
  isCommandsEnabled: boolean;
  isLinksNonCopyable: boolean;
  translationLang: string | undefined;
  /** Grows when code in it has got its colours. */
  codeVersion: number;
}

interface FormattedText {
  html: string;
  /** What it was made with. */
  inputs: readonly unknown[];
}

const formatted = new WeakMap<MessageData, FormattedText>();

/** The message's words as HTML. It is made once for each text: rows come and go as the list is scrolled. */
export function getMessageHtml(
  message: MessageRecord,
  users: readonly (NamedUser | undefined)[],
  context: FormatContext,
) {
  const { data, mentions = [], moderationAction, translations } = message;
  const { translationLang } = context;
  const translation = translationLang && translations?.[translationLang];
  const inputs = [...users, ...Object.values(context), translation, moderationAction];
  const known = data && formatted.get(data);
  if (known && arraysEqual(known.inputs, inputs)) return known.html;
  const byGuid = new Map(mentions.map(({ guid }, index) => [guid, users[index]]));
  const html = getMessagePreviewText(message, byGuid, context.authId, {
    markup: true,
    translationLang,
    currentUserGuid: context.profileGuid,
    isCommandsEnabled: context.isCommandsEnabled,
    isLinksNonCopyable: context.isLinksNonCopyable,
    highlightCode: codeHighlighter.toHtml,
  });
  if (data) formatted.set(data, { html, inputs });
  return html;
}
