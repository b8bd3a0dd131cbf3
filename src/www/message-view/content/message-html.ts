/*
 * Turns a message into HTML and keeps the result per data object, so that a repeated call with
 * equal inputs skips the formatting. The inputs are gathered first and compared with those stored
 * beside the last result. One result is held for each data object, and a call with other inputs
 * replaces it.
 */
import { arraysEqual } from "#shared/values/collections.ts";
import { isRobotChat } from "#www/chats/model/chat-model.ts";
import type { MessageData, MessageRecord } from "#www/chats/model/message-record.ts";
import { canShareFromChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getChatProfileGuid } from "#www/chats/selectors/message-selectors.ts";
import { getMessagePreviewText } from "#www/content/markup/preview/message-preview.ts";
import type { RootState } from "#www/state/types.ts";
import { codeHighlighter } from "./code/code-highlighter.ts";

interface FormattedText {
  html: string;
  /** What it was made with. */
  inputs: readonly unknown[];
}

/**
 * Weak keys let an entry be collected along with its data. A message that gets a new data object
 * starts without a result.
 */
const formatted = new WeakMap<MessageData, FormattedText>();

/**
 * The message's words as HTML. It is made once for each text: rows come and go as the list is scrolled.
 * `codeVersion` grows when code in it has got its colours.
 */
export function getMessageHtml(
  state: RootState,
  message: MessageRecord,
  { translationLang, codeVersion }: { translationLang: string | undefined; codeVersion: number },
): string {
  const { chatId, data, mentions = [], moderationAction, translations } = message;
  const { authId } = state;
  const users = mentions.map(({ guid }) => state.users.get(guid));
  const options = {
    translationLang,
    currentUserGuid: getChatProfileGuid(state, chatId),
    isCommandsEnabled: isRobotChat(getChat(state, chatId)),
    isLinksNonCopyable: !canShareFromChat(state, chatId),
  };
  const translation = translationLang && translations?.[translationLang];
  // Whatever alters the output has to be listed here, or an outdated result is returned. The
  // options are spread into single values because the object around them is new on each call.
  const inputs = [...users, ...Object.values(options), authId, codeVersion, translation, moderationAction];
  // A message without data is formatted on each call, since a WeakMap needs an object as its key.
  const known = data && formatted.get(data);
  if (known && arraysEqual(known.inputs, inputs)) return known.html;
  const byGuid = new Map(mentions.map(({ guid }, index) => [guid, users[index]]));
  const html = getMessagePreviewText(message, byGuid, authId, {
    ...options,
    markup: true,
    highlightCode: codeHighlighter.toHtml,
  });
  if (data) formatted.set(data, { html, inputs });
  return html;
}
