import { Signal } from "#shared/signal/signal.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { writeInBackground } from "#www/state/database/database-failures.ts";
import { messengerIDB } from "#www/state/database/messenger-idb.ts";
import type { StoredAction } from "#www/state/database/stored-records.ts";

export type ActionCallback = (error?: unknown) => void;

export interface HandledAction<Type extends string, Value> {
  action: StoredAction<Type, Value>;
  callback?: ActionCallback | undefined;
}

export const isProactivePersistenceEnabled = (): boolean =>
  messengerIDB.isSupported && Boolean(getStaticFlag("enablePersistentProactiveActions", false));

/**
 * An operation that shows in the store at once and is confirmed by the backend later. Until then a record of it lies in
 * the database, so that the next start completes what a closed window interrupted.
 */
export abstract class ProactiveActionHandler<Type extends string, Value> {
  readonly onError = new Signal<Value>();
  protected abstract readonly type: Type;

  /** Takes over a record of the previous run, when it is of this handler's kind. */
  visit(record: StoredAction): boolean {
    if (!this.canProcess(record)) return false;
    void this.handle({ action: record });
    return true;
  }

  canProcess(record: StoredAction): record is StoredAction<Type, Value> {
    return record.type === this.type;
  }

  abstract handle(handled: HandledAction<Type, Value>): Promise<void>;

  /** Ends the operation, whatever came of it. */
  cleanByAction({ id, value }: StoredAction<Type, Value>): void {
    this.removeRecord(id);
    this.cleanActionsByValue(value);
  }

  protected cleanActionsByValue(_value: Value): void {}

  protected removeRecord(id: string): void {
    if (isProactivePersistenceEnabled()) {
      writeInBackground("removeProactiveAction", () => messengerIDB.removeProactiveAction(id));
    }
  }

  protected persist({ id, type, value }: StoredAction<Type, Value>): void {
    if (isProactivePersistenceEnabled()) {
      writeInBackground("addProactiveAction", () => messengerIDB.addProactiveAction(id, type, value));
    }
  }
}
