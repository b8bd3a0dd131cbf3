/*
 * Turns focus, keyboard and mouse events into requests to the focus manager, which holds the trap,
 * the last focus and the keyboard mode. The mouse handlers leave flags behind, here and on the
 * manager, and `#handleFocus` reads them to accept a new focus, return to the last one or look for
 * another. This relies on the browser's order: mousedown comes before the focus it causes, and
 * mouseup after it. Key handlers cover what focus events do not, such as typing while a button is
 * focused or a focus that has fallen back to the body.
 */
import { isFileInput, isInsideTextBlock, isTabRole } from "#www/foundations/dom/element-tests.ts";
import { isNothingSelected } from "#www/foundations/dom/selection-fragment.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { ActiveElement } from "./active-element.ts";
import {
  isHtmlElement,
  isInsideModal2,
  isInsidePopover,
  isPressableElement,
  isTextEditable,
  opensPopup,
} from "./dom-tests.ts";
import { getCandidates, isFocusable, NavigationDirection } from "./focus-candidates.ts";
import type { FocusManager } from "./focus-manager.ts";

/**
 * `typeof null` is "object", so null is tested by itself, before its constructor would be read.
 */
function describeEvent(event: unknown): string {
  if (event instanceof KeyboardEvent) return `event attributes: ${JSON.stringify(event)}`;
  if (typeof event !== "object" || event === null) return `event type: ${typeof event}`;
  return `event.constructor.name: ${event.constructor.name}`;
}

/**
 * The path runs from the target outwards, so the nearest marked container wins. The presence of
 * the mark counts, not its value.
 */
const findAutofocusContainer = (event: Event) =>
  event.composedPath().find(node => isHtmlElement(node) && "autofocusContainer" in node.dataset) as Element | undefined;

/**
 * With `inputsPreferred`, `isFocusable` accepts nothing but text inputs that are visible and
 * enabled.
 */
const hasTextInput = (area: Element | null) =>
  !!area && getCandidates(area).some(element => isFocusable(element, { inputsPreferred: true }));

/** What the user does with keyboard and mouse, as far as it moves the focus. */
export class FocusEvents {
  readonly #manager: FocusManager;
  #isListening = false;
  /** The primary button; `#isPressed` is any of them. */
  #isMouseDown = false;
  #isPressed = false;
  /** Text is selected: the focus is not pulled back. */
  #isSelecting = false;

  constructor(manager: FocusManager) {
    this.#manager = manager;
  }

  /**
   * A repeated call must not attach the anonymous copy listener a second time.
   */
  listen(): void {
    if (this.#isListening) return;
    this.#isListening = true;
    // With -1 the body can receive the focus without becoming a stop for Tab.
    document.body.tabIndex = -1;
    // Focus events do not bubble; capturing on the body still sees those of its descendants.
    document.body.addEventListener("focus", this.#handleFocus, true);
    window.addEventListener("keydown", this.#handleKeyDown);
    window.addEventListener("keyup", this.#handleKeyUp);
    window.addEventListener("mousedown", this.#handleMouseDown);
    window.addEventListener("mouseup", this.#handleMouseUp);
    window.addEventListener("contextmenu", this.#keepSelection, true);
    window.addEventListener("copy", () => {
      this.#isSelecting = false;
    });
  }

  /**
   * The special cases come first and each ends the handling; what is left goes to `#judgeFocus`.
   * Moving a test changes which rule wins, for instance for a popover inside a walked area.
   */
  #handleFocus = (event: FocusEvent): void => {
    const manager = this.#manager;
    const { target } = event;
    const { currentTrap: trap, currentRef: container } = manager;
    if (!isHtmlElement(target)) return;
    // Read and cleared together, so that a click on a file input affects one focus event only.
    const mustReturn = manager.resetNext;
    manager.resetNext = false;
    if (mustReturn && target !== manager.lastFocus) {
      this.#restoreFocus(event);
      return;
    }
    // A modal outside the current container keeps its focus; a pending request would take it away
    // again.
    if (container && isInsideModal2(target) && !container.contains(target)) {
      manager.cancelPendingAutofocus();
      return;
    }
    if (manager.ignoreFocusChanges || !trap || !container || target === manager.lastFocus) return;
    if (isInsidePopover(target)) return;
    if (isPressableElement(target)) {
      // The primitives place this focus themselves; a layer opened from here still has to find its way back.
      if (!this.#isMouseDown) manager.setLastFocus(target);
      return;
    }
    if (trap.contentNavigation && !container.contains(target)) {
      // Taken before the release, which may change the current trap. For the same reason
      // `manager.currentRef` is read afresh below instead of using `container`.
      const { from } = trap;
      manager.releaseContentNavigation();
      const isInside = !!manager.currentRef?.contains(target);
      if (!isInside || !manager.attemptFocus(target, { preventScroll: true })) {
        manager.autofocusThrottled({ inputsPreferred: true, preferredNode: from });
      }
      return;
    }
    if ("focusSkip" in target.dataset && target !== document.body) {
      manager.autofocusThrottled({ inputsPreferred: true, useTabIndexPriority: true });
      return;
    }
    this.#judgeFocus(event, target, container, trap.contentNavigation);
  };

  #judgeFocus(event: FocusEvent, target: HTMLElement, container: HTMLElement, isWalked: boolean): void {
    const manager = this.#manager;
    // What only code can focus was focused on purpose, unless the mouse did it.
    const isMeant = !this.#isPressed;
    const options = { anyTabIndex: isWalked || isMeant, acceptsDisabled: isMeant };
    // While the primary button is down only text inputs are welcome. Clicking a button after
    // typing in a field of the same container thus returns the focus to the field, whereas
    // reaching that button with Tab is accepted.
    const isWelcome = this.#isSelecting || isFocusable(target, { ...options, inputsPreferred: this.#isMouseDown });
    if (!isWelcome && container.contains(manager.lastFocus)) {
      this.#restoreFocus(event);
    } else if (!isFocusable(target, options) || !container.contains(target)) {
      // The target cannot hold the focus or lies outside the container, so the search goes on from
      // its place in the order.
      const preferredDirection = NavigationDirection.NEXT;
      manager.autofocusThrottled({ preferredNode: target, preferredDirection, useTabIndexPriority: true });
    } else if (target === ActiveElement.activeElement) {
      // The focus is already there and only has to be recorded; in the last branch it has moved on
      // since the event and is requested.
      manager.cancelPendingAutofocus();
      manager.setLastFocus(target);
    } else {
      manager.attemptFocus(target, options);
    }
  }

  #restoreFocus(event: Event): void {
    const { lastFocus } = this.#manager;
    // After a mouse press the last focus is worth returning to only if it takes text. Otherwise no
    // node is preferred and the ranking decides.
    const isWanted = !this.#isMouseDown || isTextEditable(lastFocus);
    this.#manager.autofocusThrottled({
      inNode: findAutofocusContainer(event),
      inputsPreferred: this.#isMouseDown,
      preferredNode: isWanted ? lastFocus : undefined,
    });
  }

  #handleKeyDown = (event: KeyboardEvent): void => {
    const manager = this.#manager;
    // A button that came up outside the window is not held for ever.
    this.#isPressed = false;
    const isTyping = isTextEditable(ActiveElement.activeElement);
    if (event.key === "Tab") {
      // Read before the switch, which would make each Tab look like a later one.
      const wasOn = manager.keyboardNavigationEnabled;
      manager.toggleKeyboardNavigation(true);
      // The first Tab only shows where the focus is.
      if ((!wasOn && !isTyping) || this.#leaveWalkedArea(event)) event.preventDefault();
      return;
    }
    // Shift is not in this test, because a capital letter is typing too.
    if (event.altKey || event.ctrlKey || event.metaKey) return;
    if (!event.code) {
      const options = { level: "warn", source: "other", sourceMethod: "handleKeyDown" } as const;
      logAppError("Unexpected KeyBoardEvent without code field", {
        ...options,
        additional: { description: describeEvent(event) },
      });
      return;
    }
    // Letters and Backspace go to a text input. Digits, Space, Enter and arrows stay with the
    // focused control.
    if (isTyping || !(event.code.startsWith("Key") || event.code === "Backspace")) return;
    const inNode = manager.getPreferredRestoreFocusScope();
    // Where nothing takes text, a letter is no reason to leave the button.
    if (!hasTextInput(inNode ?? manager.holderRef)) return;
    manager.releaseContentNavigation();
    manager.toggleKeyboardNavigation(false);
    const preferredNode = manager.getPreferredRestoreFocusNode();
    // Called directly, not throttled: the focus has to move during keydown for the typed character
    // to land in the input.
    manager.autofocus({ inputsPreferred: true, ignoreAutofocusDisabled: true, preferredNode, inNode });
  };

  /** From a row that only arrow keys reach, Tab goes on from the list as a whole. The engine may leave the page instead. */
  #leaveWalkedArea({ shiftKey }: KeyboardEvent): boolean {
    const manager = this.#manager;
    const { activeElement } = ActiveElement;
    const area = manager.holderRef;
    // Only an element that Tab itself cannot reach, inside the holder, needs this help.
    if (!isHtmlElement(activeElement) || activeElement.tabIndex >= 0 || !area?.contains(activeElement)) return false;
    // Climbs to the nearest ancestor that is a tab stop, the holder excluded. From a row with -1
    // in a scroller with 0, the scroller becomes the starting point, and the focus goes to its
    // neighbour in the direction of Tab.
    let stop = activeElement.parentElement;
    while (stop && stop !== area && stop.tabIndex < 0) stop = stop.parentElement;
    if (!stop || stop === area) return false;
    manager.releaseContentNavigation();
    const preferredDirection = shiftKey ? NavigationDirection.PREVIOUS : NavigationDirection.NEXT;
    return manager.autofocus({ inNode: area, preferredNode: stop, preferredDirection, useTabIndexPriority: true });
  }

  #handleKeyUp = (event: KeyboardEvent): void => {
    const active = ActiveElement.activeElement;
    // A focus that code placed, or one on a control marked as disabled, is left alone. The rest of
    // the handler deals with a key that left the focus on the body or on something unable to hold
    // it.
    if (active !== document.body && isFocusable(active, { anyTabIndex: true, acceptsDisabled: true })) return;
    const manager = this.#manager;
    if (event.key !== "Tab") {
      manager.autofocusThrottled({ preferredNode: manager.getPreferredRestoreFocusNode() });
      return;
    }
    const preferredDirection = event.shiftKey ? NavigationDirection.PREVIOUS : NavigationDirection.NEXT;
    manager.autofocusThrottled({ preferredNode: manager.lastFocus, preferredDirection, useTabIndexPriority: true });
  };

  #handleMouseDown = (event: MouseEvent): void => {
    const manager = this.#manager;
    manager.toggleKeyboardNavigation(false);
    this.#isPressed = true;
    // Other buttons, and Ctrl with the primary one, count as pressed but do not make text inputs
    // preferred.
    if (event.button !== 0 || event.ctrlKey) return;
    this.#isMouseDown = true;
    // A third click in a row takes more of the same text.
    if (this.#isSelecting && event.detail < 3) {
      this.#isSelecting = false;
      // A selection that still exists at this point is about to be dropped by the click, so the
      // last focus is asked for again.
      if (!isNothingSelected()) {
        manager.autofocusThrottled({ inputsPreferred: true, preferredNode: manager.lastFocus });
        return;
      }
    }
    const { target } = event;
    if (!isHtmlElement(target)) return;
    // Pressing on these moves the focus for a reason of its own, so focus changes are ignored
    // until mouseup.
    if (isInsideTextBlock(target) || isFileInput(target) || opensPopup(target) || isTabRole(target)) {
      manager.ignoreFocusChanges = true;
    }
  };

  #handleMouseUp = (event: MouseEvent): void => {
    const manager = this.#manager;
    // Kept before the flag is cleared, since the last branch restores the focus only after an
    // ignored press.
    const wasIgnoring = manager.ignoreFocusChanges;
    this.#isMouseDown = false;
    this.#isPressed = false;
    manager.ignoreFocusChanges = false;
    const { target } = event;
    const active = ActiveElement.activeElement;
    // If a text input has the focus, there is nothing to bring back.
    if (!isHtmlElement(target) || isTextEditable(active)) return;
    if (!isNothingSelected()) {
      this.#isSelecting = true;
      // The first click of two asked for the focus back.
      manager.cancelPendingAutofocus();
    } else if (isFileInput(target)) manager.resetNext = true;
    else if (wasIgnoring && !isFocusable(active)) this.#restoreFocus(event);
  };

  /** Opening the context menu moves the focus, and with it goes the selection that the menu is about. */
  #keepSelection = (): void => {
    const selection = document.getSelection();
    if (!selection || selection.isCollapsed) return;
    // A copy, because the selection's own range may change along with it before the two frames
    // have passed. A collapsed selection has nothing to keep and returned above.
    const range = selection.getRangeAt(0).cloneRange();
    requestAnimationFrame(() =>
      requestAnimationFrame(() => {
        selection.removeAllRanges();
        selection.addRange(range);
      }),
    );
  };
}
