import { serverEventHandlers } from "#www/chats/commands/handle-server-events.ts";
import { createServerEventRouter } from "#www/chats/server-events/create-server-event-router.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

/** Whatever the backend tells goes into the store. */
export function wireServerEvents(): void {
  messengerApi.onMessage.addListener(createServerEventRouter(serverEventHandlers));
}
