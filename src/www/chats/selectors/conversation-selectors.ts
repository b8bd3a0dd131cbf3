/*
 * Looks up per-chat counters and marks by chat id: sequence number, last timestamp, mentions,
 * badge and muting. They come from three places in the state, the conversations, the metastore and
 * the buckets, so a chat can have one and lack another.
 */
import { isChatMuted } from "#www/chats/model/chat-unread-count.ts";
import type { ConversationRecord } from "#www/chats/model/conversation-record.ts";
import type { RootState } from "#www/state/types.ts";

export const getConversation = (state: RootState, chatId: string): ConversationRecord | undefined =>
  state.conversations.get(chatId);

/**
 * Undefined means that no conversation is stored, which is not the same as 0.
 */
export const getLastSeqno = (state: RootState, chatId: string): number | undefined =>
  getConversation(state, chatId)?.last_seqno;
export const getLastTimestamp = (state: RootState, chatId: string): number | undefined =>
  getConversation(state, chatId)?.last_timestamp;
export const hasUnreadMentions = (state: RootState, chatId: string): boolean =>
  !!getConversation(state, chatId)?.mentionsTs?.length;
/**
 * Takes the first entry as it is stored; nothing is sorted here.
 */
export const getFirstMentionTimestamp = (state: RootState, chatId: string): number | undefined =>
  getConversation(state, chatId)?.mentionsTs?.[0];

/** The number in the chat's badge. */
export const getChatBadge = (state: RootState, chatId: string): number =>
  state.metastore.unreadCounters.byChatId.get(chatId) ?? 0;

export const isChatMutedById = (state: RootState, chatId: string): boolean =>
  isChatMuted(state.buckets.chat_mutings?.data, chatId);
