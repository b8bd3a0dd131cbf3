/*
 * Declares what the virtual list takes from its owner and what it hands back. The owner supplies
 * items, heights, keys and a row renderer; the list answers with queries for single rows,
 * visibility reports and an imperative handle for scrolling and finding nodes.
 */
import type { ReactNode, Ref, UIEvent } from "react";
import type { Signal } from "#shared/signal/signal.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import type { AriaProps } from "#www/uikit/kit/aria-props.ts";
import type { Props } from "#www/uikit/props.ts";
import type { FarKey } from "#www/uikit/services/focus/list-navigation.ts";

export type GetElement = () => HTMLElement | undefined;

export interface RowHeightQuery<T> {
  item: T;
  index: number;
  items: readonly T[];
  /** The row's element while it is rendered, to be measured. */
  getElement: GetElement;
  viewportWidth: number;
}
/**
 * Asked for rows outside the window too, where getElement yields nothing, so it needs an answer
 * that does not depend on the element. A new function makes the list ask all rows again.
 */
export type GetRowHeight<T> = (query: RowHeightQuery<T>) => number;

export interface RowQuery<T> {
  item: T;
  index: number;
  items: readonly T[];
  /** -1 when no row is active. */
  activeElementIndex: number;
  /** For a row that changed its height. */
  onUpdate: (index: number) => void;
  getRowHeight: GetRowHeight<T>;
  getElement: GetElement;
  isDragging: boolean | undefined;
  isDraggable: boolean | undefined;
}

export interface RowVisibility<T> {
  items: readonly T[];
  /**
   * The first row that is at least partly visible, or -1 while the header is in view; rows
   * rendered beyond the visible ones are not counted.
   */
  begin: number;
  end: number;
  /**
   * The visible share of the first and of the last row, from 0 to 1.
   */
  beginVisibleArea: number;
  endVisibleArea: number;
  viewportItemsCount: number;
  /**
   * "adjust" is the second pass after a list with dynamicHeight has taken its height.
   */
  reason: "props-changed" | "scroll" | "adjust";
}

export interface VirtualListHandle<T = unknown> {
  scrollToElement: (index: number) => void;
  scrollToTop: () => void;
  /** Scrolls as the key says; the rows there are drawn when it returns. */
  turnTo: (key: FarKey) => void;
  scrollIntoViewIfNeeded: (element: Element) => void;
  getFocusableNodes: () => HTMLElement[];
  getFirstVisibleNode: () => HTMLElement | undefined;
  /** Nothing for a row that is not drawn. */
  getRowNode: (index: number) => HTMLElement | undefined;
  onVisibilityChange: Signal<RowVisibility<T>>;
}

export type VirtualListProps<T> = {
  items: readonly T[];
  getRowHeight: GetRowHeight<T>;
  renderRow: (query: RowQuery<T>) => ReactNode;
  getKey: (item: T, index: number) => string | number;
} & Props<{
  /**
   * Four unless given. It also scales how many more rows a fast scroll renders.
   */
  rowsAhead?: number;
  itemsGap?: number;
  /** The list's own height follows its content instead of its container. */
  dynamicHeight?: boolean;
  /**
   * Has an effect on the measured viewport only together with dynamicHeight.
   */
  maxHeight?: number;
  viewportBottomGap?: number;
  /**
   * Only the number inside is passed to the rows, so a new object with the same index does not
   * render them again.
   */
  activeElementIndex?: { index: number };
  renderHeader?: () => ReactNode;
  renderFooter?: () => ReactNode;
  renderEmpty?: () => ReactNode;
  emptyFullscreen?: boolean;
  emptyHeight?: number;
  /**
   * Called after each computation, not just when the answer changes; the same holds for
   * onScrolledBottom.
   */
  onScrolledTop?: (isAtTop: boolean) => void;
  onScrolledBottom?: (isAtBottom: boolean) => void;
  /**
   * Gets the same object as onVisibilityChange, just before it.
   */
  onRecalc?: (visibility: RowVisibility<T>) => void;
  onVisibilityChange?: (visibility: RowVisibility<T>) => void;
  onUpdate?: (item: T, index: number, items: readonly T[], done: () => void) => void;
  onScroll?: (event: UIEvent<HTMLDivElement>) => void;
  onPointerDown?: () => void;
  isDragging?: boolean;
  isDraggable?: boolean;
  droppableRef?: Ref<HTMLDivElement>;
  forwardedRef?: Ref<HTMLDivElement>;
  tabIndex?: number;
  className?: ClassMixin;
  children?: ReactNode;
  ref?: Ref<VirtualListHandle<T>>;
}> &
  Pick<AriaProps, "ARIALabel" | "ARIARoleDescription" | "ARIAKeyShortcuts" | "ARIARole" | "ARIALive">;
