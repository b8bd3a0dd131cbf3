import { Signal } from "#shared/signal/signal.ts";

/** Tells of its updates unless it is locked; uploads and transfers derive from it. */
export class LockableEmitter<Value = void> {
  readonly onUpdate = new Signal<Value>();
  locked = false;

  emit(value: Value): void {
    if (!this.locked) this.onUpdate.dispatch(value);
  }

  lock(): void {
    this.locked = true;
  }

  unlock(): void {
    this.locked = false;
  }

  subscribe(listener: (value: Value) => void): () => void {
    this.onUpdate.addListener(listener);
    return () => this.unsubscribe(listener);
  }

  unsubscribe(listener: (value: Value) => void): void {
    this.onUpdate.removeListener(listener);
  }

  destroy(): void {
    this.onUpdate.removeAllListener();
  }
}
