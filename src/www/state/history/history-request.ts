/*
 * Delivers a window of a chat's messages, fetching what the store lacks. `populate` cuts the
 * window from the registry; if it is incomplete and not accepted by `validate`, `fetchMissing`
 * asks for pages and `populate` runs again on the updated store. The number of rounds is limited,
 * after which the window is handed over as it is. Canceling stops the callback, not a fetch under
 * way.
 */
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { statePorts } from "#www/state/ports.ts";
import type { AppStore } from "#www/state/types.ts";
import type { ChatHistoryRegistry } from "./chat-history-registry.ts";
import { collectHistoryWindow, type HistoryWindow, type WindowQuery } from "./history-window.ts";

export interface HistoryPage {
  chatId: string;
  maxTimestamp?: number | undefined;
  minTimestamp?: number | undefined;
  limit: number;
  offset?: number | undefined;
}

export interface HistoryQuery extends WindowQuery {
  chatId: string;
  limit: number;
  /** Accepts a window that is not complete. */
  validate?: ((window: HistoryWindow) => boolean) | undefined;
  /** Calls back before `populate` returns when nothing has to be fetched. */
  sync?: boolean | undefined;
}

export type PopulateCallback = (window: HistoryWindow, fromCache: boolean, registry: ChatHistoryRegistry) => void;

const log = createDebugLogger("ConversationController:HistoryRequest");
/**
 * Passes 0, 1 and 2 may fetch; pass 3 calls back with whatever is there.
 */
const mostFetches = 3;

interface HistoryRequestAdapter {
  getRegistry(chatId: string): ChatHistoryRegistry | undefined;
  fetchMessages(page: HistoryPage): Promise<unknown>;
}

/** A window of messages: from what is held here where that is enough, else with the missing pages fetched first. */
export class HistoryRequest {
  private isCanceled = false;

  constructor(
    readonly name: string,
    private query: HistoryQuery,
    private readonly adapter: HistoryRequestAdapter,
  ) {}

  /** True when nothing had to be fetched. */
  populate(callback: PopulateCallback, pass = 0): boolean {
    const { chatId, validate, sync } = this.query;
    const registry = this.adapter.getRegistry(chatId);
    // Here false comes without a fetch, and the callback is not called either.
    if (this.isCanceled || !registry) return false;
    log("chatId=[%s] %s populate %d", chatId, this.name, pass);
    // The end is measured by the newest message that exists, not by the newest one held; otherwise
    // messages still to be fetched there would go unnoticed.
    const window = collectHistoryWindow({ ...registry, lastTimestamp: registry.lastKnownTimestamp }, this.query);
    if (!window.isFulfilled && !validate?.(window) && pass < mostFetches) {
      this.fetchMissing(window, registry).then(() => this.populate(callback, pass + 1));
      return false;
    }
    // Asked again here, because the request can be canceled between this call and the microtask.
    const finish = () => {
      if (!this.isCanceled) callback(window, pass === 0, registry);
    };
    if (sync) finish();
    else queueMicrotask(finish);
    return true;
  }

  cancel() {
    this.isCanceled = true;
  }

  private async fetchMissing(window: HistoryWindow, registry: ChatHistoryRegistry) {
    const { chatId, maxTimestamp, minTimestamp, limit, offset = 0, exclude } = this.query;
    const needsNewer = !window.isLast && offset > 0 && window.tail < offset;
    // Older messages fill what the newer side leaves free. With a limit of 20 and an offset of 5
    // that is 15, but 18 if the history ends after two newer ones.
    const budget = limit - (window.isLast ? window.tail : offset);
    const needsOlder = !window.isFirst && window.head < budget && maxTimestamp > registry.historyStartTs;
    // Older messages are asked for up to the place itself, which is held here.
    const known = exclude || registry.cache.has(maxTimestamp) ? 1 : 0;
    const pages: HistoryPage[] = [];
    // With nothing found, or with gaps on both sides, one page around the place does for both.
    if (window.beginTs === 0 || (needsNewer && needsOlder)) {
      pages.push({ chatId, maxTimestamp, minTimestamp, limit, offset });
    } else {
      if (needsNewer) pages.push({ chatId, maxTimestamp: window.endTs || maxTimestamp, minTimestamp, limit, offset });
      // If the window begins at 25000 and the place itself is held, the page reaches up to 24999
      // and does not bring 25000 again.
      if (needsOlder)
        pages.push({ chatId, maxTimestamp: (window.beginTs || maxTimestamp) - known, minTimestamp, limit });
    }
    // A page that fails does not reject, so the next pass still runs and the failure uses up one
    // of the fetches.
    await Promise.allSettled(pages.map(page => this.adapter.fetchMessages(page)));
    // Comes after the pages, as their arrival may have moved the start of the history.
    this.leaveClearedPart();
  }

  /** The history was cleared up to the place that was asked for: its first message takes over. */
  private leaveClearedPart() {
    const registry = this.adapter.getRegistry(this.query.chatId);
    if (!registry || registry.historyStartTs < this.query.maxTimestamp) return;
    // With the history cleared up to 8000 and 7000 asked for, the message at 9000 whose
    // predecessor is 8000 becomes the new place for the next pass.
    const first = registry.cache.find(
      ({ prevTimestamp = 0, timestamp }) =>
        timestamp > registry.historyStartTs && prevTimestamp <= registry.historyStartTs,
    );
    if (first) this.query = { ...this.query, maxTimestamp: first.timestamp };
  }
}

export const createHistoryRequest = (store: AppStore, name: string, query: HistoryQuery) =>
  new HistoryRequest(name, query, {
    // Read from the store at each call, so a pass after a fetch sees the messages that it brought.
    getRegistry: chatId => store.getState().messages.chats.get(chatId),
    fetchMessages: page => store.dispatch(statePorts.fetchMessages(page)),
  });
