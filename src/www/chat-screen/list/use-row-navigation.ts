import type { FocusEvent, KeyboardEvent } from "react";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { logicalArrowKey } from "#www/uikit/services/focus/logical-arrow-key.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { findNextControl } from "./find-next-control.ts";

const rowSelector = "[data-focusable]";

const getRows = (list: HTMLElement) => [...list.querySelectorAll<HTMLElement>(rowSelector)];

function isOnScreen(row: HTMLElement, list: HTMLElement) {
  const [area, viewport] = [row.getBoundingClientRect(), list.getBoundingClientRect()];
  return area.top < viewport.bottom && area.bottom > viewport.top;
}

/** The list is one stop of the Tab key; the arrows go from message to message, and into each. */
export function useRowNavigation() {
  const getTabIndex = useGetTabIndex();
  const focusLastOnScreen = (list: HTMLElement) =>
    getRows(list)
      .findLast(row => isOnScreen(row, list))
      ?.focus();
  const onFocus = ({ target, currentTarget }: FocusEvent<HTMLElement>) => {
    if (target === currentTarget) focusLastOnScreen(currentTarget);
  };
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const { target, currentTarget } = event;
    const key = logicalArrowKey(event);
    // Keys in a menu that belongs to a row come here too.
    if (!(target instanceof HTMLElement) || !currentTarget.contains(target) || event.defaultPrevented) return;
    const row = target.closest<HTMLElement>(rowSelector);
    if (row && (key === "ArrowRight" || key === "ArrowLeft")) {
      findNextControl(row, target, key === "ArrowRight")?.focus();
      return;
    }
    const step = { ArrowUp: -1, ArrowDown: 1 }[key];
    if (!step) return;
    event.preventDefault();
    const rows = getRows(currentTarget);
    if (row) rows[rows.indexOf(row) + step]?.focus();
    else focusLastOnScreen(currentTarget);
  };
  return { tabIndex: getTabIndex(TabIndexSlot.MESSAGES) ?? 0, onFocus, onKeyDown };
}
