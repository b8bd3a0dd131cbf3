/*
 * Announces the importance changes gathered in an action's feedback, one dispatch per chat.
 * mergeMessageFields checks the same signal for listeners before it gathers any.
 */
import { Signal } from "#shared/signal/signal.ts";
import type { DispatchedAction } from "./toolkit/actions.ts";

export interface ImportanceChange {
  chatId: string;
  /** By message timestamp. */
  changes: ReadonlyMap<number, boolean>;
}

export const importanceChangedSignal = new Signal<ImportanceChange>();

export function emitImportanceChanges({ $feedback }: DispatchedAction): void {
  if (!importanceChangedSignal.hasListeners()) return;
  for (const [chatId, changes] of $feedback.importanceMessagesChanged) {
    importanceChangedSignal.dispatch({ chatId, changes });
  }
}
