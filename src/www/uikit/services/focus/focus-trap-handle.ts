import type { RefObject } from "react";
import { Signal } from "#shared/signal/signal.ts";
import { isFocusable } from "./focus-candidates.ts";
import type { FocusManager } from "./focus-manager.ts";
import type { AutofocusOptions, LockOptions, ReleaseOptions } from "./focus-options.ts";

export interface FocusTrapOptions {
  /** An area navigated inside another trap; it yields to any ordinary trap. */
  contentNavigation?: boolean | undefined;
  tabIndex?: number | undefined;
}

export interface ContentNavigationController {
  getFocusableNodes?: (() => HTMLElement[]) | undefined;
}

/** One area that owns the focus while it is the topmost. */
export class FocusTrapHandle {
  readonly onActiveChanged = new Signal<boolean>();
  readonly contentNavigation: boolean;
  readonly tabIndex: number | undefined;
  ref: RefObject<HTMLElement | null> = { current: null };
  /** Where the focus was when the trap was locked. */
  from: HTMLElement | null = null;
  /** Where it was before the area that was navigated then, which may be gone in the meantime. */
  fromBefore: HTMLElement | null = null;
  contentNavControllerRef: RefObject<ContentNavigationController | null> | undefined;
  active = false;
  readonly #manager: FocusManager;

  constructor(manager: FocusManager, { contentNavigation = false, tabIndex }: FocusTrapOptions = {}) {
    this.#manager = manager;
    this.contentNavigation = contentNavigation;
    this.tabIndex = tabIndex;
  }

  get container(): HTMLElement | null {
    return this.ref.current;
  }

  get wayBack(): HTMLElement | null {
    return [this.from, this.fromBefore].find(element => isFocusable(element, { anyTabIndex: true })) ?? null;
  }

  lock(options?: LockOptions): void {
    this.#manager.trapFocus(this, options);
  }

  release(options?: ReleaseOptions): void {
    if (this.active || this.#manager.isTrapped(this)) this.#manager.releaseFocus(this, options);
  }

  activate(): void {
    this.#setActive(true);
  }

  deactivate(): void {
    this.#setActive(false);
  }

  autofocus(options?: AutofocusOptions): boolean {
    return this.#manager.autofocus({ inNode: this.container, ...options });
  }

  #setActive(active: boolean): void {
    if (this.active === active) return;
    this.active = active;
    this.onActiveChanged.dispatch(active);
  }
}
