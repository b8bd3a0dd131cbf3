/*
 * Answers questions of kind and access about a chat, the current user or an error, from the shape
 * of the chat id where that is enough and from the store where it is not. Chat records come
 * through getChat and getParentChat, organisations through chat-organizations.ts. These are plain
 * reads that keep nothing, so an answer holds only for the state it was given.
 */
import { ChatAccessError } from "#www/chats/model/chat-access-errors.ts";
import { isBusinessChatId, isChannelId, isPrivateChatId, isThreadId } from "#www/chats/model/chat-id.ts";
import { isRobotChat, isSavedMessagesChatId } from "#www/chats/model/chat-model.ts";
import { hasOwnOrganization } from "#www/chats/model/organization-model.ts";
import type { RootState } from "#www/state/types.ts";
import { getCurrentOrgId, isPublicOrganization } from "./chat-organizations.ts";
import { getChat, getParentChat, isChatSubscribed } from "./chat-selectors.ts";
import { getCurrentUser } from "./user-selectors.ts";

export function isChatOrParentChatPrivate(state: RootState, chatId: string): boolean {
  const chat = getChat(state, chatId);
  // The parent decides for a thread; a thread whose parent is not in the store falls back to its
  // own record, and an unknown chat gives false.
  return !!(getParentChat(state, chat) ?? chat)?.private;
}

/**
 * The first match wins, so the order matters: a private chat with a robot is logged as "bot"
 * because that test runs before the private one.
 */
export function getChatTypeForLog(state: RootState, chatId: string): string {
  if (isThreadId(chatId)) return "thread";
  if (isChannelId(chatId)) return "channel";
  if (isSavedMessagesChatId(chatId)) return "saved_messages";
  if (isRobotChat(getChat(state, chatId))) return "bot";
  return isPrivateChatId(chatId) ? "private" : "group";
}

/** Kinds in which one partner reads what the user writes. */
export const isSeenTimeChatId = (chatId: string): boolean => isPrivateChatId(chatId) || isBusinessChatId(chatId);

export const canMarkChatUnseen = (state: RootState, chatId: string): boolean =>
  isChatSubscribed(state, chatId) && !isSavedMessagesChatId(chatId) && !isChannelId(chatId);

/** The account lives in workspaces only, and sees nothing outside them. */
export const isClosedContourUser = (state: RootState): boolean => !hasOwnOrganization(getCurrentUser(state));

/** A chat of an organisation that the user does not belong to. */
export const isChatClosedByOrganization = (state: RootState, orgId: number | undefined, canRead: boolean): boolean =>
  !canRead && !isPublicOrganization(state, orgId ?? getCurrentOrgId(state));

/**
 * Errors of other classes count too if they carry an i18nKey; null and undefined give undefined.
 */
export const getChatErrorKey = (error: unknown): string | undefined =>
  error instanceof ChatAccessError ? error.i18nKey : (error as { i18nKey?: string } | undefined)?.i18nKey;
