/*
 * Sends a vote on a poll and then fetches the counters of that one message, so that the shown
 * numbers can follow. Both steps retry their request and handle its failure themselves, so callers
 * can await the vote without a catch.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/**
 * A failure here is logged without a toast, as the vote itself has already gone through.
 */
const refreshCounters =
  (key: MessageKey, isForwarded: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { chatId, timestamp } = key;
    const inviteHash = getRequestInviteHash(getState(), chatId);
    // Equal bounds and a limit of 1 narrow the range to the message at this timestamp.
    const range = {
      chatId,
      inviteHash,
      maxTimestamp: timestamp,
      minTimestamp: timestamp,
      limit: 1,
      translationFor: [],
    };
    try {
      const counters = await retry(() => messengerApi.requestCounters(range), { cancelInOffline: !isForwarded });
      dispatch(sharedActions.updateCounters([counters], isForwarded, "fetchPollCounters"));
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "Poll:updatePollData", additional: { messageKey: key } });
    }
  };

/** `parentKey` names the message that forwards the poll. Without answers the vote is taken back. */
export const votePollMessage =
  (key: MessageKey, answers: number[], parentKey?: MessageKey): AppThunk<Promise<void>> =>
  async dispatch => {
    try {
      await retry(() => messengerApi.setVote(key, answers, parentKey));
      // Not awaited, so the caller's promise settles without waiting for the counters. A failed
      // vote skips this line.
      void dispatch(refreshCounters(key, parentKey !== undefined));
    } catch (error) {
      const additional = { messageKey: key, parentMessageKey: parentKey };
      logAppError(error, { source: "backend", sourceMethod: "votePollMessage", additional });
      toastService.showError(error, i18n("error.default"));
    }
  };
