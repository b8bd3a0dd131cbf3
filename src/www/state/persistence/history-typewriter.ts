/*
 * Spreads polled history over time, with one queue per chat. A push adds to the chat's pending
 * batch; a timer then hands over single messages, and the last one goes out as a history update
 * together with the batch's other fields. The first batch of a chat, and a push with `flushNow`,
 * goes out whole.
 */
import type { HistoryRecord } from "#www/chats/model/conversation-record.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { statePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";

const interval = 250;

/** Feeds the news of a polled chat to the store one by one, as if they had been pushed. */
class ChatTypewriter {
  private pending: HistoryRecord | undefined;
  private hasFlushed = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  get isActive(): boolean {
    return this.timer !== undefined;
  }

  push(history: HistoryRecord, flushNow = false, timestamp?: number): void {
    // Waiting messages stay in front, while the other fields come from the newest history.
    this.pending = { ...history, messages: [...(this.pending?.messages ?? []), ...history.messages] };
    if (flushNow) this.flush(timestamp);
    else if (!this.isActive) this.next();
  }

  private next(): void {
    const [message, ...rest] = this.pending?.messages ?? [];
    if (!this.pending) return;
    // With a, b and c pending after the first flush, a and b go singly 250 ms apart, and c leaves
    // through the flush 250 ms later.
    if (!this.hasFlushed || !message || rest.length === 0) {
      this.flush();
      return;
    }
    // The timer and the shortened queue are set before the dispatch, so a push made during it only
    // appends.
    this.timer = setTimeout(() => {
      this.timer = undefined;
      this.next();
    }, interval);
    this.pending = { ...this.pending, messages: rest };
    getAppStore().dispatch(statePorts.handleIncomingMessage(message));
  }

  private flush(timestamp?: number): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    const history = this.pending;
    this.pending = undefined;
    this.hasFlushed = true;
    if (!history) return;
    const { dispatch, getState } = getAppStore();
    const anchor = { timestamp: timestamp ?? 0, align: "bottom", soft: true } as const;
    dispatch(
      combineActions(
        push => {
          // A missing or zero timestamp leaves the anchor as it is.
          if (timestamp) push(conversationsActions.setAnchor(history.chat_id, anchor));
        },
        sharedActions.updateHistory({ authId: getState().authId, histories: [history], chats: [], users: [] }),
      ),
    );
  }
}

const typewriters = new Map<string, ChatTypewriter>();

export const historyTypewriter = {
  /** Each chat has a queue of its own: the messages of two polled chats must not mix. */
  push(history: HistoryRecord, flushNow = false, timestamp?: number): void {
    const typewriter = typewriters.get(history.chat_id) ?? new ChatTypewriter();
    typewriters.set(history.chat_id, typewriter);
    typewriter.push(history, flushNow, timestamp);
  },
  isActive: (chatId: string): boolean => typewriters.get(chatId)?.isActive ?? false,
};
