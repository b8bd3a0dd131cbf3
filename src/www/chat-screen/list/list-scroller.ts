/*
 * Keeps the scroll position of a list of which just a window of rows is drawn. Changes come in two
 * ways: plan picks a window while the host renders, and settle, after the commit, measures it and
 * finds the position that leaves the row being read in place. Scrolling goes through moveBy, which
 * asks the host for more rows where they are missing and then draws. As show leads back into
 * settle, position and content may have changed when it returns.
 */
import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import { canGlideTo, getAnchorIndex, type ListPlan, planAnchor, planEnd, planRows } from "./list-plan.ts";
import { type RowHeightStore, RowHeights } from "./row-heights.ts";
import { coverViewport } from "./row-window.ts";
import { ScrollAnimation } from "./scroll-animation.ts";
import {
  clampPosition,
  findReferenceRows,
  findVisibleRows,
  getAnchorPosition,
  getRowOffset,
  getScrollbar,
  getViewportTop,
  isRendered,
  type MeasuredContent,
  nothingMeasured,
  type RowAnchor,
  type RowWindow,
} from "./scroll-geometry.ts";
import type { ScrollTarget } from "./scroll-input.ts";
import { drawScrollbar, measureContent, type ScrollerElements } from "./scroller-elements.ts";

export interface ListView extends ListPlan {
  readonly rows: readonly number[];
  readonly anchor: HistoryAnchor | undefined;
  readonly hasLastItem: boolean;
}

export interface ScrollerHost {
  getView(): ListView;
  getKey(row: number): string | number;
  /** Draws other rows before it returns. */
  show(plan: ListPlan): void;
  onMoved(isUserScroll: boolean): void;
}

const nearEnd = 200;
const mostPasses = 12;
/** Viewports; a longer way is jumped, without drawing all that lies between. */
const longestWay = 3;

export class ListScroller implements ScrollTarget {
  /**
   * Pixels by which the drawn content reaches below the lower edge of the viewport. It is 0 at the
   * end of that content and grows towards older rows.
   */
  position = 0;
  content: MeasuredContent = nothingMeasured;
  /**
   * Reaching the end sets it. Scrolling away does not clear it, so plan also asks whether the end
   * is near.
   */
  followsEnd = true;
  readonly heights: RowHeights;
  private elements: ScrollerElements | undefined;
  /**
   * Keys of the rows drawn at the last settle, the first one belonging to content.begin.
   */
  private keys: readonly (string | number)[] = [];
  private rows: readonly number[] = [];
  /**
   * The anchor taken last, compared by reference so that it acts once and does not pull the reader
   * back at later updates.
   */
  private anchor: HistoryAnchor | undefined;
  private stickyAnchor: HistoryAnchor | undefined;
  /**
   * The placing already carried out. A window shown with this same object leaves the content where
   * it is; a new object moves it.
   */
  private placed: RowAnchor | undefined;
  private scale = 1;
  private readonly animation = new ScrollAnimation((delta, isUserScroll) => this.moveBy(delta, isUserScroll));

  constructor(
    private readonly host: ScrollerHost,
    heights: RowHeightStore,
    private readonly threshold: number,
  ) {
    this.heights = new RowHeights(heights);
  }

  attach(elements: ScrollerElements) {
    this.elements = elements;
  }

  detach() {
    this.animation.stop();
    this.elements = undefined;
  }

  getScrollbarScale = () => this.scale;

  /** Decides, while rendering, which of the new rows to draw. */
  plan(view: ListView, rows: readonly number[], anchor: HistoryAnchor | undefined): ListPlan {
    // Before the first measurement there is no viewport height, and the window's height stands in
    // for it.
    const viewportHeight = this.content.viewportHeight || window.innerHeight;
    const isNearEnd = view.end === view.rows.length && this.position < nearEnd;
    const followsEnd = this.followsEnd && isNearEnd && view.hasLastItem;
    const now = { ...view, viewportHeight, followsEnd, stickyAnchor: this.stickyAnchor };
    const index = anchor && anchor !== view.anchor ? getAnchorIndex(rows, anchor) : -1;
    if (!anchor || index < 0) return planRows(now, rows);
    // For a glide the same rows stay drawn, even at the end of the list; settle then starts the
    // movement from there.
    if (anchor.scrollBehavior === "smooth" && canGlideTo(view, index))
      return planRows({ ...now, followsEnd: false }, rows);
    return planAnchor({ ...anchor, index }, rows.length, viewportHeight);
  }

  /** Brings the content to its place after anything in it, or the viewport, changed its size. */
  settle() {
    if (!this.elements) return;
    const view = this.host.getView();
    // Set aside before the fields are overwritten, since findPosition compares what was on the
    // screen with what is there now.
    const { content, keys, rows } = this;
    this.takeAnchor(view);
    this.content = measureContent(this.elements, view);
    this.rows = view.rows;
    this.keys = view.rows.slice(view.begin, view.end).map(row => this.host.getKey(row));
    this.heights.follow(view.rows, view);
    this.heights.remember(view, this.content.heights);
    this.position = this.findPosition(view, content, keys, rows);
    // Missing rows are looked for before clamping, as the clamp knows just the drawn content and
    // would cut off a position that more rows make reachable.
    let window = this.cover(this.position);
    if (!window) {
      this.position = clampPosition(this.content, this.position);
      window = this.cover(this.position);
    }
    if (window) {
      // Nothing is recorded as placed yet, so the settle after this drawing applies the placing
      // again, with the added rows measured.
      this.host.show({ ...window, placing: view.placing });
      return;
    }
    this.placed = view.placing;
    this.draw(false);
  }

  scrollBy(delta: number) {
    this.animation.stop();
    this.moveBy(delta);
  }

  glideBy(delta: number) {
    this.animation.glideBy(delta);
  }

  scrollToStart() {
    this.place({ index: 0, align: "top" });
  }

  scrollToEnd() {
    this.animation.stop();
    this.host.show(planEnd(this.rows.length, this.content.viewportHeight));
  }

  /** Moves an element that got the focus into view; the browser cannot, as nothing here scrolls natively. */
  reveal(element: Element) {
    if (!this.elements) return;
    const viewport = this.elements.viewport.getBoundingClientRect();
    const { top, bottom } = element.getBoundingClientRect();
    // An element cut off above, or taller than the viewport, is aligned by its top; otherwise its
    // lower edge is brought in. With a viewport from 0 to 600, one from 580 to 640 scrolls by 40.
    if (top < viewport.top || bottom - top > viewport.height) this.scrollBy(top - viewport.top);
    else if (bottom > viewport.bottom) this.scrollBy(bottom - viewport.bottom);
  }

  private place(anchor: RowAnchor) {
    this.animation.stop();
    this.host.show(planAnchor(anchor, this.rows.length, this.content.viewportHeight));
  }

  private takeAnchor(view: ListView) {
    const { anchor } = view;
    // An anchor whose message is not among the rows is left untaken and tried again at the next
    // settle.
    if (anchor === this.anchor || (anchor && !view.rows.includes(anchor.timestamp))) return;
    this.anchor = anchor;
    this.stickyAnchor = undefined;
    if (!anchor) return;
    this.followsEnd = Boolean(anchor.soft || anchor.sticky);
    if (anchor.sticky) this.stickyAnchor = anchor;
    if (anchor.scrollBehavior === "smooth") this.animation.glideTo(() => this.getDistance(anchor));
  }

  /**
   * The way still to go, signed like the delta of moveBy: from position 500 to a goal of 200 it is
   * 300, towards newer rows. For a row not drawn, the heights between are summed up, so the result
   * may change as rows get measured.
   */
  private getDistance(anchor: HistoryAnchor) {
    const { content, position, heights } = this;
    const found = getAnchorIndex(this.rows, anchor);
    // On the way to a message that was just sent, it gets its time from the backend, and with it another row.
    const index = found < 0 && anchor.soft ? this.rows.length - 1 : found;
    if (index < 0) return 0;
    if (isRendered(content, index)) {
      return position - clampPosition(content, getAnchorPosition(content, { ...anchor, index }, this.rows.length));
    }
    if (index < content.begin) return -getViewportTop(content, position) - heights.sum(index, content.begin);
    return position + heights.sum(content.end, index + 1);
  }

  private findPosition(
    view: ListView,
    before: MeasuredContent,
    keys: readonly (string | number)[],
    rows: readonly number[],
  ): number {
    const { content } = this;
    // A new placing comes first, and without one the row being read is held.
    if (view.placing && view.placing !== this.placed) {
      return this.holdSticky(getAnchorPosition(content, view.placing, view.rows.length));
    }
    // Pins the end when the last row grows: holding a row above it would push the new part out of
    // view.
    const stayedAtEnd = rows === view.rows && before.end === rows.length && this.position <= 1;
    if (stayedAtEnd && view.hasLastItem) return 0;
    // Takes the first reference row that is still drawn, found by key, and gives its former offset
    // back as deltaY. What was added or removed above it therefore does not move it.
    for (const index of findReferenceRows(before, this.position)) {
      const row = this.keys.indexOf(keys[index - before.begin] ?? "");
      if (row < 0) continue;
      const deltaY = getRowOffset(before, this.position, index, "top", "top");
      return getAnchorPosition(content, { index: view.begin + row, align: "top", deltaY }, view.rows.length);
    }
    return this.position;
  }

  private holdSticky(position: number) {
    const { content, stickyAnchor } = this;
    const index = stickyAnchor ? getAnchorIndex(this.rows, stickyAnchor) : -1;
    if (!isRendered(content, index)) return position;
    // The offset is positive once the top of the first new row has gone above the viewport. Until
    // then the end is kept; after that the row is held at the top and the list stops following.
    if (getRowOffset(content, position, index, "top", "top") <= 0) return position;
    this.stickyAnchor = undefined;
    this.followsEnd = false;
    return getAnchorPosition(content, { index, align: "top" }, this.rows.length);
  }

  /** What to draw when rows are missing. Those that are too far away leave with the next change, not for themselves. */
  private cover(position: number): RowWindow | undefined {
    const { content } = this;
    // With a viewport of 600 px and a threshold of 20, rows are kept ready for 120 px on either
    // side.
    const margin = (content.viewportHeight / 100) * this.threshold;
    const window = coverViewport(content, position, this.rows.length, margin, this.heights.estimate);
    return window.begin >= content.begin && window.end <= content.end ? undefined : window;
  }

  private moveBy(delta: number, isUserScroll = true) {
    // A positive delta leads to newer rows and so makes the position smaller.
    let goal = this.position - delta;
    for (let pass = 0; pass < mostPasses; pass += 1) {
      this.position = clampPosition(this.content, goal);
      // The part of the way that the drawn content cannot give. With 50 px left below and a delta
      // of 300, the goal is -250 and so is this.
      const beyond = goal - this.position;
      if (Math.abs(beyond) > longestWay * this.content.viewportHeight && this.jumpBy(beyond)) return;
      const window = this.cover(goal);
      if (!window) break;
      this.host.show({ ...window, placing: this.placed });
      // Rows added below change the position, as it counts from the end of the drawn content. If
      // 400 px were added in the example, the position is 400 and the new goal 150.
      goal = this.position + beyond;
    }
    if (this.position < 1 && this.host.getView().hasLastItem) this.followsEnd = true;
    this.draw(isUserScroll);
  }

  /**
   * Walks from the edge of the drawn rows by estimated heights and shows the row it gets to.
   * Returns false where no rows are left that way, and moveBy goes on as usual.
   */
  private jumpBy(beyond: number): boolean {
    const { content, rows, heights } = this;
    const isOlder = beyond > 0;
    let index = isOlder ? content.begin : content.end - 1;
    const edge = isOlder ? 0 : rows.length - 1;
    if (index === edge) return false;
    let left = Math.abs(beyond);
    while (index !== edge && left > 0) {
      index += isOlder ? -1 : 1;
      left -= heights.estimate(index);
    }
    // The last row usually goes too far. For 2000 px and rows of 90, 23 rows make 2070, so the row
    // is placed 70 px beyond the edge; at the end of the list nothing is left over.
    const overshoot = Math.max(0, -left);
    this.host.show(
      planAnchor(
        { index, align: isOlder ? "top" : "bottom", deltaY: isOlder ? overshoot : -overshoot },
        rows.length,
        content.viewportHeight,
      ),
    );
    return true;
  }

  private draw(isUserScroll: boolean) {
    if (!this.elements) return;
    const { content, position, heights } = this;
    const pixel = 1 / window.devicePixelRatio;
    // Rounds to device pixels: at a ratio of 2, 10.3 becomes 10.5. The position itself stays
    // unrounded, so small steps do not add up to an error.
    this.elements.container.style.transform = `translate3d(0, ${Math.round(position / pixel) * pixel}px, 0)`;
    const scrollbar = getScrollbar(content, position, heights.above, heights.below, content.viewportHeight);
    drawScrollbar(this.elements, scrollbar);
    this.scale = scrollbar?.scale ?? 1;
    // Comes last, because the host reads the position back from here for its own state.
    this.host.onMoved(isUserScroll);
  }

  getVisibleRows = () => findVisibleRows(this.content, this.position);
}
