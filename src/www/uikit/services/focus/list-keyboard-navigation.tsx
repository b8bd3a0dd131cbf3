import { type ReactNode, type RefObject, useEffect, useLayoutEffect, useState } from "react";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import type { Props } from "#www/uikit/props.ts";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import type { HotkeyName } from "#www/uikit/services/hotkeys/hotkey-table.ts";
import { isHtmlElement } from "./dom-tests.ts";
import { FocusTrapScope } from "./focus-trap.tsx";
import { useFocusTrapContext } from "./focus-trap-context.ts";
import type { ContentNavigationController } from "./focus-trap-handle.ts";
import { type FarKey, findFarKey, findNextNode } from "./list-navigation.ts";
import { focusManager } from "./manager.ts";

export interface ListNavigationController extends ContentNavigationController {
  /** Where the focus enters the list. */
  getFirstVisibleNode?: (() => HTMLElement | undefined) | undefined;
  /** Scrolls as the key says and draws the rows there. */
  turnTo?: ((key: FarKey) => void) | undefined;
  scrollIntoViewIfNeeded?: ((element: Element) => void) | undefined;
  onFocusLeave?: ((target: Element) => void) | undefined;
}

export type ListKeyboardNavigationProps = {
  /** The reference goes to the element that holds the rows. */
  children: (ref: (node: HTMLElement | null) => void) => ReactNode;
} & Props<{
  enabled?: boolean;
  controllerRef?: RefObject<ListNavigationController | null>;
  /** This hotkey brings the focus into the list. */
  activationHotKeyName?: HotkeyName;
  baseTabIndex?: number;
  /** From the last row on to the first. */
  wraps?: boolean;
  /** Takes the focus as soon as it is enabled. */
  takesFocus?: boolean;
  forceAutofocusOnRelease?: boolean;
}>;

function NavigationZone(props: ListKeyboardNavigationProps) {
  const { enabled = true, controllerRef, activationHotKeyName, wraps = false, takesFocus = false } = props;
  const trap = useFocusTrapContext().getTrap();
  const [zone, setZone] = useState<HTMLElement | null>(null);

  const getRows = () =>
    controllerRef?.current?.getFocusableNodes?.() ?? [...(zone?.querySelectorAll<HTMLElement>("[tabindex]") ?? [])];
  const focusRow = (row: HTMLElement | undefined): boolean => {
    if (!row) return false;
    controllerRef?.current?.scrollIntoViewIfNeeded?.(row);
    return focusManager.setFocus(row, { preventScroll: !!controllerRef?.current?.scrollIntoViewIfNeeded });
  };
  const enter = useEventCallback(() => {
    focusManager.toggleKeyboardNavigation(true);
    return focusRow(controllerRef?.current?.getFirstVisibleNode?.() ?? getRows()[0]);
  });

  useLayoutEffect(() => {
    trap.ref = { current: zone };
    trap.contentNavControllerRef = controllerRef;
  }, [trap, zone, controllerRef]);

  const handleKeyDown = useEventCallback((event: KeyboardEvent) => {
    const farKey = findFarKey(event);
    if (farKey) controllerRef?.current?.turnTo?.(farKey);
    const firstVisible = controllerRef?.current?.getFirstVisibleNode?.();
    const next = findNextNode(getRows(), event, { wraps, firstVisible });
    if (!next) return;
    focusManager.toggleKeyboardNavigation(true);
    focusRow(next);
    event.preventDefault();
    event.stopPropagation();
  });
  const handleFocusOut = useEventCallback(({ relatedTarget }: FocusEvent) => {
    if (!isHtmlElement(relatedTarget) || zone?.contains(relatedTarget)) return;
    controllerRef?.current?.onFocusLeave?.(relatedTarget);
  });
  useEffect(() => {
    if (!zone || !enabled) return;
    const listeners = new AbortController();
    const { signal } = listeners;
    // A click on a row presses it; the focus stays with the text that is being written.
    const lockForKeys = () => focusManager.keyboardNavigationEnabled && trap.lock();
    zone.addEventListener("focusin", lockForKeys, { signal });
    zone.addEventListener("keydown", handleKeyDown, { signal });
    zone.addEventListener("focusout", handleFocusOut, { signal });
    return () => listeners.abort();
  }, [zone, enabled, trap, handleKeyDown, handleFocusOut]);

  useEffect(() => {
    if (!zone || !enabled || !takesFocus) return;
    trap.lock();
    // Opened by key, the first row is chosen; under the mouse that would only be in the way.
    if (focusManager.keyboardNavigationEnabled) enter();
    else focusManager.setFocus(zone, { preventScroll: true });
  }, [zone, enabled, takesFocus, trap, enter]);

  return (
    <>
      {activationHotKeyName && enabled && (
        <AppHotkey name={activationHotKeyName} eventName="keydown" preventDefault isGlobal listener={enter} />
      )}
      {props.children(setZone)}
    </>
  );
}

/** Arrow keys move the focus over the rows inside. */
export const ListKeyboardNavigation = (props: ListKeyboardNavigationProps) => (
  <FocusTrapScope
    contentNavigation
    tabIndex={props.baseTabIndex}
    enabled={props.enabled}
    forceAutofocusOnRelease={props.forceAutofocusOnRelease}
  >
    <NavigationZone {...props} />
  </FocusTrapScope>
);
