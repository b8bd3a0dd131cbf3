import {
  Action,
  createHashHistory,
  createPath,
  type History,
  type Location,
  type To,
  type Transition,
  type Update,
} from "history";

export type { Location, To, Update };

/** Answers false to refuse a navigation. */
// biome-ignore lint/suspicious/noConfusingVoidType: no answer lets the navigation pass
export type NavigationBlocker = (location: Location, action: `${Action}`) => boolean | void;

export interface AppHistory {
  readonly location: Location;
  listen(listener: (update: Update) => void): () => void;
  push(to: To, state?: unknown): void;
  replace(to: To, state?: unknown): void;
  goBack(): void;
  block(blocker: NavigationBlocker): () => void;
}

type HistoryWindow = NonNullable<NonNullable<Parameters<typeof createHashHistory>[0]>["window"]>;

/**
 * What the router may see of the page's window. With "hashchange" it would handle a step back twice; with
 * "beforeunload" a blocked navigation would keep the window from closing.
 */
function routerWindow(page: Window): HistoryWindow {
  return {
    history: page.history,
    get location() {
      return page.location;
    },
    document: page.document,
    addEventListener: (type: string, listener: EventListener) => {
      if (type === "popstate") page.addEventListener(type, listener);
    },
    removeEventListener: () => {},
  } as unknown as HistoryWindow;
}

const modalMark = "modal";
const isModalMark = ({ state }: Location) => state === modalMark;

/** Routes in the hash part of the address, with blockers that may refuse a move. */
class HashAppHistory implements AppHistory {
  readonly #history: History;
  readonly #listeners = new Set<(update: Update) => void>();
  readonly #blockers = new Set<NavigationBlocker>();
  #disarm: (() => void) | undefined;
  #isSteppingOffMark = false;
  #heldMoves: (() => void)[] = [];

  constructor(page: Window) {
    this.#history = createHashHistory({ window: routerWindow(page) });
    let previous = this.location;
    this.#history.listen(update => {
      const isAroundMark = isModalMark(update.location) || (isModalMark(previous) && update.action === Action.Pop);
      const isSamePlace = createPath(update.location) === createPath(previous);
      previous = update.location;
      this.#arm();
      if (!(isAroundMark && isSamePlace)) for (const listener of this.#listeners) listener(update);
      this.#finishStepOffMark();
    });
  }

  get location(): Location {
    return this.#history.location;
  }

  listen(listener: (update: Update) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  push(to: To, state?: unknown): void {
    // The mark of a modal is nothing to come back to: the new place takes its entry.
    this.#move(() => (isModalMark(this.location) ? this.#history.replace(to, state) : this.#history.push(to, state)));
  }

  replace(to: To, state?: unknown): void {
    this.#move(() => this.#history.replace(to, state));
  }

  goBack(): void {
    this.#move(() => this.#history.back());
  }

  block(blocker: NavigationBlocker): () => void {
    this.#blockers.add(blocker);
    this.#arm();
    return () => {
      this.#blockers.delete(blocker);
      if (this.#blockers.size === 0) this.#lift();
    };
  }

  /** Gives a step back something to leave while modals are open: the place behind them stays. */
  markModal(): void {
    if (!isModalMark(this.location)) this.#history.push(this.location, modalMark);
  }

  /** Waits a turn: closing a modal and going elsewhere is one move, not a step back and a step on. */
  unmarkModal(): void {
    setTimeout(() => {
      if (!isModalMark(this.location) || this.#blockers.size > 0 || this.#isSteppingOffMark) return;
      this.#isSteppingOffMark = true;
      this.#history.back();
    });
  }

  #move(move: () => void): void {
    if (this.#isSteppingOffMark) this.#heldMoves.push(move);
    else move();
  }

  #finishStepOffMark(): void {
    if (!this.#isSteppingOffMark) return;
    this.#isSteppingOffMark = false;
    const moves = this.#heldMoves;
    this.#heldMoves = [];
    for (const move of moves) move();
  }

  #arm(): void {
    if (this.#blockers.size > 0) this.#disarm ??= this.#history.block(transition => this.#handleBlocked(transition));
  }

  #lift(): void {
    this.#disarm?.();
    this.#disarm = undefined;
  }

  // The library refuses every move while a blocker is armed: one that may pass is tried again without it.
  #handleBlocked({ location, action, retry }: Transition): void {
    const isRefused = [...this.#blockers].some(blocker => blocker(location, action) === false);
    if (isRefused) return;
    this.#lift();
    retry();
  }
}

let appHistory: HashAppHistory | undefined;

const getHistory = (): HashAppHistory => {
  appHistory ??= new HashAppHistory(window);
  return appHistory;
};

export const createAppHistory = (): AppHistory => getHistory();
export const getAppHistory = (): AppHistory => getHistory();

export const markModalInHistory = (): void => getHistory().markModal();
export const unmarkModalInHistory = (): void => getHistory().unmarkModal();
