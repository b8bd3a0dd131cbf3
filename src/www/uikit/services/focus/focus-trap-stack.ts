import type { FocusTrapHandle } from "./focus-trap-handle.ts";

const isGone = (trap: FocusTrapHandle) => !trap.container?.isConnected;

/** The open traps, topmost first. The last one stays: it is the page itself. */
export class FocusTrapStack {
  #traps: FocusTrapHandle[] = [];
  current: FocusTrapHandle | undefined;

  constructor(page: FocusTrapHandle) {
    this.#traps = [page];
  }

  get isEmpty(): boolean {
    return !this.current;
  }

  includes(trap: FocusTrapHandle): boolean {
    return this.#traps.includes(trap);
  }

  /** The trap that stays when the areas that are only navigated for a while are gone. */
  get holder(): FocusTrapHandle | undefined {
    return this.#traps.find(trap => !trap.contentNavigation);
  }

  setCurrent(trap: FocusTrapHandle | undefined): void {
    if (this.current !== trap) this.current?.deactivate();
    this.current = trap;
    trap?.activate();
  }

  /** Takes traps off the top while the test holds; answers with the focus that the last one had taken. */
  pop(isPopped: (top: FocusTrapHandle) => boolean): HTMLElement | null {
    let from: HTMLElement | null = null;
    for (let top = this.#traps[0]; top && this.#traps.length > 1 && isPopped(top); top = this.#traps[0]) {
      this.#traps.shift();
      top.deactivate();
      from = top.wayBack ?? from;
    }
    return from;
  }

  popToTop(isPopped: (top: FocusTrapHandle) => boolean): HTMLElement | null {
    const from = this.pop(isPopped);
    this.setCurrent(this.#traps[0]);
    return from;
  }

  push(trap: FocusTrapHandle, forceRelease = false): void {
    const isOpen = this.includes(trap);
    const yields = !trap.contentNavigation && !!this.current?.contentNavigation;
    if (isOpen || yields || forceRelease) {
      const before = this.pop(top => (isOpen ? top !== trap : top.contentNavigation));
      if (yields) trap.fromBefore = before;
      else trap.from = before ?? trap.from;
    }
    if (!this.includes(trap)) this.#traps.unshift(trap);
    this.setCurrent(trap);
  }

  /** Nothing when a trap below the top was taken out, else where the focus was before. */
  remove(trap: FocusTrapHandle, releaseAllContentNavigation = false): { from: HTMLElement | null } | undefined {
    if (this.#traps.length === 1) return undefined;
    if (this.#traps[0] !== trap) {
      this.#traps = this.#traps.filter(other => other !== trap);
      trap.deactivate();
      return undefined;
    }
    const from = this.popToTop(
      top =>
        top === trap ||
        isGone(top) ||
        (top.contentNavigation && (!trap.contentNavigation || releaseAllContentNavigation)),
    );
    return { from: from ?? trap.wayBack };
  }
}
