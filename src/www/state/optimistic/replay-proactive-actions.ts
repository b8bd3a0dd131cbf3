/*
 * Reads the persisted actions of the previous run and offers each to the handlers until one takes
 * it. The handlers start their work without being awaited, so the returned promise covers the
 * reading, not the outcome of the actions.
 */
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { messengerIDB } from "#www/state/database/messenger-idb.ts";
import type { StoredAction } from "#www/state/database/stored-records.ts";
import { isProactivePersistenceEnabled } from "./proactive-action-handler.ts";
import { proactiveDeleteHandler } from "./proactive-delete-handler.ts";
import { proactiveEditHandler } from "./proactive-edit-handler.ts";
import { setBucketActionHandler } from "./set-bucket-action-handler.ts";
import { setPushNotificationsActionHandler } from "./set-push-notifications-action-handler.ts";
import { setUserStatusActionHandler } from "./set-user-status-action-handler.ts";

interface ActionVisitor {
  visit(record: StoredAction): boolean;
}

/** Completes what the closing of the last window interrupted. */
export class ProactiveActionsReplayer {
  constructor(private readonly handlers: readonly ActionVisitor[]) {}

  async fetchAllProactiveActions(): Promise<void> {
    if (!isProactivePersistenceEnabled()) return;
    try {
      for (const record of await messengerIDB.fetchAllProactiveActions()) {
        // `some` stops at the first handler that answers true, so a record is not started twice.
        // One that no handler takes is passed over, and nothing here removes it.
        this.handlers.some(handler => handler.visit(record));
      }
    } catch (error) {
      logAppError(error, { level: "info", source: "messengerIDB", method: "fetchAllProactiveActions" });
    }
  }
}

export const proactiveActionsReplayer = new ProactiveActionsReplayer([
  proactiveDeleteHandler,
  proactiveEditHandler,
  setPushNotificationsActionHandler,
  setBucketActionHandler,
  setUserStatusActionHandler,
]);
