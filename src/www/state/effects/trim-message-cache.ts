/*
 * Keeps the number of cached messages near a limit by removing old ones from quiet chats. After an
 * action the effect compares the cached count with the limit and plans one delayed trim at a time;
 * the trim then chooses its messages from the state of that moment. It removes them in batches, so
 * a large excess takes several rounds.
 */
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import type { ChatHistoryRegistry } from "#www/state/history/chat-history-registry.ts";
import { statePorts } from "#www/state/ports.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import type { RootState } from "#www/state/types.ts";
import type { Effect } from "./effect.ts";

/** Messages held beyond those that every chat and the open ones need. */
export const messageCacheLimit = 5000;
const trimBatch = 500;
const trimDelay = 100;

function countReserved({ messages, threads }: RootState): number {
  // No chat id, or a chat without a registry, counts as 0.
  const countCached = (chatId: string | undefined) => (chatId && messages.chats.get(chatId)?.cache.size) || 0;
  return messages.chats.size + countCached(statePorts.getCurrentChatId()) + countCached(threads.activeThreadId);
}

/**
 * With 5600 messages in 300 chats and 200 of them in the current chat, 500 are reserved; the
 * remaining 5100 exceed 5000, so a trim is due. The plain count is tested first to spare the
 * counting.
 */
const isOverfull = (state: RootState): boolean =>
  state.messages.cachedCount > messageCacheLimit &&
  state.messages.cachedCount - countReserved(state) > messageCacheLimit;

function isInUse({ chats, threads }: RootState, chatId: string): boolean {
  if (!chats.has(chatId)) return false;
  return (
    chatId === statePorts.getCurrentChatId() ||
    chatId === threads.activeThreadId ||
    chatTaskScheduler.isChatActive(chatId)
  );
}

/** The oldest messages of the chats that were silent longest. */
function collectUnneeded(state: RootState): MessageKey[] {
  const keys: MessageKey[] = [];
  const byActivity = ([, a]: [string, ChatHistoryRegistry], [, b]: [string, ChatHistoryRegistry]) =>
    a.lastKnownTimestamp - b.lastKnownTimestamp;
  for (const [chatId, { cache, lastTimestamp, pendingIds }] of [...state.messages.chats].sort(byActivity)) {
    if (cache.size <= 1 || isInUse(state, chatId)) continue;
    const pinned = state.chats.get(chatId)?.pinned_timestamp;
    // A typed array sorts by number, where a plain array would compare the timestamps as text and
    // put 10000 before 9000.
    for (const timestamp of Float64Array.from(cache.keys()).sort()) {
      const message = cache.get(timestamp);
      const isNeeded = timestamp === lastTimestamp || timestamp === pinned || message?.isEphemeral;
      // What was not sent exists nowhere else.
      const isUnsent = message !== undefined && !message.version && pendingIds.has(message.messageId);
      if (!message || isNeeded || isUnsent) continue;
      keys.push({ chatId, timestamp });
      if (keys.length >= trimBatch) return keys;
    }
  }
  return keys;
}

let isTrimPlanned = false;

export const trimMessageCache: Effect = (_action, after, _before, getState, dispatch) => {
  if (isTrimPlanned || !isOverfull(after)) return;
  isTrimPlanned = true;
  const trim = () => {
    // Cleared before the dispatch, so that an effect run by the removal itself can plan the next
    // batch.
    isTrimPlanned = false;
    const keys = collectUnneeded(getState());
    // With nothing to remove there is no action, so a store full of needed messages does not set
    // off one trim after another.
    if (keys.length > 0) dispatch(messagesActions.remove(keys, { force: true }));
  };
  taskScheduler.delayed(trim, { timeout: trimDelay });
};
