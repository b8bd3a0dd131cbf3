/*
 * Builds thunks that copy one piece of a message to the clipboard. They differ only in the
 * function that reads the text from the state and in the notice shown afterwards; the lookup by
 * key and the copying are shared.
 */
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getChatInviteLink } from "#www/chats/selectors/invite-link.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { copyWithNotice } from "./copy-text.ts";

const copyOf =
  (read: (state: RootState, message: MessageRecord) => string | undefined, noticeKey?: string) =>
  (key: MessageKey): AppThunk =>
  (_, getState) => {
    const message = getMessage(getState(), key);
    const text = message && read(getState(), message);
    // A message that is not in the store, or a text that is missing or empty, copies nothing and
    // shows no notice.
    if (text) {
      // Without a noticeKey the default of copyWithNotice applies.
      void copyWithNotice(text, undefined, noticeKey);
    }
  };

export const copyMessageText = copyOf((state, message) =>
  getMessagePlainText(state, message, { withFullMDLink: true }),
);

/** Leads others into the chat and to the message. */
export const copyMessageJoinLink = copyOf((state, { chatId, timestamp }) => {
  const link = getChatInviteLink(getChat(state, chatId));
  // A chat without an invite link gives no text here, so that no broken address ending in the
  // timestamp is copied.
  return link && `${link}/${timestamp}`;
}, "chat.link_copied");

export const copyCallGuid = copyOf((_, { data }) => data?.call_info?.callGuid, "chat.call_guid_copied");
export const copyMeetingId = copyOf((_, { data }) => data?.meeting_info?.meetingId, "chat.call_guid_copied");
