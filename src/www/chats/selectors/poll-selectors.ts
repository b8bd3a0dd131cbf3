/*
 * Works out what a poll shows from up to three sources: the stored message, a copy inside a
 * forwarding message, and counters kept apart from both. getPollMessage picks the message and
 * decides whether the poll has ended. getPollState then takes results and choices from the message
 * or the counters, whichever has the higher version.
 */
import { isSameMessageKey } from "#www/chats/model/message-key.ts";
import { isDeletedMessage, isForwardOnly, isPollMessage } from "#www/chats/model/message-kinds.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { makePollState, type PollState } from "#www/chats/model/poll-kind.ts";
import { getPollVersion } from "#www/state/slices/counters.ts";
import type { RootState } from "#www/state/types.ts";
import { getMessage } from "./message-selectors.ts";

export const getMessageCounters = ({ counters }: Pick<RootState, "counters">, { chatId, timestamp }: MessageKey) =>
  counters.get(chatId)?.get(timestamp);

/** A poll, or its copy in a message that forwards it: the copy ends with the poll, the original also with its message. */
export function getPollMessage(
  state: RootState,
  key: MessageKey,
  parentKey?: MessageKey,
): { message: MessageRecord | undefined; completed: boolean } {
  const stored = getMessage(state, key);
  const original = isPollMessage(stored) ? stored : undefined;
  const parent = getMessage(state, parentKey);
  const copy = isForwardOnly(parent) ? parent?.forwarded?.find(message => isSameMessageKey(message, key)) : undefined;
  const isCopyCompleted = !!copy?.data?.poll?.results?.completed;
  // The original wins while it is there, unless only the copy knows that the poll is completed. A
  // deleted original ends the poll although the copy can still be shown.
  return {
    message: copy && (!original || isCopyCompleted) ? copy : original,
    completed: isDeletedMessage(stored) || isCopyCompleted || !!original?.data?.poll?.results?.completed,
  };
}

export function getPollState(state: RootState, key: MessageKey, parentKey?: MessageKey): PollState | undefined {
  const { message, completed } = getPollMessage(state, key, parentKey);
  const poll = message?.data?.poll;
  if (!poll) {
    return undefined;
  }
  const counted = getMessageCounters(state, key)?.poll;
  // Counters must be strictly newer: at version 5 on both sides the message's own results stay, at
  // 6 the counters take over. A poll without results counts as version 0.
  return counted && getPollVersion(counted) > (poll.results?.version ?? 0)
    ? makePollState(poll, counted.results, counted.myChoices, completed || counted.results.completed)
    : makePollState(poll, poll.results, poll.myChoices, completed);
}
