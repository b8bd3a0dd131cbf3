/*
 * Walks the loaded history of a chat along the links between its messages. The backward walks end
 * at historyStartTs or at the first timestamp that the cache lacks, since nothing is known of what
 * lies behind a hole. The forward step also enters forwarded messages; its result then names the
 * parent, and passing that key back in continues within the same forward. The state is only read
 * here.
 */
import { isLocalTimestamp } from "#www/chats/model/local-timestamp.ts";
import { isSameMessageKey } from "#www/chats/model/message-key.ts";
import {
  getForwardedMessages,
  hasForwardedMessages,
  isEphemeralMessage,
  isReplyMessage,
  isVoiceMessage,
} from "#www/chats/model/message-kinds.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import type { RootState } from "#www/state/types.ts";
import { getChatRegistry, getMessage } from "./message-selectors.ts";

/** The nearest older message that passes; what is not loaded ends the search. */
export function findPreviousMessageKey(
  state: RootState,
  { chatId, timestamp }: MessageKey,
  test: (message: MessageRecord) => boolean,
): MessageKey | undefined {
  const registry = getChatRegistry(state, chatId);
  // The search starts behind the given message, which is not tested itself; if it is not loaded, 0
  // stands for no link.
  let previous = registry?.cache.get(timestamp)?.prevTimestamp ?? 0;
  // Strictly above, so a message exactly at historyStartTs already counts as cleared.
  while (registry && previous > registry.historyStartTs) {
    const message = registry.cache.get(previous);
    if (!message) {
      return undefined;
    }
    if (test(message)) {
      return { chatId, timestamp: previous };
    }
    previous = message.prevTimestamp ?? 0;
  }
  return undefined;
}

/** No hole lies between the two messages. */
export function isLoadedBackTo(state: RootState, chatId: string, timestamp: number, fromTimestamp: number): boolean {
  // An unsent target counts as reached without a look at the registry, even for an unknown chat.
  if (timestamp === fromTimestamp || isLocalTimestamp(timestamp)) {
    return true;
  }
  const registry = getChatRegistry(state, chatId);
  if (!registry) {
    return false;
  }
  // From an unsent message no links are followed; what counts is whether the newest loaded message
  // is also the newest known one.
  if (isLocalTimestamp(fromTimestamp)) {
    return registry.lastTimestamp === registry.lastKnownTimestamp;
  }
  // ephemeralMessages is keyed by the timestamp of a message in the chain, so for an ephemeral
  // target the walk ends at such an entry and not at the target's own timestamp.
  const isTargetEphemeral = isEphemeralMessage(registry.cache.get(timestamp));
  let message = registry.cache.get(fromTimestamp);
  while (message?.prevTimestamp) {
    const previous: number = message.prevTimestamp;
    if (isTargetEphemeral && registry.ephemeralMessages.has(previous)) {
      return true;
    }
    // Nothing below the start of the history can be missing. This comes before the lookup because
    // messages there need not be in the cache.
    if (previous <= registry.historyStartTs) {
      return true;
    }
    // The target has to be loaded as well: from 4000 to 1000 the walk passes 3000 and 2000 and
    // succeeds once 1000 is found in the cache. A missing record ends the loop with false.
    message = registry.cache.get(previous);
    if (message && previous === timestamp) {
      return true;
    }
  }
  return false;
}

export interface NextMessage {
  message?: MessageRecord | undefined;
  /** Something that is not loaded may stand between the two. */
  gap?: boolean;
  /**
   * Set when the message stands inside a forward; it serves as parentKey for the next step.
   */
  parentMessageKey?: MessageKey;
}

const toKey = ({ chatId, timestamp }: MessageRecord): MessageKey => ({ chatId, timestamp });

function getNextInForward(state: RootState, key: MessageKey, parentKey: MessageKey): NextMessage {
  const parent = getMessage(state, parentKey);
  const forwarded = getForwardedMessages(parent);
  // With parts 7 and 8, the key of 7 leads to 8, and that of 8 points past the end. A key that is
  // not found gives -1 + 1, hence the first part.
  const next = forwarded[forwarded.findIndex(message => isSameMessageKey(message, key)) + 1];
  if (next) {
    return isVoiceMessage(next) ? { message: next, gap: false, parentMessageKey: parentKey } : {};
  }
  // After the last part comes the parent's own voice, without a parent key, so the next step goes
  // on in the chat.
  return isVoiceMessage(parent) ? { message: parent, gap: false } : {};
}

/** What plays after a voice message. */
export function getNextMessageInSequence(state: RootState, key: MessageKey, parentKey?: MessageKey): NextMessage {
  if (parentKey) {
    return getNextInForward(state, key, parentKey);
  }
  const cache = getChatRegistry(state, key.chatId)?.cache;
  // 0 stands for no next message, so the end of the loaded history gives an empty result.
  const next = cache?.get(cache.get(key.timestamp)?.nextTimestamp ?? 0);
  if (!next) {
    return {};
  }
  // A reply also holds forwarded messages, but it counts as a message itself. The gap shows when
  // the link back does not lead to the starting message. What comes back here need not be a voice
  // message.
  return hasForwardedMessages(next) && !isReplyMessage(next)
    ? { message: getForwardedMessages(next)[0], gap: false, parentMessageKey: toKey(next) }
    : { message: next, gap: next.prevTimestamp !== key.timestamp };
}
