/**
 * Computes where a popup goes from its measured box, its anchor and the visible part of the
 * window. placePopup first takes the spot that the pivot asks for, then corrects the horizontal
 * overflow, then the vertical one, which depends on the left already settled. Coordinates are in
 * one system throughout, and the window is read only when the caller passes no viewport.
 */
export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

export interface Rect extends Box {
  right: number;
  bottom: number;
}

export interface Sides {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

export type PopupPivot = "corner" | "submenu" | "center" | "tooltip";

export interface PopupPlacement extends Rect {
  shouldShowCompact: boolean;
}

/** The window as the placement sees it; read once, so that the rules stay pure. */
export interface PopupViewport {
  scrollLeft: number;
  scrollTop: number;
  clientWidth: number;
  clientHeight: number;
  innerWidth: number;
}

const TOOLTIP_GAP = 8;

export function toRect({ left, top, width, height }: Box): Rect {
  return { left, top, width, height, right: left + width, bottom: top + height };
}

export function readPopupViewport(): PopupViewport {
  const { scrollLeft, scrollTop, clientWidth, clientHeight } = document.documentElement;
  return { scrollLeft, scrollTop, clientWidth, clientHeight, innerWidth: window.innerWidth };
}

function normalizeMargin(margin: number | Partial<Sides>, boxWidth: number, innerWidth: number): Sides {
  const sides =
    typeof margin === "number"
      ? { top: margin, right: margin, bottom: margin, left: margin }
      : { top: 0, right: 0, bottom: 0, left: 0, ...margin };
  // Side margins go when the box cannot fit between them: a box of 390 with margins of 10 needs
  // 410 in a window of 400. Top and bottom margins stay.
  return innerWidth <= boxWidth + sides.left + sides.right ? { ...sides, left: 0, right: 0 } : sides;
}

function getVisibleArea(margin: Sides, viewport: PopupViewport): Rect {
  const left = viewport.scrollLeft + margin.left;
  const top = viewport.scrollTop + margin.top;
  const right = viewport.scrollLeft + viewport.clientWidth - margin.right;
  const bottom = viewport.scrollTop + viewport.clientHeight - margin.bottom;
  return { left, top, right, bottom, width: right - left, height: bottom - top };
}

function getPivotLeft(pivot: PopupPivot, anchor: Rect, width: number): number {
  if (pivot === "submenu") return anchor.right;
  if (pivot === "corner") return anchor.left;
  return anchor.left + (anchor.width - width) / 2;
}

function getPivotTop(pivot: PopupPivot, anchor: Rect, height: number): number {
  if (pivot === "submenu") return anchor.top;
  if (pivot === "corner") return anchor.bottom;
  if (pivot === "tooltip") return anchor.top - height - TOOLTIP_GAP;
  return anchor.top + (anchor.height - height) / 2;
}

export function placePopup(
  box: Box,
  anchor: Rect | undefined,
  margin: number | Partial<Sides>,
  pivot: PopupPivot = "corner",
  containerRect?: Rect,
  avoidAnchor = false,
  viewport: PopupViewport = readPopupViewport(),
): PopupPlacement {
  const sides = normalizeMargin(margin, box.width, viewport.innerWidth);
  const container = containerRect ?? getVisibleArea(sides, viewport);
  let height = Math.min(container.height, box.height);
  let width = Math.min(container.width, box.width);
  // Without an anchor the box's own left and top are the starting point.
  let left = anchor ? Math.max(container.left, getPivotLeft(pivot, anchor, width)) : box.left;
  let top = anchor ? Math.max(container.top, getPivotTop(pivot, anchor, height)) : box.top;
  let shouldShowCompact = false;

  if (left + width >= container.right) {
    left = container.right - width;
    if (pivot === "submenu" && anchor) {
      // A submenu flips to the left of its item only if it fits there whole.
      if (anchor.left - width > container.left) {
        left = anchor.left - width;
      } else {
        shouldShowCompact = true;
        // Keeps a quarter of the item uncovered. For an item at 10 with width 380 and a box of 360
        // in a 400 window, left would be 40; it becomes 10 + 95 = 105 and the width shrinks to
        // 295.
        if ((left - anchor.left) / anchor.width < 0.25) {
          left = anchor.left + Math.round(0.25 * anchor.width);
          width = Math.min(width, container.right + sides.right - left);
        }
      }
    } else {
      // Width was capped to the container above, so this holds just when the box fills it.
      shouldShowCompact = container.width <= width;
    }
  }

  // True when the submenu overlaps its item sideways, being neither flush at its left nor past its
  // right edge.
  const dropsBelow = pivot === "submenu" && anchor !== undefined && left + width !== anchor.left && left < anchor.right;
  if (dropsBelow) top = anchor.bottom;

  if (top + height > container.bottom) {
    const centre = (container.top + container.bottom) / 2;
    if (anchor && anchor.top > centre) {
      // Rising by the height less the item's aligns the bottom edges; the other popups end at the
      // anchor's top.
      const rise = pivot === "submenu" && !dropsBelow ? height - anchor.height : height;
      top = Math.max(anchor.top - rise, sides.top);
    } else {
      top = Math.max(container.bottom - height, sides.bottom);
    }
  }

  // Top equal to the container's top is taken as no room above. An anchor at 20 with height 20 and
  // a box of 80 gives -68, raised to 0, so the tooltip goes to 40 + 8 = 48.
  if (pivot === "tooltip" && anchor && top === container.top) top = anchor.bottom + TOOLTIP_GAP;

  if (avoidAnchor && anchor) {
    // The first anchor edge strictly inside the box becomes its new top, the bottom edge being
    // tried first. A box from 100 to 180 with an edge at 130 keeps 130 to 180.
    const edge = [anchor.bottom, anchor.top].find(value => value > top && value < top + height);
    if (edge !== undefined) {
      height = top + height - edge;
      top = edge;
    }
  }
  return { ...toRect({ left, top, width, height }), shouldShowCompact };
}
