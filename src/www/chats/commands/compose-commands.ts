import { isForwardOnly } from "#www/chats/model/message-kinds.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { getWrittenText } from "#www/chats/model/message-texts.ts";
import type { SharedMedia } from "#www/chats/model/shared-media.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { canEditMessage, canReplyToMessage, type MessageTest } from "#www/chats/selectors/message-permissions.ts";
import { getChatRegistry, getMessage } from "#www/chats/selectors/message-selectors.ts";
import { expandMentions } from "#www/content/markup/mentions.ts";
import { draftCommitController } from "#www/state/persistence/draft-commit-controller.ts";
import { type ComposeFields, ComposeMode, composeActions } from "#www/state/slices/compose.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { requestMessage } from "./load-history.ts";

/** Whoever turns to something else during an edit goes on with what the composer held before. */
export const leaveEdit =
  (chatId: string): AppThunk =>
  (dispatch, getState) => {
    if (getCompose(getState(), chatId).mode === ComposeMode.EDIT) {
      dispatch(composeActions.clear({ chatId, restorePrevState: true }));
    }
  };

/** The next message to the chat takes these along. */
export const forwardWithMessage =
  (chatId: string, messagesKeys: MessageKey[]): AppThunk =>
  dispatch => {
    dispatch(leaveEdit(chatId));
    dispatch(composeActions.update({ chatId, mode: ComposeMode.FORWARD, messagesKeys }));
  };

/** The next message to the chat holds this picture or file of another one. */
export const shareWithMessage =
  (chatId: string, sharedAsset: SharedMedia): AppThunk =>
  dispatch => {
    dispatch(leaveEdit(chatId));
    dispatch(composeActions.update({ chatId, mode: ComposeMode.SHARE, messagesKeys: undefined, sharedAsset }));
  };

/** The next message that is written answers this one. */
export const replyWithMessage =
  ({ chatId, timestamp }: MessageKey): AppThunk =>
  dispatch => {
    dispatch(leaveEdit(chatId));
    const messagesKeys = [{ chatId, timestamp }];
    dispatch(composeActions.update({ chatId, mode: ComposeMode.QUOTE, messagesKeys, selectionForQuote: undefined }));
  };

/** Answers no more than these words of the message. */
export const replyWithQuote =
  (key: MessageKey, selectionForQuote: ComposeFields["selectionForQuote"]): AppThunk =>
  dispatch => {
    dispatch(replyWithMessage(key));
    dispatch(composeActions.update({ chatId: key.chatId, selectionForQuote }));
  };

/** A draft may answer or take along messages that this client does not hold any more. */
export const requestComposeForwards =
  (chatId: string): AppThunk =>
  (dispatch, getState) => {
    for (const key of getCompose(getState(), chatId).messagesKeys ?? []) {
      if (!getMessage(getState(), key)) void dispatch(requestMessage(key));
    }
  };

/** Puts the message's words into the composer, which keeps what it held until the edit is over. */
export const startMessageEdit =
  ({ chatId, timestamp }: MessageKey): AppThunk =>
  (dispatch, getState) => {
    const message = getMessage(getState(), { chatId, timestamp });
    if (!message || !canEditMessage(getState(), message)) return;
    // The last words may still be in the field alone.
    void draftCommitController.saveDrafts();
    const state = getState();
    const compose = getCompose(state, chatId);
    const users = new Map(message.mentions?.map(user => [user.guid, state.users.get(user.guid) ?? user]));
    dispatch(
      composeActions.update({
        chatId,
        mode: ComposeMode.EDIT,
        messagesKeys: [{ chatId, timestamp }],
        ...expandMentions(getWrittenText(message), users),
        preview: undefined,
        urlPreviewDisabled: message.urlPreviewDisabled,
        important: message.important,
        prevState: compose.mode === ComposeMode.EDIT ? compose.prevState : compose,
        clearToken: {},
      }),
    );
  };

/** Walks from message to message, by default from the newest to older ones, to the first that passes. */
function findMessage(
  state: RootState,
  chatId: string,
  test: MessageTest,
  { from, isNewer = false }: { from?: MessageRecord | undefined; isNewer?: boolean } = {},
): MessageRecord | undefined {
  const registry = getChatRegistry(state, chatId);
  const step = ({ nextTimestamp = 0, prevTimestamp = 0 }: MessageRecord) =>
    registry?.cache.get(isNewer ? nextTimestamp : prevTimestamp);
  let message = from ? step(from) : registry?.cache.get(registry.lastTimestamp);
  while (message && message.timestamp > (registry?.historyStartTs ?? 0)) {
    if (test(state, message)) return message;
    message = step(message);
  }
  return undefined;
}

/** Edits the last message that the user wrote. */
export const editFromCompose =
  (chatId: string): AppThunk<boolean> =>
  (dispatch, getState) => {
    const canEditText: MessageTest = (state, message) => canEditMessage(state, message) && !isForwardOnly(message);
    const message = findMessage(getState(), chatId, canEditText);
    if (message) dispatch(startMessageEdit(message));
    return message !== undefined;
  };

/** The answer goes to the message above or below; below the newest it is no answer any more. */
export const moveReplyTarget =
  (chatId: string, direction: "up" | "down"): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    const { mode, messagesKeys } = getCompose(state, chatId);
    const isReply = mode === ComposeMode.QUOTE;
    if (!isReply && (mode !== ComposeMode.NEW || direction === "down")) return;
    const from = isReply ? getMessage(state, messagesKeys?.[0]) : undefined;
    const next = findMessage(state, chatId, canReplyToMessage, { from, isNewer: direction === "down" });
    if (next) dispatch(replyWithMessage(next));
    else if (direction === "down") {
      dispatch(composeActions.update({ chatId, mode: ComposeMode.NEW, messagesKeys: undefined }));
    }
  };
