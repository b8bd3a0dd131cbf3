/*
 * Answers, for a chat id, what may be done in the chat and who is its admin. The tests look the
 * record up in the store and pass it, undefined if unknown, to the rules of chat-relations.ts.
 * Some rights also hang on an experiment flag: guardedTest builds those tests, while
 * canCallFromChat switches between two rules.
 */
import {
  canAddUsers,
  canEditMessages,
  canJoin,
  canLeave,
  canSendReactions,
  canSendStickers,
  canWrite,
  chatHasRight,
  isChatAdmin,
} from "#www/chats/model/chat-relations.ts";
import { ChatRight, type ChatRightName } from "#www/chats/model/chat-rights.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import type { RootState } from "#www/state/types.ts";
import { getChat, getParentChat } from "./chat-selectors.ts";

type ChatIdTest = (state: RootState, chatId: string) => boolean;

export const chatIdHasRight = (state: RootState, chatId: string, right: ChatRightName): boolean =>
  chatHasRight(right, getChat(state, chatId));

export const canJoinChat: ChatIdTest = (state, chatId) => canJoin(getChat(state, chatId));
export const canLeaveChat: ChatIdTest = (state, chatId) => canLeave(getChat(state, chatId));
export const canWriteInChat: ChatIdTest = (state, chatId) => canWrite(getChat(state, chatId));
export const canEditMessagesInChat: ChatIdTest = (state, chatId) => canEditMessages(getChat(state, chatId));
export const canSendReactionsInChat: ChatIdTest = (state, chatId) => canSendReactions(getChat(state, chatId));
export const canSendStickersInChat: ChatIdTest = (state, chatId) => canSendStickers(getChat(state, chatId));

/**
 * Channels are refused before the general rule is asked; a chat that is not in the store still
 * goes on to canAddUsers.
 */
export const canAddUsersToChat: ChatIdTest = (state, chatId) => {
  const chat = getChat(state, chatId);
  return !chat?.channel && canAddUsers(chat);
};

/** Rights that older backends do not send: they count only once the flag says that they are kept. */
const guardedTest =
  (flag: "enableGuestRights" | "enableCreateInviteLinkRight", right: ChatRightName): ChatIdTest =>
  (state, chatId) =>
    !getExperimentFlag(state, flag, false) || chatIdHasRight(state, chatId, right);

/**
 * With the flag off the answer is true for any id, even one that the store does not know; with it
 * on, the chat must grant the right.
 */
export const canSendAttachmentsInChat = guardedTest("enableGuestRights", ChatRight.SEND_ATTACHMENTS);
export const canDownloadFilesInChat = guardedTest("enableGuestRights", ChatRight.DOWNLOAD_FILES);
export const canMakeExternalCallInChat = guardedTest("enableGuestRights", ChatRight.MAKE_EXT_CALL);
export const canShareFromChat = guardedTest("enableGuestRights", ChatRight.SHARE);
export const canCreateInviteLinkInChat = guardedTest("enableCreateInviteLinkRight", ChatRight.CREATE_INVITE_LINK);

/**
 * Unlike canMakeExternalCallInChat, this does not allow everything while the flag is off: the chat
 * must then be known and either private or one where the user may add others.
 */
export const canCallFromChat: ChatIdTest = (state, chatId) => {
  const chat = getChat(state, chatId);
  return getExperimentFlag(state, "enableGuestRights", false)
    ? chatHasRight(ChatRight.MAKE_EXT_CALL, chat)
    : !!chat && (chat.private || chatHasRight(ChatRight.ADD_USERS, chat));
};

/** Admins of a chat are the admins of its threads. */
export function isChatAdminById(state: RootState, chatId: string, guid: string): boolean {
  const chat = getChat(state, chatId);
  // For a thread only the parent is asked. If the parent is not in the store, undefined is passed
  // on, not the thread's own record.
  return isChatAdmin(chat?.threadData ? getParentChat(state, chat) : chat, state.authId, guid);
}
