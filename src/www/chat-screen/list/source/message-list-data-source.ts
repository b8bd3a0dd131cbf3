/*
 * Holds the list state of one chat and replaces it as the store, the scrolling list and finished
 * requests report. New data either open a page around an anchor, which drops the rows and cancels
 * what is running, or are folded into the rows that are there. A view of the list tells which rows
 * are drawn, so that holes among them are fetched and the reader's place is known on leaving.
 * Changes go through setState, which notifies subscribers only when something differs; destroy
 * alone resets the state silently.
 */
import { Signal } from "#shared/signal/signal.ts";
import type { InfiniteListState } from "#www/chat-screen/list/infinite-list.tsx";
import type { ConversationRecord } from "#www/chats/model/conversation-record.ts";
import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import { isLocalTimestamp } from "#www/chats/model/local-timestamp.ts";
import type { ChatHistoryRegistry } from "#www/state/history/chat-history-registry.ts";
import type { HistoryQuery, HistoryRequest } from "#www/state/history/history-request.ts";
import { createHistoryView, mergeHistoryViews, refreshHistoryViewPending } from "#www/state/history/history-view.ts";
import type { HistoryWindow } from "#www/state/history/history-window.ts";
import { getFirstAnchor, getUnreadMarker, hasUnreadMessages } from "./first-anchor.ts";
import { followHistory } from "./follow-history.ts";
import {
  emptyListState,
  hasGap,
  hasRow,
  initialListState,
  keepUnchanged,
  type MessageListState,
  moveToRow,
  pickMarks,
} from "./list-state.ts";
import { getReadingPosition, getViewedTimestamps, isAnchorShown, isAtEnd } from "./list-view-position.ts";
import type { MessageListAdapter } from "./message-list-adapter.ts";
import { withLineForNews, withoutSeenLine } from "./unread-line.ts";

type Direction = "before" | "after";

/** Rows between the drawn ones and a hole that make it cheaper to drop the far rows than to fetch what is missing. */
const rowsWorthHealing = 4;

/** One message to stand at, not the end of the list wherever that comes to be. */
const isPlace = ({ soft, sticky }: HistoryAnchor) => !soft && !sticky;

/** Decides which messages of a chat have a row, and where the list stands. */
export class MessageListDataSource {
  state: MessageListState = initialListState;
  readonly onChanged = new Signal<MessageListState>();
  readonly onPageRequestStart = new Signal<{ chatId: string }>();
  readonly onPageRequestEnd = new Signal<{ chatId: string; fromCache: boolean; isEmpty: boolean }>();
  /**
   * Running requests by name. An entry goes when its window arrives or when all are cancelled, and
   * while it is there loadMore and healHole do not ask for the same again.
   */
  private readonly requests = new Map<string, HistoryRequest>();
  private registry: ChatHistoryRegistry | undefined;
  private conversation: ConversationRecord | undefined;
  private view: InfiniteListState | undefined;
  /**
   * Set while the list moves to a message: views on the way are ignored until it is shown or the
   * user scrolls, and leaving keeps the stored anchor.
   */
  private waitsForAnchor = false;
  private isWatched = true;

  constructor(
    readonly chatId: string,
    private readonly adapter: MessageListAdapter,
    /** A preview neither marks messages as read nor moves the reader's place. */
    readonly readSuppressed = false,
  ) {}

  readonly subscribe = this.onChanged.subscribe;

  /** Stays the same when a message that was just sent gets its time from the backend. */
  getKey = (timestamp: number): string | number => this.registry?.cache.get(timestamp)?.messageId || timestamp;

  updateData(registry: ChatHistoryRegistry, conversation: ConversationRecord) {
    const before = { registry: this.registry, conversation: this.conversation };
    if (before.registry === registry && before.conversation === conversation) return;
    this.registry = registry;
    this.conversation = conversation;

    const isCleared = before.registry !== undefined && before.registry.historyStartTs !== registry.historyStartTs;
    // Rows from before the new start may be gone, so the list begins again at the newest message,
    // without its old line and highlight.
    if (isCleared) {
      this.openPage({ timestamp: registry.lastKnownTimestamp, align: "bottom", soft: true }, { ...emptyListState });
      return;
    }
    if (before.conversation !== conversation && this.takeConversation(registry, conversation, before.conversation))
      return;
    if (this.state.isLoading || before.registry === registry) return;
    this.followRegistry(registry, before.registry);
  }

  loadMore(direction: Direction) {
    const { registry, state } = this;
    const isReached = direction === "before" ? state.isFirst : state.isLast;
    if (!registry || state.isLoading || isReached || this.requests.has(direction)) return;
    const limit = this.adapter.getHistoryChunkLimit();
    // Towards newer messages the window is named by its end: from 110, with a limit of 20, the
    // offset leads to 130.
    this.request(direction, {
      ...(direction === "before" ? { maxTimestamp: state.beginTs } : { maxTimestamp: state.endTs, offset: limit }),
      limit,
      exclude: true,
    });
  }

  /** Fetches what is missing between two rows, or drops the far one of them. */
  healHole(maxTimestamp: number, minTimestamp: number, index: number) {
    const { registry, state, view } = this;
    if (!registry || isLocalTimestamp(maxTimestamp) || isLocalTimestamp(minTimestamp)) return;
    const confirmed = state.timestamps.length - state.pending;
    // With drawn rows up to an `end` of 30, a hole at 35 drops the rows from 30 on, while one at
    // 34 is still fetched. Rows that wait to be sent are left out of the cut, so that its bounds
    // are timestamps of the backend.
    if (view && index > view.end + rowsWorthHealing) {
      this.cutRows(registry, 0, Math.min(view.end, confirmed));
    } else if (view && index < view.begin - rowsWorthHealing) {
      this.cutRows(registry, view.begin, confirmed);
    } else {
      // Holes that healDrawnHoles finds lie inside the view and come here. The older bound names
      // the request, so the next view does not ask for the same hole while it runs.
      const name = `hole:${minTimestamp}`;
      if (this.requests.has(name)) return;
      this.request(name, { maxTimestamp, minTimestamp, limit: this.adapter.getHistoryChunkLimit() });
    }
  }

  updateView(view: InfiniteListState, isUserScroll = false) {
    if (this.state.isLoading || !this.registry || !this.conversation) {
      this.view = undefined;
      return;
    }
    if (this.waitsForAnchor && !isUserScroll && !isAnchorShown(this.state, view)) return;
    this.waitsForAnchor = false;
    this.view = view;
    this.healDrawnHoles(view);
  }

  /** Messages on the screen that others sent or that have been sent. */
  getViewedTimestamps(): readonly number[] {
    return getViewedTimestamps(this.state, this.view);
  }

  /** Nobody looks at the chat any more. */
  onChatHidden() {
    this.isWatched = false;
  }

  /** The list follows its end again; the line before what is new goes once that was read elsewhere. */
  onChatVisible() {
    this.isWatched = true;
    this.setState(withoutSeenLine(this.state, this.conversation?.last_seen_by_me_timestamp));
  }

  clearHighlight() {
    this.setState({ ...this.state, highlight: undefined });
  }

  /** Remembers the reader's place, or where the list was still on the way to. The next data begin it anew. */
  destroy() {
    this.cancelRequests();
    // Has to come before the reset below, which takes away the rows and the view that the place is
    // read from.
    if (!this.readSuppressed && this.conversation && !this.waitsForAnchor)
      this.adapter.setHistoryAnchor(getReadingPosition(this.state, this.view));
    this.registry = undefined;
    this.conversation = undefined;
    this.view = undefined;
    this.state = initialListState;
  }

  /** True when the list begins anew at another place. */
  private takeConversation(
    registry: ChatHistoryRegistry,
    conversation: ConversationRecord,
    before: ConversationRecord | undefined,
  ): boolean {
    // Here the line comes with the first conversation; a preview also draws it when a chat that
    // was read to the end gets news.
    const isNewlyUnread = this.readSuppressed && before !== undefined && !hasUnreadMessages(before);
    const hasNews = hasUnreadMessages(conversation) && this.adapter.isMember();
    if (!this.state.unreadMarker && hasNews && (!before || isNewlyUnread)) {
      this.setState({ ...this.state, unreadMarker: getUnreadMarker(registry, conversation) });
    }
    // Compared by identity, so a second jump to the same message, with a new object, moves the
    // list again.
    if (before && before.anchor === conversation.anchor) return false;
    // The first anchor depends on the line, which is why that is drawn above.
    const anchor = before ? conversation.anchor : getFirstAnchor(registry, conversation, this.state.unreadMarker);
    if (!anchor) {
      this.setState({ ...this.state, anchor });
      return false;
    }
    const { timestamp, quoteTextFragment } = anchor;
    const highlight = anchor.highlight || quoteTextFragment ? { timestamp, quoteTextFragment } : undefined;
    const { timestamps, isLast } = this.state;
    // With rows 161 to 200 a jump to 170 slides there, while one to 50 opens a new page. A local
    // message has its place at the end, so it needs only the last rows.
    if (before && (timestamps.includes(timestamp) || (isLast && isLocalTimestamp(timestamp)))) {
      this.waitsForAnchor = isPlace(anchor);
      this.setState({ ...this.state, anchor: { ...anchor, scrollBehavior: "smooth" }, highlight });
      return false;
    }
    this.openPage(anchor, { ...this.state, highlight });
    return true;
  }

  private followRegistry(registry: ChatHistoryRegistry, before: ChatHistoryRegistry | undefined) {
    const state = followHistory(this.state, registry, before);
    this.setState(state);
    if (state.isLast && registry.lastKnownTimestamp > state.endTs) this.loadNewMessages(registry);
  }

  private loadNewMessages(registry: ChatHistoryRegistry) {
    // Decided before the news have rows. A sticky anchor already stands at the first unseen
    // message, and later ones must not move it.
    const isUnseen = !this.isWatched && !this.state.anchor?.sticky && isAtEnd(this.state, this.view);
    if (isUnseen) this.setState(withLineForNews(this.state, this.conversation?.last_seen_by_me_timestamp));
    const newest = registry.lastKnownTimestamp;
    // The cancelled request has not moved endTs, so the new one starts at the same place and
    // covers its messages too.
    this.requests.get("newMessages")?.cancel();
    this.request("newMessages", {
      maxTimestamp: newest,
      minTimestamp: this.state.endTs,
      limit: this.adapter.getHistoryChunkLimit(),
      sync: true,
      validate: window => window.endTs === newest,
    });
  }

  private openPage(anchor: HistoryAnchor, state: MessageListState, isRetry = false) {
    const { registry, conversation, chatId } = this;
    if (!registry || !conversation) return;
    // A window that arrives later would be merged into the rows of another place.
    this.cancelRequests();
    this.view = undefined;
    this.waitsForAnchor = isPlace(anchor);
    this.onPageRequestStart.dispatch({ chatId });
    const { historyStartTs, lastKnownTimestamp } = registry;
    const isEmpty = lastKnownTimestamp <= historyStartTs && conversation.last_timestamp <= historyStartTs;
    if (isEmpty) {
      this.waitsForAnchor = false;
      this.onPageRequestEnd.dispatch({ chatId, fromCache: true, isEmpty });
      this.setState(refreshHistoryViewPending(registry, emptyListState));
      return;
    }
    const isBeforeStart = anchor.timestamp <= historyStartTs;
    // A local timestamp means nothing to the backend, and an anchor before the start has found
    // nothing at the first try; both go by the newest message.
    const isAtNewest = isLocalTimestamp(anchor.timestamp) || (isBeforeStart && isRetry);
    const limit = this.adapter.getStartHistoryChunkLimit();
    const request = this.adapter.requestHistory("page", {
      chatId,
      maxTimestamp: isAtNewest ? lastKnownTimestamp : Math.max(anchor.timestamp, historyStartTs),
      limit,
      offset: this.adapter.getHistoryChunkLimit(),
      filter: hasRow,
      // A known chat is drawn with its messages, not after a loading screen.
      sync: true,
    });
    // Entered before populate, which may call back at once and then removes the entry.
    this.requests.set("page", request);
    const isDone = request.populate((window, fromCache, latest) => {
      this.requests.delete("page");
      // Nothing at this place though the chat has messages: one more try at the newest. isRetry
      // keeps it from going round.
      if (window.timestamps.length === 0 && latest.lastKnownTimestamp > latest.historyStartTs && !isRetry) {
        const newest: HistoryAnchor = { timestamp: latest.lastKnownTimestamp, align: "bottom", soft: true };
        this.openPage(isBeforeStart ? anchor : newest, state, true);
        return;
      }
      this.onPageRequestEnd.dispatch({ chatId, fromCache, isEmpty: false });
      const placed = { ...state, isLoading: false, anchor: moveToRow(anchor, window.timestamps) };
      this.setState(createHistoryView(latest, placed, window.timestamps, window.beginTs, window.endTs));
    });
    // Nothing came at once, so the old rows give way to a loading state; the line and the
    // highlight stay for the page to come.
    if (!isDone) this.setState({ ...initialListState, ...pickMarks(state), anchor, isFirst: true, isLast: true });
  }

  private request(name: string, params: Omit<HistoryQuery, "chatId" | "filter">) {
    const request = this.adapter.requestHistory(name, { ...params, chatId: this.chatId, filter: hasRow });
    this.requests.set(name, request);
    request.populate((window: HistoryWindow, _fromCache: boolean, registry: ChatHistoryRegistry) => {
      this.requests.delete(name);
      // Merged into the state of this moment, not that of the request, since other windows may
      // have come in between.
      this.setState(mergeHistoryViews(registry, this.state, window));
    });
  }

  private healDrawnHoles({ begin, end }: InfiniteListState) {
    const { registry, state } = this;
    if (!registry) return;
    for (let index = Math.max(1, begin); index < end; index += 1) {
      const [before = 0, timestamp = 0] = [state.timestamps[index - 1], state.timestamps[index]];
      if (hasGap(registry, before, timestamp)) this.healHole(timestamp, before, index);
    }
  }

  private cutRows(registry: ChatHistoryRegistry, from: number, to: number) {
    const timestamps = this.state.timestamps.slice(from, to);
    const [first = 0, last = 0] = [timestamps[0], timestamps.at(-1)];
    // Windows asked for at the old ends would no longer join the shortened rows.
    this.cancelRequests();
    this.setState(createHistoryView(registry, this.state, timestamps, first, last));
  }

  private cancelRequests() {
    for (const request of this.requests.values()) request.cancel();
    this.requests.clear();
  }

  private setState(next: MessageListState) {
    // keepUnchanged returns the old object when nothing differs, so identity is enough to stay
    // silent.
    const state = keepUnchanged(this.state, next);
    if (state === this.state) return;
    this.state = state;
    this.onChanged.dispatch(state);
  }
}
