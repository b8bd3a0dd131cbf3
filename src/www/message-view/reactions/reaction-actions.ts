/*
 * Talks to the backend about the user's own reaction to a message. One thunk fetches it and writes
 * it into the stored message; the other sends or removes a reaction and leaves the store alone.
 * Both log failures instead of throwing, so callers need not handle a rejected promise.
 */
import { isThreadId } from "#www/chats/model/chat-id.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getChatTypeForLog } from "#www/chats/selectors/chat-kinds.ts";
import { getChat, getParentChat, getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getMyReaction } from "#www/chats/selectors/reaction-selectors.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import type { UiHit } from "#www/foundations/ui-logger/ui-logger.tsx";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

/** Messages of a page come without the user's own reactions. */
export const fetchMyReaction =
  ({ chatId, timestamp }: MessageKey): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      const inviteHash = getRequestInviteHash(getState(), chatId);
      const myReaction = await messengerApi.getMyReactions(chatId, timestamp, inviteHash);
      // Read after the request, not before: the message may have changed or gone while waiting,
      // and spreading an older copy would undo such changes.
      const message = getMessage(getState(), { chatId, timestamp });
      // Undefined, null and 0 all mean no reaction here, so a change from undefined to 0 causes no
      // write to the store.
      if (!message || (message.myReaction || 0) === (myReaction || 0)) return;
      // A new object, because the stored message must not be changed in place.
      const updated = { ...message, myReaction };
      dispatch(sharedActions.replaceMessages([updated], getState().authId, { force: true }, "fetchMyReaction"));
    } catch (error) {
      const additional = { chatId, timestamp };
      logAppError(error, { source: "backend", sourceMethod: "updateMyReaction", additional });
    }
  };

/** A reaction chosen again is taken back. The list hears of the change from the backend. */
export const toggleReaction =
  (key: MessageKey, type: number, hit: UiHit): AppThunk<Promise<void>> =>
  async (_dispatch, getState) => {
    const { chatId, timestamp } = key;
    const state = getState();
    // Decided once, before the request, so that the logged event, the call and the error source
    // agree with each other.
    const isMine = getMyReaction(state, key) === type;
    const inThread = isThreadId(chatId);
    // A chat with a parent, such as a thread, is logged with the type of its parent; without one,
    // the chat's own id is used.
    const logChatId = getParentChat(state, getChat(state, chatId))?.chat_id ?? chatId;
    // Logged before the request, so the event counts the user's choice even when the backend call
    // fails.
    hit(isMine ? "unset_reaction" : "set_reaction", { type, chatType: getChatTypeForLog(state, logChatId), inThread });
    try {
      if (isMine) await messengerApi.removeReaction(chatId, timestamp, type);
      else await messengerApi.sendReaction(chatId, timestamp, type);
    } catch (error) {
      // Names the call that failed, since both share this handler: taking a reaction back gives
      // "toggleReaction:removeReaction".
      const sourceMethod = `toggleReaction:${isMine ? "removeReaction" : "sendReaction"}`;
      logAppError(error, { source: "backend", sourceMethod, additional: { chatId, timestamp } });
    }
  };
