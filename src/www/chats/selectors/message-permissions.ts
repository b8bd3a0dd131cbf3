import { isChannelId, isThreadId, makeThreadId } from "#www/chats/model/chat-id.ts";
import { isSavedMessagesChatId } from "#www/chats/model/chat-model.ts";
import { ChatRight } from "#www/chats/model/chat-rights.ts";
import { isLocalTimestamp } from "#www/chats/model/local-timestamp.ts";
import { getContentKind } from "#www/chats/model/match-message-content.ts";
import {
  hasMessageVersion,
  isDeletedMessage,
  isEphemeralMessage,
  isForwardOnly,
  isModerated,
  isPlainMessage,
} from "#www/chats/model/message-kinds.ts";
import { type MessageKey, type MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import type { RootState } from "#www/state/types.ts";
import { canMarkImportant, canUseThreads } from "./chat-capabilities.ts";
import { canEditMessagesInChat, canShareFromChat, canWriteInChat, chatIdHasRight } from "./chat-rights-by-id.ts";
import { getChat } from "./chat-selectors.ts";
import { getConversation } from "./conversation-selectors.ts";
import { getChatInviteLink } from "./invite-link.ts";
import { getOwnMessageStatus, isOwnMessage } from "./message-selectors.ts";
import { getMessageCounters, getPollState } from "./poll-selectors.ts";
import { isChatReadonly } from "./readonly-chats.ts";

export type MessageTest = (state: RootState, message: MessageRecord) => boolean;

/** Committed, still there, and written by somebody: what most actions ask for. */
const isActionable = (message: MessageRecord): boolean =>
  isPlainMessage(message) && hasMessageVersion(message) && !isDeletedMessage(message) && !isEphemeralMessage(message);

const canWriteHere: MessageTest = (state, { chatId }) =>
  canWriteInChat(state, chatId) && !isChatReadonly(state, chatId);

/** It may be selected, and its words taken elsewhere. */
export const isCopyableMessage = (message: MessageRecord): boolean =>
  isPlainMessage(message) && !isDeletedMessage(message) && !isModerated(message);

export const canReplyToMessage: MessageTest = (state, message) => isActionable(message) && canWriteHere(state, message);

export const canEditMessage: MessageTest = (state, message) => {
  const hasWords = ["text", "gallery"].includes(getContentKind(message) ?? "") || isForwardOnly(message);
  return (
    isActionable(message) &&
    hasWords &&
    isOwnMessage(state, message) &&
    canEditMessagesInChat(state, message.chatId) &&
    !isChatReadonly(state, message.chatId)
  );
};

/** One's own message, also one that was never sent, or any for those who keep order. */
export const canRemoveMessage: MessageTest = (state, message) =>
  isPlainMessage(message) &&
  !isDeletedMessage(message) &&
  !isEphemeralMessage(message) &&
  (isOwnMessage(state, message) || chatIdHasRight(state, message.chatId, ChatRight.DELETE_MESSAGE));

export const canPinMessage: MessageTest = (state, message) =>
  isActionable(message) &&
  !isThreadId(message.chatId) &&
  getChat(state, message.chatId)?.pinned_timestamp !== message.timestamp &&
  chatIdHasRight(state, message.chatId, ChatRight.PIN_MESSAGE);

export const canCopyMessageText: MessageTest = (state, message) =>
  isCopyableMessage(message) &&
  !!(message.data?.text || message.data?.gallery?.text) &&
  canShareFromChat(state, message.chatId);

const canChangeImportance: MessageTest = (state, message) =>
  isActionable(message) && isOwnMessage(state, message) && canMarkImportant(state, message.chatId);
export const canMakeImportant: MessageTest = (state, message) =>
  !message.important && canChangeImportance(state, message);
export const canRevokeImportant: MessageTest = (state, message) =>
  !!message.important && canChangeImportance(state, message);

/** Threads hang on the messages of chats, not on those of other threads. */
export const canWriteInThread: MessageTest = (state, message) =>
  isActionable(message) &&
  !isThreadId(message.chatId) &&
  canUseThreads(state, message.chatId) &&
  chatIdHasRight(state, message.chatId, ChatRight.WRITE_TO_THREAD);

export const canMarkUnseen: MessageTest = (state, message) =>
  isActionable(message) &&
  !!message.seqno &&
  !isLocalTimestamp(message.timestamp) &&
  !isThreadId(message.chatId) &&
  !isChannelId(message.chatId) &&
  !isOwnMessage(state, message);

/** The partner has read an own message; the backend can say when. */
export const isSeenInfoAvailable: MessageTest = (state, message) =>
  isActionable(message) &&
  !isSavedMessagesChatId(message.chatId) &&
  getOwnMessageStatus(state, message) === MessageStatus.SEEN;

export const canForwardMessage: MessageTest = (state, message) =>
  isActionable(message) && !isModerated(message) && canShareFromChat(state, message.chatId);

export const canForwardToSaved: MessageTest = (state, message) =>
  !isSavedMessagesChatId(message.chatId) && canForwardMessage(state, message);

/** Nobody reports themselves. */
export const canReportMessage: MessageTest = (state, message) => isActionable(message) && !isOwnMessage(state, message);

/** The vote can be taken back while the poll runs, also in a message that passes the poll on. */
export const canUnvote = (state: RootState, message: MessageRecord, forwarded?: MessageKey): boolean => {
  const poll = forwarded ? getPollState(state, forwarded, message) : getPollState(state, message);
  return !!poll && !poll.completed && poll.myChoices.length > 0;
};

/** The link leads to the message itself, so it has to be where others find it. */
export const canCopyMessageJoinLink: MessageTest = (state, message) =>
  isActionable(message) && !isThreadId(message.chatId) && !!getChatInviteLink(getChat(state, message.chatId));

export const canReplyByDoubleClick: MessageTest = (state, message) =>
  canReplyToMessage(state, message) && !isChannelId(message.chatId);

/** How many answers the thread of the message holds, from whoever knows the latest. */
export const getThreadRepliesCount = (state: RootState, message: MessageRecord): number =>
  Math.max(
    getMessageCounters(state, message)?.threadMessageCount ?? 0,
    message.threadState?.lastSeqNo ?? 0,
    getConversation(state, makeThreadId(message))?.last_seqno ?? 0,
  );
