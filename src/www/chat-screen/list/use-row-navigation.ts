/*
 * Supplies the ref, tab index and handlers that make a list of rows navigable by keyboard. Rows
 * are looked up in the DOM at each key press or focus, so none are registered and the document
 * order decides what is next. Focus on the list itself is passed on to a row, from which the
 * arrows move it.
 */
import { type FocusEvent, type KeyboardEvent, useRef } from "react";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { logicalArrowKey } from "#www/uikit/services/focus/logical-arrow-key.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { useAppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import { findNextControl } from "./find-next-control.ts";

const rowSelector = "[data-focusable]";

const getRows = (list: HTMLElement) => [...list.querySelectorAll<HTMLElement>(rowSelector)];

/**
 * A row partly in view counts, one that only touches the edge does not: in a list from 100 to 500,
 * a row from 60 to 100 is out and one from 60 to 101 is in.
 */
function getRowsOnScreen(list: HTMLElement) {
  const { top, bottom } = list.getBoundingClientRect();
  return getRows(list).filter(row => {
    const area = row.getBoundingClientRect();
    return area.top < bottom && area.bottom > top;
  });
}

const focusLastOnScreen = (list: HTMLElement) => getRowsOnScreen(list).at(-1)?.focus();

/** The list is one stop of the Tab key; the arrows go from message to message, and into each. */
export function useRowNavigation({ hasHotkey }: { hasHotkey: boolean }) {
  const getTabIndex = useGetTabIndex();
  const ref = useRef<HTMLDivElement>(null);
  const focusFirstOnScreen = () => {
    const rows = ref.current ? getRowsOnScreen(ref.current) : [];
    focusManager.toggleKeyboardNavigation(true);
    // The uppermost one is cut as a rule.
    (rows[1] ?? rows[0])?.focus();
  };
  useAppHotkey({
    name: "FocusToChat",
    eventName: "keydown",
    preventDefault: true,
    isGlobal: true,
    ...(hasHotkey && { listener: focusFirstOnScreen }),
  });
  const onFocus = ({ target, currentTarget }: FocusEvent<HTMLElement>) => {
    // React's focus event bubbles, so without this check focusing any row would jump to the last
    // one.
    if (target === currentTarget) focusLastOnScreen(currentTarget);
  };
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const { target, currentTarget } = event;
    const key = logicalArrowKey(event);
    // Keys in a menu that belongs to a row come here too.
    if (!(target instanceof HTMLElement) || !currentTarget.contains(target) || event.defaultPrevented) return;
    if (event.ctrlKey || event.metaKey) return;
    const row = target.closest<HTMLElement>(rowSelector);
    if (row && (key === "ArrowRight" || key === "ArrowLeft")) {
      findNextControl(row, target, key === "ArrowRight")?.focus();
      return;
    }
    // Other keys give undefined and keep their default action.
    const step = { ArrowUp: -1, ArrowDown: 1 }[key];
    if (!step) return;
    event.preventDefault();
    const rows = getRows(currentTarget);
    // Past either end the index finds no row, so focus stays where it is: from row 0, ArrowUp
    // looks up index -1.
    if (row) rows[rows.indexOf(row) + step]?.focus();
    else focusLastOnScreen(currentTarget);
  };
  return { ref, tabIndex: getTabIndex(TabIndexSlot.MESSAGES) ?? 0, onFocus, onKeyDown };
}
