/*
 * Lifts tests for a single message to a whole selection. Reply and pin need exactly one selected
 * message, while forward, remove and copy need every selected message to pass. An empty selection
 * is refused in both cases.
 */
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { RootState } from "#www/state/types.ts";
import { canShareFromChat } from "./chat-rights-by-id.ts";
import {
  canForwardMessage,
  canPinMessage,
  canRemoveMessage,
  canReplyToMessage,
  isCopyableMessage,
  type MessageTest,
} from "./message-permissions.ts";

type SelectionTest = (state: RootState, messages: readonly MessageRecord[]) => boolean;

const forOne =
  (test: MessageTest): SelectionTest =>
  (state, [message, ...others]) =>
    !!message && others.length === 0 && test(state, message);

/**
 * The length check is needed because `every` is true for an empty array.
 */
const forEach =
  (test: MessageTest): SelectionTest =>
  (state, messages) =>
    messages.length > 0 && messages.every(message => test(state, message));

export const canReplySelected = forOne(canReplyToMessage);
export const canPinSelected = forOne(canPinMessage);
export const canForwardSelected = forEach(canForwardMessage);
export const canRemoveSelected = forEach(canRemoveMessage);
export const canCopySelected = forEach(
  (state, message) => isCopyableMessage(message) && canShareFromChat(state, message.chatId),
);
