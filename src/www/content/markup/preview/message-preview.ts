/*
 * Chooses how a message is put into a short text: plain messages and system messages each have
 * their own builder, and anything else gets a general notice. The other two functions build on
 * that choice, one keeping only the text and the other asking for HTML with simpler code blocks.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isPlainMessage, isSystemMessage } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { withPlainCodeBlocks } from "#www/content/markup/code-blocks-to-pre.ts";
import { getPlainMessageText } from "./plain-message-text.ts";
import type { MessagePreview, PreviewOptions, UsersByGuid } from "./preview-options.ts";
import { getSystemMessagePreview } from "./system-message-preview.ts";

/** The short text that stands for a message outside the message list. */
export function getMessagePreview(
  message: MessageRecord,
  users: UsersByGuid,
  currentUserId: string,
  options?: PreviewOptions,
): MessagePreview {
  // A plain message brings only text; an icon and its status can come from a system message alone.
  if (isPlainMessage(message)) return { text: getPlainMessageText(message, users, currentUserId, options) };
  if (isSystemMessage(message)) return getSystemMessagePreview(message, users, currentUserId, options);
  return { text: i18n("chat.message_with_unknown_type") };
}

export const getMessagePreviewText = (...args: Parameters<typeof getMessagePreview>): string =>
  getMessagePreview(...args).text;

/** For the clipboard: HTML that other programs understand. */
export const getMessagePreviewHtml = (
  message: MessageRecord,
  users: UsersByGuid,
  currentUserId: string,
  options?: PreviewOptions,
): string => withPlainCodeBlocks(getMessagePreviewText(message, users, currentUserId, { ...options, markup: true }));
