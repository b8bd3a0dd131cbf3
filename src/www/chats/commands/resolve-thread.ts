/*
 * Opens the thread under a message, either from the backend or as a local chat that nobody has
 * answered in yet. resolveThread checks access to the parent chat first, then asks for the
 * thread's history; only a not-found answer leads on to startThread, which builds the chat from
 * the parent message and the parent's relations and stores it. syncThread runs apart from this
 * path and replaces a stored thread once its relations have moved on. The store is the shared
 * state, so it is read again after requests.
 */
import { LoggableError } from "#shared/errors/loggable-error.ts";
import { ChatAccessDeniedError, ChatNotFoundError } from "#www/chats/model/chat-access-errors.ts";
import { decodeThreadId } from "#www/chats/model/chat-id.ts";
import { withChatDefaults } from "#www/chats/model/chat-model.ts";
import type { ChatRelationsRecord } from "#www/chats/model/chat-record.ts";
import { canRead, makeRelations } from "#www/chats/model/chat-relations.ts";
import { ChatRight, rightsToMask } from "#www/chats/model/chat-rights.ts";
import { canUseThreads } from "#www/chats/selectors/chat-capabilities.ts";
import { getChat, getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { canWriteInThread } from "#www/chats/selectors/message-permissions.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { loadChatHistory, requestMessage } from "./load-history.ts";
import { storeNewChat } from "./store-new-chat.ts";

/** Makes the thread of a message known; one without answers exists only here until somebody writes in it. */
export const resolveThread =
  (threadId: string, limit?: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const threadData = decodeThreadId(threadId);
    // An id that cannot be decoded and a parent chat that the user may not read end in the same
    // error.
    if (!threadData || !canRead(getChat(getState(), threadData.chatId))) {
      throw new ChatAccessDeniedError({ threadId });
    }
    // A thread already in the store is left as it is, without a request.
    if (getChat(getState(), threadId)) {
      return;
    }
    try {
      await dispatch(loadChatHistory(threadId, undefined, limit));
    } catch (error) {
      // Only "not found" means that the thread has no answers yet. Starting one after some other
      // failure would put an empty local thread in place of a real one.
      if (!(error instanceof ChatNotFoundError)) {
        throw error;
      }
      await dispatch(startThread(threadId, threadData));
    }
  };

/**
 * The bits that startRelations clears from the parent's rights before it adds WRITE. A parent with
 * JOIN and LEAVE but no WRITE thus yields a thread with WRITE and neither of the two.
 */
const membership = rightsToMask([ChatRight.JOIN, ChatRight.LEAVE]);

/**
 * A thread can be followed from its first answer on; until then there is nothing to compare its relations with. Only
 * who may write in it gets here, and subscribers of a channel may do so in threads alone.
 */
const startRelations = ({ rights, role }: ChatRelationsRecord): ChatRelationsRecord =>
  makeRelations((rights & ~membership) | rightsToMask([ChatRight.WRITE]), 0, role);

const startThread =
  (threadId: string, parentKey: { chatId: string; timestamp: number }): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!getMessage(getState(), parentKey)) {
      await dispatch(requestMessage(parentKey));
    }
    // Taken after the request, because a state read before it would lack a message that has just
    // been loaded.
    const state = getState();
    const message = getMessage(state, parentKey);
    const parent = getChat(state, parentKey.chatId);
    // Without the message, its chat or the right to write there is nothing to start, so the thread
    // counts as not found.
    if (!message || !parent || !canWriteInThread(state, message)) {
      throw new ChatNotFoundError({ threadId });
    }
    if (!canUseThreads(state, parentKey.chatId)) {
      throw new ChatAccessDeniedError({ threadId });
    }
    const chat = withChatDefaults({
      chat_id: threadId,
      version: -1,
      relations: startRelations(parent.relations),
      organization_ids: parent.organization_ids,
      threadParentMessage: message,
    });
    dispatch(storeNewChat(chat));
  };

/** Fetches a thread anew whose relations changed; an answer from before the change does not count. */
export const syncThread =
  (threadId: string, expectedVersion: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      const inviteHash = getRequestInviteHash(getState(), threadId);
      const thread = await retry(() => messengerApi.getChat({ chatId: threadId, inviteHash }));
      // A missing thread counts as version -1, below any expected version from 0 up. With 5
      // expected, an answer of 4 is logged and leaves the store alone, while 5 is stored.
      const currentVersion = thread?.relations.version ?? -1;
      if (!thread || currentVersion < expectedVersion) {
        const additional = { currentVersion, expectedVersion };
        throw new LoggableError("Thread relations is not sync with chat", { additional });
      }
      dispatch(chatsActions.addChat(thread));
    } catch (error) {
      // The error ends here, so the promise resolves even when nothing was updated.
      logAppError(error, { sourceMethod: "syncThread" });
    }
  };
