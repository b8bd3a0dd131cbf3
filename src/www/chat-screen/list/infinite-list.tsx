/*
 * Draws the rows from begin to end out of a long list and leaves the arithmetic of scrolling to
 * ListScroller. New rows or a new anchor are planned into a window while rendering; after each
 * commit the scroller measures the result, corrects the position and may ask through show for
 * another window, which leads to another commit until enough is drawn. The window lives in React
 * state, whereas the position is kept in the scroller and written straight to the DOM, so
 * scrolling within the drawn rows needs no new window.
 */
import { Component, createRef, type ReactNode } from "react";
import { flushSync } from "react-dom";
import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import "./infinite-list.css";
import type { ListPlan } from "./list-plan.ts";
import { ListScroller, type ListView, type ScrollerHost } from "./list-scroller.ts";
import type { RowHeightStore } from "./row-heights.ts";
import type { RowWindow } from "./scroll-geometry.ts";
import { listenToScrollInput, listenToThumb } from "./scroll-input.ts";

export interface InfiniteListState extends RowWindow {
  readonly firstVisibleIndex: number;
  readonly lastVisibleIndex: number;
  readonly translateY: number;
  /** Of the first visible row: the height in view and the height hidden above. */
  readonly firstVisibleNodeAreas: readonly [number, number];
  /** Distance from the lower edge of the viewport to the end of the whole list. */
  readonly scrollBottom: number;
  /**
   * Taken from the scroller's followsEnd.
   */
  readonly autoreadEnabled: boolean;
}

/**
 * New values of rows and anchor are recognised by reference: a changed array has to be a new
 * array, and an equal anchor in a new object moves the list again.
 */
export interface InfiniteListProps {
  /** Timestamps, oldest first. */
  readonly rows: readonly number[];
  /**
   * Has to stay the same for a message whose timestamp changes, as the scroller finds the row
   * being read by its key.
   */
  readonly getKey: (row: number) => string | number;
  readonly renderRow: (row: number, index: number) => ReactNode;
  /**
   * Read once, when the scroller is built, like threshold; a later value has no effect on a
   * mounted list.
   */
  readonly heights: RowHeightStore;
  readonly anchor?: HistoryAnchor | undefined;
  /**
   * While false, the last row is not the newest: the list does not follow its end and counts as
   * far from it.
   */
  readonly hasLastItem: boolean;
  /** Part of the viewport, in percent, that is kept drawn above and below it. */
  readonly threshold?: number;
  /**
   * Called after each drawing of the position, also when a change of size caused it; isUserScroll
   * is false then.
   */
  readonly onChange?: (state: InfiniteListState, isUserScroll: boolean) => void;
  /** Stands above the first row. */
  readonly renderHeader?: (() => ReactNode) | undefined;
  readonly renderFooter?: () => ReactNode;
  readonly renderScrollToBottom?: (isVisible: boolean) => ReactNode;
  readonly className?: string;
  readonly ariaLabel?: string;
}

interface State extends ListView {
  readonly scroller: ListScroller;
  readonly isFarFromEnd: boolean;
}

/**
 * In pixels: at 200 the list still counts as near its end, at 201 no longer.
 */
const farFromEnd = 200;

/** Draws a window of rows whose heights differ and change, and keeps what is being read where it stands. */
export class InfiniteList extends Component<InfiniteListProps, State> implements ScrollerHost {
  private readonly viewport = createRef<HTMLDivElement>();
  private readonly container = createRef<HTMLDivElement>();
  private readonly rows = createRef<HTMLOListElement>();
  private readonly track = createRef<HTMLDivElement>();
  private readonly thumb = createRef<HTMLDivElement>();
  private listening = new AbortController();
  private isCommitting = false;

  override state: State = {
    scroller: new ListScroller(this, this.props.heights, this.props.threshold ?? 20),
    rows: [],
    anchor: undefined,
    hasLastItem: false,
    begin: 0,
    end: 0,
    placing: undefined,
    isFarFromEnd: false,
  };

  static getDerivedStateFromProps(
    { rows, anchor, hasLastItem }: InfiniteListProps,
    state: State,
  ): Partial<State> | null {
    // Also runs for the list's own setState calls. There the three values are unchanged, and
    // returning null keeps the window that show has just set.
    if (rows === state.rows && anchor === state.anchor && hasLastItem === state.hasLastItem) return null;
    // The plan is made from the old state, whose rows say which messages were drawn, before the
    // new rows replace them.
    return { ...state.scroller.plan(state, rows, anchor), rows, anchor, hasLastItem };
  }

  override componentDidMount() {
    const [viewport, container, rows] = [this.viewport.current, this.container.current, this.rows.current];
    const [track, thumb] = [this.track.current, this.thumb.current];
    if (!viewport || !container || !rows || !track || !thumb) return;
    const { scroller } = this.state;
    scroller.attach({ viewport, container, rows, track, thumb });
    // An aborted controller stays aborted, so listeners added at a new mount need a new one.
    this.listening = new AbortController();
    const { signal } = this.listening;
    listenToScrollInput(viewport, scroller, signal);
    listenToThumb(track, thumb, scroller.getScrollbarScale, scroller, signal);
    const onFocus = ({ target }: FocusEvent) => {
      if (target instanceof Element && target !== rows && target.matches(":focus-visible")) scroller.reveal(target);
    };
    viewport.addEventListener("focusin", onFocus, { signal });
    // Calls the scroller directly, not this.settle: the observer runs outside a commit, where show
    // has to force the drawing with flushSync.
    const observer = new ResizeObserver(() => scroller.settle());
    observer.observe(viewport);
    observer.observe(container);
    signal.addEventListener("abort", () => observer.disconnect());
    this.settle();
  }

  /** Whether a row has the focus, which would go with it. */
  override getSnapshotBeforeUpdate(): boolean {
    // Asked before the DOM changes; afterwards a removed element has already lost the focus to the
    // body.
    return !!this.rows.current?.contains(document.activeElement);
  }

  override componentDidUpdate(_props: InfiniteListProps, _state: State, hadFocus: boolean) {
    // Puts the focus on the list itself, so that keyboard users keep their place when the focused
    // row leaves the window.
    if (hadFocus && document.activeElement === document.body) this.rows.current?.focus({ preventScroll: true });
    this.settle();
  }

  override componentWillUnmount() {
    this.listening.abort();
    this.state.scroller.detach();
  }

  override render() {
    // Positions are told to assistive technology over the whole list: with begin at 40, the first
    // drawn row is number 41.
    const { rows, begin, end, isFarFromEnd } = this.state;
    const { renderHeader, renderFooter, renderScrollToBottom, renderRow, getKey, className, ariaLabel } = this.props;
    return (
      <div className="ui-InfiniteList">
        <div className="ui-InfiniteList-ScrollContainer" ref={this.viewport} data-scroll-container="">
          <div className="ui-InfiniteList-Container" ref={this.container}>
            {renderHeader && begin === 0 && <div className="ui-InfiniteList-Header">{renderHeader()}</div>}
            <ol className={className} ref={this.rows} aria-label={ariaLabel} tabIndex={-1}>
              {rows.slice(begin, end).map((row, index) => (
                <li
                  key={getKey(row)}
                  className="ui-InfiniteList-Row"
                  aria-posinset={begin + index + 1}
                  aria-setsize={rows.length}
                >
                  {renderRow(row, begin + index)}
                </li>
              ))}
            </ol>
            {renderFooter && <div className="ui-InfiniteList-Footer">{renderFooter()}</div>}
          </div>
        </div>
        <div className="ui-InfiniteList-Bar" aria-hidden="true">
          <div className="ui-InfiniteList-Track" ref={this.track} hidden>
            <div className="ui-InfiniteList-Thumb" ref={this.thumb} />
          </div>
        </div>
        {renderScrollToBottom && (
          <div className="ui-InfiniteList-ScrollToBottom">{renderScrollToBottom(isFarFromEnd)}</div>
        )}
      </div>
    );
  }

  getState(): InfiniteListState {
    const { scroller } = this.state;
    const { first, last, areas } = scroller.getVisibleRows();
    return {
      begin: scroller.content.begin,
      end: scroller.content.end,
      firstVisibleIndex: first,
      lastVisibleIndex: last,
      translateY: scroller.position,
      firstVisibleNodeAreas: areas,
      scrollBottom: scroller.position + scroller.heights.below,
      autoreadEnabled: scroller.followsEnd,
    };
  }

  getView = (): ListView => this.state;

  /**
   * Reads the props at the time of the call, so the scroller sees the getKey of the latest render.
   */
  getKey = (row: number) => this.props.getKey(row);

  show(plan: ListPlan) {
    // Inside a commit React draws at once by itself, and refuses to be asked for it.
    if (this.isCommitting) this.setState(plan);
    else flushSync(() => this.setState(plan));
  }

  onMoved(isUserScroll: boolean) {
    const state = this.getState();
    const isFarFromEnd = this.state.rows.length > 0 && (!this.props.hasLastItem || state.scrollBottom > farFromEnd);
    // The comparison is needed: each update settles and gets back here, so an unconditional
    // setState would never come to rest.
    if (isFarFromEnd !== this.state.isFarFromEnd) this.setState({ isFarFromEnd });
    this.props.onChange?.(state, isUserScroll);
  }

  /**
   * Marks the time inside a commit, so that show uses plain setState; the commit that follows
   * settles again.
   */
  private settle() {
    this.isCommitting = true;
    this.state.scroller.settle();
    this.isCommitting = false;
  }
}
