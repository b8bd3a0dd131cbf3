/*
 * Keeps the stack of open modal entries and ties it to the application's history. The entry that
 * opens an empty stack marks the history, unless it is stateless, and blocks navigation; the last
 * one to close lifts the block. Closing asks the entry first, then removes it, calls its onClose
 * and reports the lists before and after. A blocked navigation becomes a close itself: a step back
 * takes the top entry, any other move takes them all.
 */
import type { ComponentType } from "react";
import { generateRandomId } from "#shared/random/random-id.ts";
import { Signal } from "#shared/signal/signal.ts";
import { getAppHistory, markModalInHistory, unmarkModalInHistory } from "#www/foundations/navigation/app-history.ts";
import { uikitPorts } from "#www/uikit/ports.ts";
import { ActiveElement } from "#www/uikit/services/focus/active-element.ts";
import { elementScopedTheme, type ScopedThemeName } from "#www/uikit/services/layout/element-scoped-theme.ts";

/** How the view shows an entry. */
export interface ModalOptions {
  scopedTheme?: ScopedThemeName | undefined;
  autofocus?: boolean | undefined;
  fullscreen?: boolean | undefined;
  fullscreenOnMobileLandscape?: boolean | undefined;
  responsiveFullscreenOnDesktop?: boolean | undefined;
  narrowed?: boolean | undefined;
  notResponsive?: boolean | undefined;
  sidebar?: boolean | undefined;
  position?: string | undefined;
  doNotCloseOnClickToOverlay?: boolean | undefined;
  sourceAutofocusScope?: string | undefined;
  uiLoggerScope?: string | undefined;
  uiLoggerScopeParams?: Record<string, unknown> | undefined;
  pavonaContactCard?: boolean | undefined;
}

export interface ModalEntry {
  id: string;
  // biome-ignore lint/suspicious/noExplicitAny: each component has properties of its own; `open` checks them
  component: ComponentType<any>;
  props?: object | undefined;
  options: ModalOptions;
  /** Leaves no mark in the history. */
  stateless?: boolean | undefined;
  /** Closing it is never a step back to the entry below. */
  isolated?: boolean | undefined;
  keepMounted?: boolean | undefined;
  dontCloseOnHistoryChange?: boolean | undefined;
  /** Asked before closing, which happens once `proceed(true)` is called. */
  onBeforeClose?: ((isNested: boolean, proceed: (isAllowed?: boolean) => void) => void) | undefined;
  onClose?: (() => void) | undefined;
}

export type ModalRequest<P extends object = object> = Omit<ModalEntry, "id" | "component" | "props" | "options"> & {
  id?: string | undefined;
  component: ComponentType<P>;
  props?: P | undefined;
  options?: ModalOptions | undefined;
  /** Above or below the open ones; without it the entry takes the place of them all. */
  push?: "top" | "bottom" | undefined;
};

export interface CloseOptions {
  closeAll?: boolean;
  /** The history is on the move by itself. */
  preventDefault?: boolean;
}

const interactions = ["pointerdown", "click", "contextmenu", "focusin"] as const;

/** The window's modal entries, bottom first. While any is open, it holds the application's navigation. */
export class ModalsManager {
  readonly onChange = new Signal<{ modals: readonly ModalEntry[]; oldModals: readonly ModalEntry[] }>();
  readonly onOpen = new Signal();
  /**
   * Replaced as a whole and never changed in place, so the old list can be handed to listeners as
   * it was.
   */
  #entries: readonly ModalEntry[] = [];
  #isNavigationFree = false;
  #unblock: (() => void) | undefined;
  #lastInteractionTarget: Element | undefined;

  constructor() {
    const remember = ({ target }: Event) => {
      // Capturing on the document runs before the handlers of the elements inside, so the target
      // is already known when one of them opens an entry.
      if (target instanceof Element) this.#lastInteractionTarget = target;
    };
    for (const type of interactions) document.addEventListener(type, remember, true);
  }

  get modals(): ModalEntry[] {
    return [...this.#entries];
  }

  get visible(): boolean {
    return this.#entries.length > 0;
  }

  /**
   * Of several entries with the same component, the lowest is found.
   */
  getModalIdByComponent(component: ComponentType<never>): string | undefined {
    return this.#entries.find(entry => entry.component === component)?.id;
  }

  open = <P extends object>({ push, ...request }: ModalRequest<P>): void => {
    // Listeners hear of the opening while the stack is still the old one.
    this.onOpen.dispatch();
    const scopedTheme = request.options?.scopedTheme ?? this.getScopedTheme();
    const entry: ModalEntry = {
      ...request,
      id: request.id ?? generateRandomId(),
      options: { ...request.options, scopedTheme },
    };
    // An id that is already open wins over `push`: the new entry takes the old one's place in the
    // stack.
    const position = this.#entries.findIndex(open => open.id === entry.id);
    if (position >= 0) this.#setEntries(this.#entries.with(position, entry));
    else if (push === "top") this.#setEntries([...this.#entries, entry]);
    else if (push === "bottom") this.#setEntries([entry, ...this.#entries]);
    else this.#setEntries([entry]);

    // One mark and one block serve the whole stack, so later entries add neither.
    if (this.#unblock || position >= 0) return;
    if (!entry.stateless) markModalInHistory();
    this.#holdNavigation(entry);
  };

  /** For an entry with a route of its own: closing it leaves the route. */
  openStatelessModal = <P extends object>(request: ModalRequest<P>): void => {
    this.open({
      ...request,
      stateless: true,
      // Takes the place of a hook in the request. The entry closes first, because navigating to
      // the root while it is open would run into the block.
      onBeforeClose: (isNested, proceed) => {
        proceed(true);
        if (!isNested) uikitPorts.navigateToRoot();
      },
    });
  };

  close = ({ closeAll = false, preventDefault = false }: CloseOptions = {}): void => {
    const top = this.#entries.at(-1);
    if (!top) return;
    // Nested means that an entry below comes to the top. With two open, a plain close passes true
    // and closeAll passes false.
    const isNested = this.#entries.length > 1 && !closeAll && !top.isolated;
    // With closeAll the top entry answers for the whole stack. What to close is read once it
    // agrees, which may be later.
    this.#ask(top, isNested, () => {
      const closed = closeAll ? this.#entries : this.#entries.slice(-1);
      this.#remove(closed, preventDefault);
    });
  };

  closeById = (id: string): void => {
    const entry = this.#entries.find(open => open.id === id);
    if (!entry) return;
    // Only the top entry can uncover another; one from the middle is not nested.
    const isNested = this.#entries.at(-1) === entry && this.#entries.length > 1 && !entry.isolated;
    this.#ask(entry, isNested, () => this.#remove([entry], false));
  };

  closeAllModals = (): void => this.close({ closeAll: true });

  /** Runs an action whose navigation closes nothing. */
  withUnblockNavigation<T>(action: () => T): T {
    if (!this.visible) return action();
    // The block reads this flag, so the action has to start its navigation before it returns. The
    // flag is reset even if the action throws.
    this.#isNavigationFree = true;
    try {
      return action();
    } finally {
      this.#isNavigationFree = false;
    }
  }

  /** The theme of the place from which the user acts. */
  getScopedTheme(): ScopedThemeName | undefined {
    // The element last used decides; the active element is asked only when that one lies in no
    // theme scope.
    const used = this.#lastInteractionTarget && elementScopedTheme(this.#lastInteractionTarget);
    return used ?? (ActiveElement.activeElement ? elementScopedTheme(ActiveElement.activeElement) : undefined);
  }

  /**
   * Entries that drop out here are neither asked nor told; onClose belongs to #remove.
   */
  #setEntries(entries: readonly ModalEntry[]): void {
    const oldModals = this.#entries;
    this.#entries = entries;
    this.onChange.dispatch({ modals: [...entries], oldModals });
  }

  #ask(entry: ModalEntry, isNested: boolean, close: () => void): void {
    // Without a hook the entry closes at once. With one, it stays until `proceed` gets true; a
    // call without an argument closes nothing.
    if (!entry.onBeforeClose) close();
    else entry.onBeforeClose(isNested, isAllowed => isAllowed && close());
  }

  #remove(closed: readonly ModalEntry[], isHistoryMoving: boolean): void {
    const rest = this.#entries.filter(entry => !closed.includes(entry));
    // None of these is open any more, so there is no second onClose and no event.
    if (rest.length === this.#entries.length) return;
    if (!rest.length && this.#unblock) {
      this.#unblock();
      this.#unblock = undefined;
      // When a navigation is what closes the entry, it is already changing the history, and the
      // mark is left to it.
      if (!isHistoryMoving) unmarkModalInHistory();
    }
    const oldModals = this.#entries;
    // The stack changes before the handlers run, so an onClose that looks at it no longer finds
    // its own entry.
    this.#entries = rest;
    for (const entry of closed) entry.onClose?.();
    this.onChange.dispatch({ modals: [...rest], oldModals });
  }

  /**
   * The option of the entry that takes the block holds for the whole stack until the block is
   * lifted.
   */
  #holdNavigation({ dontCloseOnHistoryChange }: ModalEntry): void {
    this.#unblock = getAppHistory().block((_location, action) => {
      if (this.#isNavigationFree) return true;
      if (!dontCloseOnHistoryChange) this.close({ preventDefault: true, closeAll: action !== "POP" });
      // True lets the navigation through. With two entries open, a step back closes the top one
      // and is held; the next closes the last one and passes. An entry that puts off its closing
      // holds it too.
      return !this.visible;
    });
  }
}

export const modalsManager = new ModalsManager();
