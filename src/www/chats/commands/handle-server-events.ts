/*
 * Gathers the commands that answer server events into one table, typed by ServerEventHandlers.
 */
import type { ServerEventHandlers } from "#www/chats/server-events/server-event-handlers.ts";
import { updateBotMessage } from "./bot-events.ts";
import { handleServerNotification } from "./desktop-notification.ts";
import {
  handleIncomingEphemeralMessage,
  handleIncomingPlainMessage,
  handleIncomingSystemMessage,
  handleIncomingTranslation,
} from "./incoming-message.ts";
import {
  handleMembersChanged,
  handleRolesChanged,
  handleYouAdded,
  handleYouAddedToThread,
  handleYouRemoved,
} from "./membership-events.ts";

/**
 * The keys are shorthand for the imported functions, so renaming a command also changes its key,
 * which has to match the interface.
 */
export const serverEventHandlers: ServerEventHandlers = {
  handleIncomingPlainMessage,
  handleIncomingSystemMessage,
  handleIncomingEphemeralMessage,
  handleIncomingTranslation,
  updateBotMessage,
  handleServerNotification,
  handleMembersChanged,
  handleRolesChanged,
  handleYouAdded,
  handleYouRemoved,
  handleYouAddedToThread,
};
