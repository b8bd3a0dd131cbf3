/*
 * Reports messages as read when they come into view, and sends telemetry about them. For each chat
 * it remembers the timestamps last seen on screen and handles only the messages that are new
 * against them. The click and scroll handlers just record times, which go out with the next
 * telemetry event.
 */
import { ModerationAction } from "#shared/protocol/wire-enums.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

/** Tells the backend what came into view, each message once for as long as it stays there. */
export class ReadMarkerSender {
  readonly #lastSent = new Map<string, ReadonlySet<number>>();
  #lastClick = 0;
  #lastScroll = 0;

  /**
   * An arrow function in a field, like scrollHandler, so it can be passed as a listener without
   * losing this.
   */
  readonly clickHandler = (): void => {
    this.#lastClick = Date.now();
  };

  readonly scrollHandler = (): void => {
    this.#lastScroll = Date.now();
  };

  sendMarker(chatId: string, visible: readonly MessageRecord[]): void {
    const sent = this.#lastSent.get(chatId);
    const added = visible.filter(({ timestamp }) => !sent?.has(timestamp));
    // Replaced even when nothing is new, so messages that left the view are forgotten. With 1 and
    // 2 in view and then 2 and 3, only 3 is handled, and 1 counts as new if it returns.
    this.#lastSent.set(chatId, new Set(visible.map(({ timestamp }) => timestamp)));
    if (added.length === 0) return;

    const moderated = (action: ModerationAction) => added.filter(message => message.moderationAction === action);
    const [hidden, removed] = [moderated(ModerationAction.HIDE), moderated(ModerationAction.DELETE)];
    // Deleted, hidden and removed messages get no read marker.
    const read = added.filter(message => !message.deleted && !hidden.includes(message) && !removed.includes(message));
    if (read.length > 0) {
      // Waits for the connection: nothing else would tell that these were read.
      retry(() => messengerApi.sendReadMarker(chatId, read)).catch(error =>
        logAppError(error, { source: "backend", sourceMethod: "sendReadMarker", additional: { chatId } }),
      );
    }
    const toTimestamps = (messages: readonly MessageRecord[]) => messages.map(({ timestamp }) => timestamp);
    const batch = {
      now: Date.now(),
      chatId,
      messages: toTimestamps(read),
      hiddenMessages: toTimestamps(hidden),
      deletedMessages: toTimestamps(removed),
      lastClick: this.#lastClick,
      lastScroll: this.#lastScroll,
    };
    // Sent also when no message is left to mark as read, since hidden and removed ones are counted
    // too.
    tallyxCounter.params({ event: "readMarker", batch: [batch] });
  }
}

export const readMarkerSender = new ReadMarkerSender();
