/*
 * Opens threads, and sorts out whether an id means a thread or a chat. openThread works out the
 * thread id, sets the anchor, and opens the view at once when the parent chat is in the store;
 * otherwise it has the parent added first and opens the view from the callback. openThreadById
 * decodes an id and takes the same path, while openChatOrThread sends ids of ordinary chats to
 * navigateToChat.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { decodeThreadId, isThreadId, makeThreadId } from "#www/chats/model/chat-id.ts";
import type { ThreadData } from "#www/chats/model/chat-record.ts";
import { getCurrentChatId, type NavigationHit, navigateToChat } from "#www/chats/navigation/navigate.ts";
import { chatsPorts } from "#www/chats/ports.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { hasUnreadThreadMentions, hasUnreadThreadMessages } from "#www/chats/selectors/thread-selectors.ts";
import { chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import { processAddedChat } from "#www/state/controllers/process-added-chat.ts";
import { asideActions } from "#www/state/slices/aside.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

interface ThreadInvitation {
  hash: string;
  timestamp?: number | undefined;
}

export interface ThreadToOpen {
  threadData?: ThreadData | undefined;
  /** The message in the thread to begin at. */
  timestamp?: number | undefined;
  /** Closes the thread when it is open already. */
  toggle?: boolean;
  inviteHash?: ThreadInvitation | undefined;
  hit?: NavigationHit | undefined;
}

function findThreadId(state: RootState, { threadData, inviteHash }: ThreadToOpen): string | undefined {
  if (threadData) {
    return makeThreadId(threadData);
  }
  // An invitation yields a thread id only when its hash is already mapped to a chat and it names a
  // timestamp. Otherwise the result is undefined, and openThread goes on with the hash alone.
  const chatId = inviteHash && state.chatsMeta.inviteHashToChatId.get(inviteHash.hash);
  return chatId && inviteHash.timestamp ? makeThreadId({ chatId, timestamp: inviteHash.timestamp }) : undefined;
}

function logOpening(state: RootState, threadId: string, { threadData, timestamp, hit }: ThreadToOpen): void {
  // The unread flags and the replies are worked out from threadData, so an opening by invitation
  // alone is not logged.
  if (threadData) {
    hit?.("navigate", {
      type: "thread",
      threadId,
      anchor: timestamp,
      hasUnreadMentions: hasUnreadThreadMentions(state, threadId, threadData),
      hasUnread: hasUnreadThreadMessages(state, threadId, threadData),
      hasReplies: !!getMessage(state, threadData)?.threadState?.lastSeqNo,
    });
  }
}

/** Opens a thread beside its chat. */
export const openThread =
  (thread: ThreadToOpen): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { threadData, timestamp, toggle, inviteHash } = thread;
    const threadId = findThreadId(state, thread);
    if (!threadId && !inviteHash) {
      return;
    }
    if (threadId) {
      logOpening(state, threadId, thread);
      const isActive = state.threads.activeThreadId === threadId;
      // Closing comes before the anchor is set, so a toggle does not move the thread's position.
      if (toggle && isActive) {
        dispatch(asideActions.closeLast());
        return;
      }
      if (timestamp) {
        dispatch(conversationsActions.setAnchor(threadId, { timestamp, align: "top", highlight: true }));
      }
      // For a thread that is already active the new anchor is enough; the view is not opened
      // again.
      if (isActive) {
        return;
      }
    }
    const parentId = decodeThreadId(threadId ?? "")?.chatId;
    const parentHash = threadData && getChat(state, threadData.chatId)?.invite_hash;
    // The parent chat's own hash wins over the invitation passed in, and is then paired with the
    // thread's timestamp.
    const invitation = parentHash ? { hash: parentHash, timestamp: threadData.timestamp } : inviteHash;
    // With a known id the anchor has been set on the conversation above. The view gets it only
    // while there is no id to set it under.
    const anchor = threadId ? undefined : timestamp;
    const open = () => dispatch(chatsPorts.openThreadView({ threadId, inviteHash: invitation, anchor }));
    // Without a parent id there is no chat to add, so the view opens with the invitation alone.
    if (!parentId || getChat(state, parentId)) {
      open();
      return;
    }
    // Called with undefined when the parent has been added; any other value is an error, and the
    // thread stays closed.
    const callback = (error: unknown) => {
      if (error === undefined) {
        open();
      } else {
        toastService.showError(error, i18n("error.request"));
      }
    };
    const added = { chatId: parentId, inviteHash: invitation?.hash, source: "open_thread", callback };
    processAddedChat({ dispatch, getState }, added);
  };

/**
 * An id that does not decode leaves threadData undefined, and openThread then returns without
 * doing anything.
 */
export const openThreadById = (threadId: string, timestamp?: number, hit?: NavigationHit): AppThunk =>
  openThread({ threadData: decodeThreadId(threadId), timestamp, hit });

export const openChatOrThread =
  (chatId: string, hit?: NavigationHit): AppThunk =>
  (dispatch, getState) => {
    if (isThreadId(chatId)) {
      // Without this check, choosing the active thread again would log another opening.
      if (getState().threads.activeThreadId !== chatId) {
        dispatch(openThreadById(chatId, undefined, hit));
      }
    } else if (getCurrentChatId() !== chatId && !chatTaskScheduler.isChatActive(chatId)) {
      navigateToChat({ chatId }, hit);
    }
  };
