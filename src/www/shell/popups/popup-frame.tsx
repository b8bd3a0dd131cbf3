/*
 * Renders the box of one popup level, measures it and lets placePopup decide where it stands.
 * Placement runs before paint on opening and again when the box or the window changes size.
 * Content gets its way to close, to ask for a new placement and to learn of the compact view
 * through the context. After visible turns false the frame stays for the closing delay and then
 * calls onClosed.
 */
import { type ReactNode, useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { PopupContextProvider } from "#www/uikit/kit/popup/popup-context.tsx";
import { type PopupPlacement, placePopup, type Rect, type Sides, toRect } from "./place-popup.ts";
import type { PopupLevel } from "./popup-types.ts";
import "./popup-frame.css";

const block = appBlock("popup");
const overlayBlock = appBlock("popup-overlay");
/**
 * Milliseconds between visible turning false and onClosed; the content stays mounted meanwhile.
 */
const closingDuration = 150;
const windowMargin = 8;

export interface PopupFrameProps {
  popup: PopupLevel;
  depth: number;
  onClose: (thisLevelOnly?: boolean) => void;
  onClosed: () => void;
  onCloseSubpopup: () => void;
  children: ReactNode;
}

/**
 * A positive offset pushes its side outwards: left 50 and width 100 with left 4 and right 6 give
 * left 46 and width 110.
 */
function widen(rect: Rect, offset: Partial<Sides> = {}): Rect {
  const { top = 0, right = 0, bottom = 0, left = 0 } = offset;
  return toRect({
    left: rect.left - left,
    top: rect.top - top,
    width: rect.width + left + right,
    height: rect.height + top + bottom,
  });
}

/** Measures one popup, puts it in place and tells when it has gone. */
export function PopupFrame({ popup, depth, onClose, onClosed, onCloseSubpopup, children }: PopupFrameProps) {
  const { bounds, type, pivot = "corner", margin = windowMargin, offset, visible, openId } = popup;
  const boxRef = useRef<HTMLDivElement>(null);
  // Undefined until the first measurement; an anchored box carries the unplaced modifier for that
  // time.
  const [placement, setPlacement] = useState<PopupPlacement>();

  const updatePosition = useCallback(() => {
    const box = boxRef.current;
    // A popup without bounds gets no computed placement.
    if (!box || !bounds) return;
    const { offsetWidth: width, offsetHeight: height } = box;
    const next = placePopup({ left: 0, top: 0, width, height }, widen(bounds, offset), margin, pivot);
    // Returning the previous object lets React skip the render, so a repeated measurement that
    // moves nothing costs none.
    setPlacement(previous =>
      previous?.left === next.left && previous.top === next.top && previous.width === next.width ? previous : next,
    );
  }, [bounds, offset, margin, pivot]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another component under the same frame has another size
  useLayoutEffect(updatePosition, [updatePosition, openId]);

  useEffect(() => {
    const box = boxRef.current;
    if (!box) return;
    // Content can change its size by itself after opening, which the window's resize event does
    // not tell.
    const observer = new ResizeObserver(updatePosition);
    observer.observe(box);
    window.addEventListener("resize", updatePosition);
    return () => {
      observer.disconnect();
      window.removeEventListener("resize", updatePosition);
    };
  }, [updatePosition]);

  const hasContent = popup.component !== undefined;
  useEffect(() => {
    if (visible || !hasContent) return;
    const timer = setTimeout(onClosed, closingDuration);
    // If the popup becomes visible again within the delay, the cleanup drops the timer and
    // onClosed is not called.
    return () => clearTimeout(timer);
  }, [visible, hasContent, onClosed]);

  const shouldShowCompact = placement?.shouldShowCompact ?? false;
  // Memoized so that consumers of the context do not render again whenever the frame does.
  const context = useMemo(
    () => ({
      // The flag matters for a submenu only; at the root the container closes the chain either
      // way.
      close: () => onClose(true),
      closeAll: () => onClose(),
      closeSubpopup: onCloseSubpopup,
      updatePosition,
      visible,
      shouldShowCompact,
      type,
      depth,
    }),
    [onClose, onCloseSubpopup, updatePosition, visible, shouldShowCompact, type, depth],
  );

  // Comes after the hooks, whose order must not change between renders.
  if (!hasContent) return null;
  const closeFromOverlay = () => {
    if (!popup.doNotCloseOnClickToOverlay) onClose();
  };
  // Without bounds no inline style is set at all, and the place is left to the stylesheet.
  const style = bounds && {
    left: placement?.left ?? 0,
    top: placement?.top ?? 0,
    minHeight: popup.minHeight,
    transitionDuration: popup.transition && `${popup.transition.duration}ms`,
  };
  // A tooltip goes by itself when the pointer leaves, so the window stays within reach.
  const hasOverlay = depth === 0 && visible && pivot !== "tooltip";
  // The overlay belongs to the root level alone, so one press on it closes the whole chain. It
  // gets the scrim modifier if the popup has no bounds.
  return (
    <>
      {hasOverlay && (
        // The keyboard closes the popup by Escape; this layer only catches the pointer.
        // biome-ignore lint/a11y/noStaticElementInteractions: see above
        <div
          className={overlayBlock({ scrim: !bounds })}
          onPointerDown={closeFromOverlay}
          onContextMenu={event => event.preventDefault()}
        />
      )}
      <div
        ref={boxRef}
        className={block({
          type,
          anchored: bounds !== undefined,
          unplaced: bounds !== undefined && placement === undefined,
          closing: !visible,
        }).mix(popup.transition?.className)}
        style={style}
        // A menu is drawn beside the page's landmarks and has to be one itself.
        {...(type.startsWith("menu") && { role: "region", "aria-label": i18n("common.more") })}
        data-menu-depth={depth}
      >
        <PopupContextProvider {...context}>{children}</PopupContextProvider>
      </div>
    </>
  );
}
