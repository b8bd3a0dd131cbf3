const STORAGE_KEY = "auth-reload-loop";

type LoopMark = "pending" | "reported";

export interface AuthReloadLoopDeps {
  getStorage: () => Storage;
  report: (triggerError: Error) => void;
}

/** Tells a second failed sign-in after a reload from the first one, and reports it once a session. */
export class AuthReloadLoop {
  readonly #deps: AuthReloadLoopDeps;
  #registered = false;

  constructor(deps: AuthReloadLoopDeps) {
    this.#deps = deps;
  }

  register(triggerError: Error): void {
    if (this.#registered) return;
    this.#registered = true;
    const mark = this.#read();
    if (mark === undefined) {
      this.#write("pending");
    } else if (mark === "pending") {
      this.#write("reported");
      this.#deps.report(triggerError);
    }
  }

  reset(): void {
    this.#registered = false;
    this.#ignoreFailure(storage => storage.removeItem(STORAGE_KEY));
  }

  #read(): LoopMark | undefined {
    const value = this.#ignoreFailure(storage => storage.getItem(STORAGE_KEY));
    return value === "pending" || value === "reported" ? value : undefined;
  }

  #write(mark: LoopMark): void {
    this.#ignoreFailure(storage => storage.setItem(STORAGE_KEY, mark));
  }

  /** Storage may be full or closed to the page; the guard is then off and nothing else suffers. */
  #ignoreFailure<Result>(use: (storage: Storage) => Result): Result | undefined {
    try {
      return use(this.#deps.getStorage());
    } catch {
      return undefined;
    }
  }
}
