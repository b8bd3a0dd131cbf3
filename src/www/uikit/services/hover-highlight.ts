/*
 * Holds one highlighted element and signals when it is set or cleared. Each activation takes a new
 * session number, so an outdated release function cannot clear a newer target.
 */
import { Signal } from "#shared/signal/signal.ts";

/** Keeps a row looking pointed at while its context menu is open. */
class HoverHighlight {
  readonly onChange = new Signal();
  #sessionId = 0;
  #target: Element | undefined;

  activate(element: Element): () => void {
    const id = ++this.#sessionId;
    this.#setTarget(element);
    // After a second activate the first release compares 1 with 2 and does nothing.
    return () => {
      if (id === this.#sessionId && this.#target) this.#setTarget(undefined);
    };
  }

  clear(): void {
    this.#sessionId += 1;
    if (this.#target) this.#setTarget(undefined);
  }

  /**
   * An ancestor of the target counts as active too.
   */
  isActive = (element: Element | null | undefined): boolean =>
    !!element && !!this.#target && element.contains(this.#target);

  #setTarget(element: Element | undefined): void {
    this.#target = element;
    this.onChange.dispatch();
  }
}

export const hoverHighlight = new HoverHighlight();
