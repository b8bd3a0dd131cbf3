/*
 * Keeps a stack of focus traps and moves the DOM focus so that it suits the topmost one. Locking a
 * trap pushes it, and its activation signal may ask for an autofocus; releasing it pops it and
 * looks for a place to return to, preferably the element that had the focus before. A search goes
 * through `autofocus`, which settles on an area, ranks its candidates and ends in `setFocus`,
 * where `lastFocus` is recorded. Two private locks hold off nested stack changes and searches
 * while a change is under way.
 */
import type { RefObject } from "react";
import { setInteractionModality } from "react-aria/useFocusVisible";
import { Signal } from "#shared/signal/signal.ts";
import { ActiveElement } from "./active-element.ts";
import { isHtmlElement, isInsideModal2 } from "./dom-tests.ts";
import { type FocusableOptions, getCandidates, isFocusable, rankCandidates } from "./focus-candidates.ts";
import { FocusEvents } from "./focus-events.ts";
import type { AutofocusOptions, LockOptions, ReleaseOptions } from "./focus-options.ts";
import { FocusTrapHandle, type FocusTrapOptions } from "./focus-trap-handle.ts";
import { FocusTrapStack } from "./focus-trap-stack.ts";
import { keyboardNavigationClass } from "./keyboard-navigation-mode.ts";

/** Decides where the keyboard focus goes and keeps it where it belongs. One for each window. */
export class FocusManager {
  readonly onFocusChanged = new Signal();
  readonly onKeyboardNavigationToggle = new Signal<boolean>();
  readonly rootTrap = new FocusTrapHandle(this);
  keyboardNavigationEnabled = false;
  lastFocus: HTMLElement | null = null;
  /** While set, focus events are not acted upon. */
  ignoreFocusChanges = false;
  /** The next focus event returns to `lastFocus` unless it lands there. */
  resetNext = false;

  /**
   * Field initializers run from top to bottom, so `rootTrap` has to stand above the stack that
   * takes it as its bottom entry.
   */
  readonly #traps = new FocusTrapStack(this.rootTrap);
  readonly #scopes = new Map<string, RefObject<Element | null>>();
  readonly #events = new FocusEvents(this);
  /**
   * Set while the stack changes. Traps signal their activation during that time, and a listener
   * that locks or releases a trap in response is refused.
   */
  #isTrapStackLocked = false;
  #isAutofocusLocked = false;
  /**
   * Zero means that nothing is scheduled; animation frame ids are never zero, so the id doubles as
   * the flag.
   */
  #frame = 0;

  createTrap(options?: FocusTrapOptions): FocusTrapHandle {
    return new FocusTrapHandle(this, options);
  }

  get currentTrap(): FocusTrapHandle | undefined {
    return this.#traps.current;
  }

  get currentRef(): HTMLElement | null {
    return this.#traps.current?.container ?? null;
  }

  /** The dialog or page in which the user is, also while a list or menu inside it is being walked. */
  get holderRef(): HTMLElement | null {
    return this.#traps.holder?.container ?? null;
  }

  isTrapped(trap: FocusTrapHandle): boolean {
    return this.#traps.includes(trap);
  }

  /**
   * Locking the current trap again changes nothing. A trap that is already open further down comes
   * back to the top, and those above it are popped.
   */
  trapFocus(trap: FocusTrapHandle, { forceRelease, activatedByKeyboard }: LockOptions = {}): void {
    this.rootTrap.ref.current ??= document.body;
    this.#events.listen();
    if (this.#isTrapStackLocked || this.#traps.current === trap) return;
    this.#isTrapStackLocked = true;
    this.#isAutofocusLocked = true;
    this.resetNext = false;
    // Read before the push, because activating the trap can move the focus and the way back would
    // be lost.
    trap.from = this.lastFocus ?? this.#activeHtmlElement();
    trap.fromBefore = null;
    if (activatedByKeyboard) this.toggleKeyboardNavigation(true);
    // Unlocked before the push: a trap asks for its autofocus from the activation signal that the
    // push sends, and that request must get through.
    this.#isAutofocusLocked = false;
    this.#traps.push(trap, forceRelease);
    this.#isTrapStackLocked = false;
  }

  releaseFocus(trap: FocusTrapHandle, options: ReleaseOptions = {}): void {
    if (this.#isTrapStackLocked) return;
    const { releaseAllContentNavigation, forceAutofocusOnRelease, ...autofocusOptions } = options;
    const wasLocked = this.#isAutofocusLocked;
    this.#isTrapStackLocked = true;
    // Removing the top trap activates the one below, whose listener may request an autofocus of
    // its own. The first request of a frame wins, so that one is held back in favour of the
    // request below, which knows the way back.
    this.#isAutofocusLocked = true;
    const released = this.#traps.remove(trap, releaseAllContentNavigation);
    this.#isTrapStackLocked = false;
    this.#isAutofocusLocked = wasLocked;
    // A trap taken out from under another one does not move the focus, which belongs to the trap
    // above it.
    if (!released) return;
    this.resetNext = false;
    const active = this.#activeHtmlElement();
    // Whoever has gone on from a list stays there when the list closes.
    const hasLeft = trap.contentNavigation && isFocusable(active) && !trap.container?.contains(active);
    if (active && hasLeft && this.currentRef?.contains(active)) {
      this.setLastFocus(active);
      return;
    }
    // The caller's options come last, so they can replace the preferred node or the scroll
    // behaviour.
    const back = { preventScroll: true, inputsPreferred: true, preferredNode: released.from, ...autofocusOptions };
    if (forceAutofocusOnRelease) this.autofocus(back);
    else this.autofocusThrottled(back);
  }

  /** Drops the areas that are only navigated for a while, down to the trap that holds them. */
  releaseContentNavigation(): void {
    // The former value is put back instead of false, so that a caller who already holds the lock
    // keeps it.
    const wasLocked = this.#isAutofocusLocked;
    this.#isAutofocusLocked = true;
    this.#traps.popToTop(top => top.contentNavigation);
    this.#isAutofocusLocked = wasLocked;
  }

  focus(element: HTMLElement, options?: FocusOptions, force = false): boolean {
    // Refuses an element outside the current trap unless forced; `setFocus` itself makes no such
    // check.
    if (!force && this.currentRef && !this.currentRef.contains(element)) return false;
    return this.setFocus(element, options);
  }

  setFocus(element: HTMLElement, options?: FocusOptions): boolean {
    if (this.ignoreFocusChanges) return false;
    // An explicit focus outranks a search that is still waiting for its frame, which would
    // otherwise move the focus away again.
    this.cancelPendingAutofocus();
    if (element === ActiveElement.activeElement) {
      this.setLastFocus(element);
      return true;
    }
    const wasLocked = this.#isAutofocusLocked;
    this.ignoreFocusChanges = true;
    this.#isAutofocusLocked = true;
    try {
      // Set before the focus moves, so that react-aria already counts this focus as coming from
      // the keyboard.
      if (this.keyboardNavigationEnabled) setInteractionModality("keyboard");
      element.focus(options);
      if (this.keyboardNavigationEnabled) element.scrollIntoView({ block: "nearest" });
    } finally {
      this.ignoreFocusChanges = false;
      this.#isAutofocusLocked = wasLocked;
    }
    this.setLastFocus(element);
    // The browser may refuse the focus, for example for an element that cannot take it. The result
    // tells, although `lastFocus` has been set either way.
    return element === ActiveElement.activeElement;
  }

  attemptFocus(element: HTMLElement, options?: FocusOptions & FocusableOptions): boolean {
    return isFocusable(element, options) && this.setFocus(element, options);
  }

  /** Focuses the best candidate of the target area. */
  autofocus(options: AutofocusOptions = {}): boolean {
    if (this.#isAutofocusLocked) return false;
    if (options.root) this.#traps.popToTop(() => true);
    const scopeNode = options.scope ? this.#scopes.get(options.scope)?.current : undefined;
    const active = this.#activeHtmlElement();
    const keepsFocus = (area: Element | null | undefined) => !!options.apathetic && !!area?.contains(active);
    // Checked before the trap is looked at, so an apathetic request leaves a focus inside the
    // named scope alone even where the current trap does not contain it.
    if (active && keepsFocus(scopeNode)) {
      this.setLastFocus(active);
      return true;
    }
    if (!this.currentRef) return false;

    const area = this.#targetArea(options.inNode ?? scopeNode);
    if (active && keepsFocus(area)) {
      this.setLastFocus(active);
      return true;
    }
    if (this.#focusFirst(area, options)) return true;
    const container = this.currentRef;
    if (!container) return false;
    // Nothing in the area took the focus, so the container is next. An apathetic request gives up
    // here if the user is in a modal outside the container.
    const isInForeignModal = !!active && isInsideModal2(active) && !container.contains(active);
    if (options.apathetic && isInForeignModal) return false;
    return this.setFocus(container, { preventScroll: true });
  }

  /** One search for each frame: the first request wins. */
  autofocusThrottled(options?: AutofocusOptions): void {
    // The lock is tested again when the frame runs, because `autofocus` checks it too. The options
    // are those of the first request; later ones in the same frame are dropped.
    if (this.#isAutofocusLocked || this.#frame) return;
    this.#frame = requestAnimationFrame(() => {
      this.#frame = 0;
      this.autofocus(options);
    });
  }

  /** Also keeps further requests of this frame from running. */
  cancelPendingAutofocus(): void {
    if (!this.#frame) return;
    cancelAnimationFrame(this.#frame);
    // An empty frame takes the place of the search and keeps the id nonzero. If A is requested, an
    // element is focused and B is requested, all in one frame, neither A nor B runs.
    this.#frame = requestAnimationFrame(() => {
      this.#frame = 0;
    });
  }

  /** Repairs the focus when an area that held it goes away. */
  cleanupAutofocus(container: Element, options: AutofocusOptions = {}): void {
    const current = this.currentRef;
    if (!current) return;
    const active = ActiveElement.activeElement;
    // Nothing needs repair while the focus is in the current trap and outside the vanishing area.
    // A named scope is searched regardless.
    if (!options.scope && !container.contains(active) && current.contains(active)) return;
    // Left undefined for a scope, because `inNode` would win over it.
    const inNode = options.scope ? undefined : current;
    this.autofocusThrottled({ inputsPreferred: true, exclude: container, inNode, ...options });
  }

  /** For an action that moves the focus away for a moment. */
  withIgnoreFocusChange<T>(action: () => T): T {
    const { lastFocus } = this;
    this.ignoreFocusChanges = true;
    try {
      return action();
    } finally {
      // Cleared first, since `setFocus` refuses to act while the flag is set. This also happens
      // when the action throws; for an action that returns a promise, it happens before the
      // promise settles.
      this.ignoreFocusChanges = false;
      if (lastFocus) this.setFocus(lastFocus);
    }
  }

  setLastFocus(element: HTMLElement): void {
    const isNew = element !== this.lastFocus;
    this.lastFocus = element;
    if (isNew) this.onFocusChanged.dispatch();
  }

  toggleKeyboardNavigation(on: boolean): void {
    if (on === this.keyboardNavigationEnabled) return;
    document.body.classList.toggle(keyboardNavigationClass, on);
    this.keyboardNavigationEnabled = on;
    this.onKeyboardNavigationToggle.dispatch(on);
  }

  registerAutofocusScope(name: string, reference: RefObject<Element | null>): () => void {
    this.#scopes.set(name, reference);
    return () => {
      // If the name has been registered again with another reference, the late cleanup of the
      // first one must not remove the second.
      if (this.#scopes.get(name) === reference) this.#scopes.delete(name);
    };
  }

  getPreferredRestoreFocusNode(): HTMLElement | null {
    const id = this.lastFocus?.dataset.restoreFocusTo;
    return id ? document.getElementById(id) : null;
  }

  getPreferredRestoreFocusScope(): Element | null {
    return this.lastFocus?.closest("[data-autofocus-scope]") ?? null;
  }

  #activeHtmlElement(): HTMLElement | null {
    const { activeElement } = ActiveElement;
    return isHtmlElement(activeElement) ? activeElement : null;
  }

  #targetArea(wanted: Element | null | undefined): Element | null {
    const current = this.currentRef;
    // An area inside the current trap is taken as it is, and none at all means the whole trap. An
    // ordinary trap turns a wish for an outside area into itself; only a navigated area gives way
    // to it.
    if (!wanted || current?.contains(wanted)) return wanted ?? current;
    if (!this.currentTrap?.contentNavigation) return current;
    this.releaseContentNavigation();
    return wanted;
  }

  #focusFirst(area: Element | null, options: AutofocusOptions): boolean {
    if (!area) return false;
    const listed = this.currentTrap?.contentNavControllerRef?.current?.getFocusableNodes?.();
    // The controller's list is copied, because the area itself may be put in front of it below.
    const candidates = listed ? [...listed] : getCandidates(area);
    if (isHtmlElement(area) && isFocusable(area, options)) candidates.unshift(area);
    const { preferredNode, exclude, preventScroll = true } = options;
    return rankCandidates(candidates, options).some(element => {
      const isPreferred = element === preferredNode;
      // Being preferred overrides the `autofocusDisabled` mark, but not `exclude`. A candidate
      // that is skipped or does not take the focus passes the turn to the next, and `some` stops
      // at the first success.
      const isSkipped = "autofocusDisabled" in element.dataset && !options.ignoreAutofocusDisabled && !isPreferred;
      if (isSkipped || exclude?.contains(element)) return false;
      return this.attemptFocus(element, { preventScroll, anyTabIndex: isPreferred || !!listed });
    });
  }
}
