/*
 * Effects that keep chats, threads and composers consistent after an action. They take the
 * affected ids from the action's feedback, compare the states before and after where a change
 * matters, and answer through ports, the last message controller or further actions. Several of
 * those actions are delayed, so that they are dispatched apart from the one that caused them.
 */
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { isChatMember } from "#www/chats/model/chat-model.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { chatsLastMessageController } from "#www/state/controllers/chats-last-message-controller.ts";
import { statePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { asideActions } from "#www/state/slices/aside.ts";
import { chatListActions } from "#www/state/slices/chat-list.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { combineActions, isActionOf, reduceActions } from "#www/state/toolkit/actions.ts";
import type { RootState } from "#www/state/types.ts";
import type { Effect } from "./effect.ts";

const firstRows = 60;

/**
 * For a thread the parent chat is looked up as well, since isChatMember takes both; for other
 * chats the second argument is undefined.
 */
const isMember = (state: RootState, chatId: string): boolean => {
  const chat = state.chats.get(chatId);
  return isChatMember(chat, chat?.threadData && state.chats.get(chat.threadData.chatId));
};

/** Whoever has left a chat can no longer send what they were writing there. */
export const clearComposersOfLeftChats: Effect = ({ $feedback }, after, before, _getState, dispatch) => {
  const { changedChatIds, removedThreadIds } = $feedback;
  if (after.compose.size === 0 || changedChatIds.size + removedThreadIds.size === 0) return;
  // A chat may be in both sets but is cleared once. Only a change from member to non-member
  // counts, so text in a chat that the user had not joined before is left alone.
  const left = [...new Set([...changedChatIds, ...removedThreadIds])].filter(
    chatId => after.compose.has(chatId) && isMember(before, chatId) && !isMember(after, chatId),
  );
  if (left.length === 0) return;
  const clear = () => {
    for (const chatId of left) dispatch(composeActions.clear({ chatId, restorePrevState: false }));
  };
  taskScheduler.delayed(clear, { timeout: 5 });
};

/** Asks for the last messages of the rows that are about to be drawn. */
export const loadLastMessages: Effect = (action, after, before) => {
  // The synchronization may be one part of a combined action, so the parts are searched and not
  // just the outer type.
  const hasSynchronized = reduceActions(
    [action],
    (found, part) => found || isActionOf(sharedActions.bootstrapSync, part),
    false,
  );
  if (hasSynchronized || after.currentOrgId !== before.currentOrgId) {
    for (const chatId of statePorts.getFirstChatIds(after, firstRows)) chatsLastMessageController.subscribe(chatId);
  }
  // Cancelling comes after subscribing: a chat among the first rows whose last message arrived
  // with this very action is not asked for in vain.
  const { loadedLastMessageChatIds, removedChats } = action.$feedback;
  for (const chatId of loadedLastMessageChatIds) chatsLastMessageController.cancel(chatId);
  for (const chatId of removedChats) chatsLastMessageController.cancel(chatId);
};

/** An open chat would be read again at once: whoever marks it as unread leaves it. */
export const leaveUnseenChats: Effect = ({ $feedback }, after, _before, _getState, dispatch) => {
  for (const chatId of $feedback.unseenChats) {
    if (isThreadId(chatId)) {
      if (chatId === after.threads.activeThreadId) dispatch(asideActions.closeAll());
      return;
    }
    if (chatId === statePorts.getCurrentChatId()) statePorts.leaveCurrentChat();
  }
};

export const removeThreads: Effect = ({ $feedback }, after, _before, _getState, dispatch) => {
  const { removedThreadIds } = $feedback;
  if (removedThreadIds.size === 0) return;
  if (removedThreadIds.has(after.threads.activeThreadId ?? "")) {
    // The shorter timeout, 5 against 10 below, closes the open thread before it is taken out of
    // the store.
    taskScheduler.delayed(() => dispatch(asideActions.closeLast()), { timeout: 5 });
  }
  // One combined action for all threads, so the middleware and its effects run once and not once
  // for each thread.
  const remove = () =>
    dispatch(
      combineActions(push => {
        for (const threadId of removedThreadIds) push(sharedActions.removeChat(threadId));
      }),
    );
  taskScheduler.delayed(remove, { timeout: 10 });
};

export const reportRemovedFromFolder: Effect = ({ $feedback }, after, _before, _getState, dispatch) => {
  // Removals are kept by organization, and only those of the current one are reported; without a
  // current one the default id is the key.
  const chatIds = $feedback.removedFromFolderChatIds.get(after.currentOrgId || defaultOrgId);
  if (!chatIds?.size) return;
  taskScheduler.delayed(() => dispatch(chatListActions.removedFromFolder(chatIds)), { timeout: 0 });
};
