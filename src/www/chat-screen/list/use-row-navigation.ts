import type { FocusEvent, KeyboardEvent } from "react";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";

const rowSelector = "[data-focusable]";

const getRows = (list: HTMLElement) => [...list.querySelectorAll<HTMLElement>(rowSelector)];

function isOnScreen(row: HTMLElement, list: HTMLElement) {
  const [area, viewport] = [row.getBoundingClientRect(), list.getBoundingClientRect()];
  return area.top < viewport.bottom && area.bottom > viewport.top;
}

/** The list is one stop of the Tab key; the arrows go from message to message. */
export function useRowNavigation() {
  const getTabIndex = useGetTabIndex();
  const onFocus = ({ target, currentTarget }: FocusEvent<HTMLElement>) => {
    if (target !== currentTarget) return;
    getRows(currentTarget)
      .findLast(row => isOnScreen(row, currentTarget))
      ?.focus();
  };
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const { target, currentTarget, key } = event;
    const step = { ArrowUp: -1, ArrowDown: 1 }[key];
    const row = target instanceof Element ? target.closest<HTMLElement>(rowSelector) : null;
    if (!step || !row || event.defaultPrevented) return;
    const rows = getRows(currentTarget);
    event.preventDefault();
    rows[rows.indexOf(row) + step]?.focus();
  };
  return { tabIndex: getTabIndex(TabIndexSlot.MESSAGES) ?? 0, onFocus, onKeyDown };
}
