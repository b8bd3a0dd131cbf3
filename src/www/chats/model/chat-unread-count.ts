/*
 * Works out how many unread messages a chat adds for a user. The count is a difference of sequence
 * numbers, which drops to zero when the user is no member or the chat is hidden. Hiding depends on
 * the chat's partner, so it concerns private chats alone and needs the user's own guid to tell
 * which side the partner is.
 */
import { getChatPartnerGuid, isChatMember } from "./chat-model.ts";
import type { ChatRecord } from "./chat-record.ts";
import type { ConversationRecord } from "./conversation-record.ts";

/** Guid of the partner to the time of hiding, microseconds. */
export type HiddenPrivateChats = Readonly<Record<string, number | undefined>>;

export interface HiddenChatQuery {
  chat: ChatRecord;
  authId: string;
  /** The chat's newest message. */
  lastTimestamp: number;
  hiddenPrivateChats?: HiddenPrivateChats | undefined;
  blacklist?: readonly string[] | undefined;
}

export const isBlockedUser = (guid: string | undefined, blacklist: readonly string[] | undefined): boolean =>
  !!guid && !!blacklist?.includes(guid);

/** A private chat stays hidden until a newer message arrives, one with a blocked user always. */
export function isPrivateChatHidden({
  chat,
  authId,
  lastTimestamp,
  hiddenPrivateChats,
  blacklist,
}: HiddenChatQuery): boolean {
  // Groups and channels get no partner here and leave at the next check as not hidden.
  const partner = chat.private ? getChatPartnerGuid(chat, authId) : undefined;
  if (!partner) {
    return false;
  }
  const hiddenAt = hiddenPrivateChats?.[partner];
  // Equality still hides: a chat hidden at 100 with its last message at 100 stays hidden, and a
  // message at 101 brings it back.
  return isBlockedUser(partner, blacklist) || (hiddenAt !== undefined && lastTimestamp <= hiddenAt);
}

export interface UnreadCountQuery {
  chat: ChatRecord;
  parentChat?: ChatRecord | undefined;
  user: { guid: string };
  conversation: ConversationRecord;
  hiddenPrivateChats?: HiddenPrivateChats | undefined;
  blacklist?: readonly string[] | undefined;
}

export function getChatUnreadCount(query: UnreadCountQuery): number {
  const { chat, parentChat, user, conversation, hiddenPrivateChats, blacklist } = query;
  const lastTimestamp = conversation.last_timestamp;
  // Without a read position everything up to the last message counts as unread.
  const unread = conversation.last_seqno - (conversation.last_seen_by_me_seqno ?? 0);
  const isCounted =
    unread > 0 &&
    isChatMember(chat, parentChat) &&
    !isPrivateChatHidden({ chat, authId: user.guid, lastTimestamp, hiddenPrivateChats, blacklist });
  return isCounted ? unread : 0;
}

/** Data of the chat mutings bucket. */
export type ChatMutings = Readonly<Record<string, { mute: boolean } | undefined>>;

/**
 * A chat without an entry is not muted.
 */
export const isChatMuted = (chatMutings: ChatMutings | undefined, chatId: string): boolean =>
  !!chatMutings?.[chatId]?.mute;
