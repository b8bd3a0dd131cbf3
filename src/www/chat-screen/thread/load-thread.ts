/*
 * Gets a thread into the store by one of two ways. A known thread id is resolved directly, with
 * its parent message requested if that was not enough; an invitation is first resolved to a chat,
 * in which the thread is then opened. Either way ends in ChatNotFoundError when its target can't
 * be determined or loaded.
 */
import { requestMessage } from "#www/chats/commands/load-history.ts";
import { openThread } from "#www/chats/commands/open-thread.ts";
import { resolveChat } from "#www/chats/commands/resolve-chat.ts";
import { resolveThread } from "#www/chats/commands/resolve-thread.ts";
import { ChatNotFoundError } from "#www/chats/model/chat-access-errors.ts";
import { decodeThreadId } from "#www/chats/model/chat-id.ts";
import type { ThreadView } from "#www/chats/ports.ts";
import { isLoadedThread } from "#www/chats/selectors/thread-selectors.ts";
import { resolveChatTarget } from "#www/state/selectors/resolve-chat-target.ts";
import type { AppThunk } from "#www/state/types.ts";

/** Brings the thread and the message that it is about; an invitation has to lead to the chat first. */
export const loadThread =
  ({ threadId, inviteHash, anchor }: ThreadView): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (threadId) {
      await dispatch(resolveThread(threadId));
      const parentKey = decodeThreadId(threadId);
      // The state is read afresh after each await, so the parent is requested only if resolving
      // left the thread unloaded, and the last check sees the result of both steps.
      if (parentKey && !isLoadedThread(getState(), threadId)) await dispatch(requestMessage(parentKey));
      if (!isLoadedThread(getState(), threadId)) throw new ChatNotFoundError({ threadId });
      return;
    }
    const target = { inviteHash: inviteHash?.hash };
    await dispatch(resolveChat(target));
    // The chat id can be looked up only after resolveChat has finished.
    const chatId = resolveChatTarget(getState(), target);
    // The hash leads to the chat alone; the timestamp picks the message in it, so an invitation
    // without one can't open a thread.
    if (!chatId || !inviteHash?.timestamp) throw new ChatNotFoundError({ inviteHash: inviteHash?.hash });
    dispatch(openThread({ threadData: { chatId, timestamp: inviteHash.timestamp }, timestamp: anchor }));
  };
