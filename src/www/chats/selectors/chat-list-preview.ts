/*
 * Builds what a row of the chat list says: author, date, text and status. getChatListPreview takes
 * the last message from the store and hands it to getChatListItemPreview, which asks getAuthor for
 * a name and status, then takes the text from the forward preview or the general message preview.
 * The author string already carries its colon or arrow when it is returned.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { getForwardedMessages, isForwardOnly, isPlainMessage } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import { getMessagePreview } from "#www/content/markup/preview/message-preview.ts";
import { getForwardedPreview, getMessageAuthorName } from "#www/content/markup/preview/plain-message-text.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import type { RootState } from "#www/state/types.ts";
import { getConversation } from "./conversation-selectors.ts";
import {
  getChatProfileGuid,
  getLastMessage,
  getOwnMessageStatus,
  hasChatHistory,
  isOwnMessage,
} from "./message-selectors.ts";

/** What a row says of the chat's last message. */
export interface ChatListPreview {
  author?: string | undefined;
  /** Microseconds. */
  date?: number | undefined;
  text?: string | undefined;
  icon?: string | undefined;
  iconStatus?: string | undefined;
  status?: MessageStatus | undefined;
}

const withoutAuthor: Pick<ChatListPreview, "author" | "status"> = {};

/** Nobody is named where only one other person can have written, or where the chat itself speaks. */
function getAuthor(state: RootState, chat: ChatRecord, message: MessageRecord) {
  if (!isPlainMessage(message)) {
    return withoutAuthor;
  }
  const status = getOwnMessageStatus(state, message);
  if (isChannelId(chat.chat_id)) {
    // The empty author is falsy, so callers add neither colon nor name, yet the status is still
    // shown.
    return { author: "", status };
  }
  if (isOwnMessage(state, message)) {
    return { author: i18n("common.you"), status };
  }
  return { author: chat.private ? undefined : getMessageAuthorName(message, state.users), status };
}

export function getChatListItemPreview(state: RootState, chat: ChatRecord, message: MessageRecord): ChatListPreview {
  const { author, status } = getAuthor(state, chat, message);
  const date = message.timestamp;
  const currentUserGuid = getChatProfileGuid(state, chat.chat_id) ?? state.authId;
  if (isPlainMessage(message) && isForwardOnly(message)) {
    const { prefix, text } = getForwardedPreview(message, state.users, state.authId, undefined, currentUserGuid);
    // The colon follows the author only when several messages are forwarded: one from Ann gives
    // "Ann → Ann:", two give "Ann: →" with "2 messages" as text.
    const colon = getForwardedMessages(message).length > 1 ? ":" : "";
    return { author: author ? `${author}${colon} ${prefix}` : prefix, date, text, status };
  }
  const preview = getMessagePreview(message, state.users, state.authId, {
    hidden: true,
    withPollEmoji: true,
    withMeetingStartedEmoji: true,
    withGuestsMarker: !!getExperimentFlag(state, "enableGuestsMarker", false),
    currentUserGuid,
  });
  // An empty or undefined author stays as it is instead of becoming a lone colon. The preview is
  // spread last, so its fields win over those before it.
  return { author: author && `${author}:`, date, status, ...preview };
}

export function getChatListPreview(state: RootState, chat: ChatRecord): ChatListPreview {
  const message = getLastMessage(state, chat.chat_id, true);
  // Without a message the row has at most a date, and that only while the chat still has history.
  return message
    ? getChatListItemPreview(state, chat, message)
    : { date: hasChatHistory(state, chat.chat_id) ? getConversation(state, chat.chat_id)?.last_timestamp : undefined };
}
