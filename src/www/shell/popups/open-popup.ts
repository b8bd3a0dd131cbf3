/*
 * Turns a descriptor and a target into a popup record and dispatches it to the popup slice.
 * openPopup works out the anchor rectangle and the theme, then sends a submenu straight to the
 * store and anything else through showPopup. showPopup can also be called directly without bounds,
 * and it ties the hover highlight to the life of the root popup.
 */
import { popupActions, type PopupDescriptor as StoredDescriptor } from "#www/state/slices/popup.ts";
import type { AppThunk } from "#www/state/types.ts";
import { hoverHighlight } from "#www/uikit/services/hover-highlight.ts";
import { elementScopedTheme } from "#www/uikit/services/layout/element-scoped-theme.ts";
import { type Rect, toRect } from "./place-popup.ts";
import type { PopupAnchor, PopupDescriptor } from "./popup-types.ts";

/**
 * Padding is gone at this stage because getAnchorRect has already counted it into bounds.
 */
type PopupRecord = Omit<PopupDescriptor, "containerPadding"> & {
  bounds?: Rect | undefined;
  boundsBegin?: Rect | undefined;
};

/** The store keeps what it is given; only the container reads it. */
const toStored = (record: object) => record as StoredDescriptor;

/** Opens the record as the root popup; whatever was open goes. */
export function showPopup(
  { themeSourceElement, ...data }: PopupRecord,
  { contextMenuTarget }: Pick<PopupAnchor, "contextMenuTarget"> = {},
): AppThunk {
  return dispatch => {
    // The record's own theme comes first, then that of the source element, then that of the
    // focused element.
    const scopedTheme =
      data.scopedTheme ??
      (themeSourceElement && elementScopedTheme(themeSourceElement)) ??
      (document.activeElement ? elementScopedTheme(document.activeElement) : undefined);
    let onAfterClose = data.onAfterClose;
    // The highlight stays on the target while the menu is open, so its release is chained before
    // the caller's onAfterClose.
    if (contextMenuTarget) {
      const release = hoverHighlight.activate(contextMenuTarget);
      onAfterClose = () => {
        release();
        data.onAfterClose?.();
      };
    } else {
      hoverHighlight.clear();
    }
    dispatch(popupActions.open(toStored({ ...data, scopedTheme, onAfterClose })));
  };
}

/**
 * A point is a rectangle without size, so the placement rules need no case of their own for it.
 */
const pointRect = (point: { top: number; left: number }): Rect => toRect({ ...point, width: 0, height: 0 });

function getAnchorRect(
  { anchor, position }: PopupAnchor,
  padding: PopupDescriptor["containerPadding"],
): Rect | undefined {
  // A position wins over the anchor, and padding is not applied to it.
  if (position) return pointRect(position);
  if (!anchor) return undefined;
  const { left, top, width, height } = anchor.getBoundingClientRect();
  // Padding grows the rectangle on both sides: left 100 and width 40 with horizontal 5 become left
  // 95 and width 50.
  const { vertical = 0, horizontal = 0 } = padding ?? {};
  return toRect({
    left: left - horizontal,
    top: top - vertical,
    width: width + 2 * horizontal,
    height: height + 2 * vertical,
  });
}

/** Opens a popup at an element or a point, or a submenu under the popup that is open. */
export function openPopup<Props extends object>(
  descriptor: PopupDescriptor<Props>,
  target: Element | PopupAnchor,
): AppThunk {
  return dispatch => {
    const at: PopupAnchor = target instanceof Element ? { anchor: target } : target;
    const bounds = getAnchorRect(at, descriptor.containerPadding);
    // With neither a position nor an anchor there is nowhere to place the popup, and nothing is
    // dispatched.
    if (!bounds) return;
    const { type = "menu", pivot = "corner" } = descriptor;
    // The anchor lends its theme even when a position decides the place.
    const source = descriptor.themeSourceElement ?? at.anchor;
    const record = {
      type,
      component: descriptor.component,
      props: descriptor.props,
      bounds,
      boundsBegin: at.positionBegin && pointRect(at.positionBegin),
      transition: descriptor.transition,
      borderless: descriptor.borderless,
      pivot,
      name: descriptor.name,
      offset: descriptor.offset,
      margin: descriptor.margin,
      compactViewProvided: descriptor.compactViewProvided,
      relative: descriptor.relative,
      minHeight: descriptor.minHeight,
      uiLoggerScope: descriptor.uiLoggerScope,
      scopedTheme: descriptor.scopedTheme ?? (source && elementScopedTheme(source)),
      onBeforeClose: descriptor.onBeforeClose,
      onAfterClose: descriptor.onAfterClose,
    };
    // A submenu is attached to the level at parentDepth, 0 being the root. This path does not
    // touch the hover highlight, so that of the root menu stays.
    if (pivot === "submenu") dispatch(popupActions.openSubpopup(toStored(record), at.parentDepth ?? 0));
    else dispatch(showPopup(record as PopupRecord, { contextMenuTarget: at.contextMenuTarget }));
  };
}
