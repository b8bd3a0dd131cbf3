import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { createServerEventRouter } from "#www/chats/server-events/create-server-event-router.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

const storeMessage =
  (message: MessageRecord): AppThunk =>
  (dispatch, getState) => {
    const { authId } = getState();
    const isOwnMessage = message.from.guid === authId;
    dispatch(sharedActions.replaceMessages([message], authId, { isOwnMessage }));
  };

const runDone = (_data: unknown, done: () => void): AppThunk => done;
const ignore = (): AppThunk => () => {};

/** Whatever the backend tells goes into the store. */
export function wireServerEvents(): void {
  const routeServerEvent = createServerEventRouter({
    handleIncomingPlainMessage: storeMessage,
    handleIncomingSystemMessage: storeMessage,
    handleIncomingEphemeralMessage: message => dispatch => dispatch(sharedActions.updateEphemeral(message)),
    handleIncomingTranslation: ignore,
    updateBotMessage: ignore,
    handleServerNotification: ignore,
    handleMembersChanged: runDone,
    handleRolesChanged: runDone,
    handleYouAdded: chat => dispatch => dispatch(chatsActions.addChat(chat)),
    handleYouRemoved:
      ({ chatId }) =>
      dispatch =>
        dispatch(sharedActions.removeChat(chatId)),
    handleYouAddedToThread: ignore,
  });
  messengerApi.onMessage.addListener(routeServerEvent);
}
