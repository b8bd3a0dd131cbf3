/*
 * Brings a message into view by storing an anchor for its chat and then opening that chat when
 * needed. Threads are opened through their own command, other chats through navigation. The
 * commands for the last message and the first unread mention work out a timestamp and leave the
 * rest to goToMessage; without a timestamp they do nothing.
 */
import { isThreadId } from "#www/chats/model/chat-id.ts";
import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import { type NavigationHit, navigateToChat } from "#www/chats/navigation/navigate.ts";
import { getConversation, getFirstMentionTimestamp } from "#www/chats/selectors/conversation-selectors.ts";
import { getLastMessage } from "#www/chats/selectors/message-selectors.ts";
import { chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import type { AppThunk } from "#www/state/types.ts";
import { openThreadById } from "./open-thread.ts";

export interface MessageTarget extends Pick<HistoryAnchor, "timestamp" | "soft" | "quoteTextFragment"> {
  chatId: string;
  align?: HistoryAnchor["align"] | undefined;
  highlight?: boolean | undefined;
  /** Navigates also when the chat is open: the address holds another one, or the message itself. */
  forceRedirect?: boolean | undefined;
  redirect?: boolean | undefined;
  hit?: NavigationHit | undefined;
}

/** Brings a message into view, and its chat first where that is not open. */
export const goToMessage =
  (target: MessageTarget): AppThunk =>
  dispatch => {
    const { chatId, timestamp, align = "bottom", highlight = true, soft, quoteTextFragment } = target;
    // Set before any navigation, so that the anchor is already in the state when the chat opens.
    dispatch(conversationsActions.setAnchor(chatId, { timestamp, align, highlight, soft, quoteTextFragment }));
    // For a chat that is already active the anchor alone is enough, unless the caller forces the
    // navigation.
    if (!target.forceRedirect && chatTaskScheduler.isChatActive(chatId)) return;
    if (isThreadId(chatId)) {
      dispatch(openThreadById(chatId, timestamp, target.hit));
    } else {
      const options = { chatId, replace: true, redirect: target.redirect, logParams: { source: "go_to_message" } };
      navigateToChat(options, target.hit);
    }
  };

export const scrollToLastMessage =
  (chatId: string): AppThunk =>
  (dispatch, getState) => {
    const loaded = getLastMessage(getState(), chatId, true)?.timestamp ?? 0;
    // The newest message may not be loaded yet, so the later of the two timestamps wins: 100
    // loaded and 140 in the conversation give 140. When both are missing the result is 0 and
    // nothing happens.
    const timestamp = Math.max(loaded, getConversation(getState(), chatId)?.last_timestamp ?? 0);
    if (timestamp) dispatch(goToMessage({ chatId, timestamp, highlight: false, soft: true }));
  };

export const goToFirstUnreadMention =
  (chatId: string): AppThunk =>
  (dispatch, getState) => {
    const timestamp = getFirstMentionTimestamp(getState(), chatId);
    // Keeps the default highlight, unlike the jump to the last message, and puts the mention at
    // the top.
    if (timestamp) dispatch(goToMessage({ chatId, timestamp, align: "top" }));
  };
