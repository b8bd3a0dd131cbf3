/*
 * Takes an event from the backend, drops it when its chat must not be shown, stores the users it
 * carries and then hands its data on by type. Message-like events go to the injected handlers,
 * which answer with thunks to dispatch. Plain state changes become slice actions, while typing,
 * heartbeats and user statuses go to their own stores and controllers outside the dispatch. The
 * order matters: the drop check comes before the first write, and users are written before the
 * handler for the event runs.
 */
import type { ServerEvent } from "#www/chats/model/server-event.ts";
import { getChat, isHiddenChatId } from "#www/chats/selectors/chat-selectors.ts";
import { appSignals } from "#www/foundations/events/app-signals.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { appController } from "#www/state/controllers/app-controller.ts";
import { typingStore } from "#www/state/controllers/typing-store.ts";
import { userHeartbeatSubscriptionController } from "#www/state/controllers/user-heartbeat-subscription-controller.ts";
import { userStatusesSubscriptionController } from "#www/state/controllers/user-statuses-subscription-controller.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { usersActions } from "#www/state/slices/users.ts";
import type { RootState } from "#www/state/types.ts";
import { getEventChatId } from "./get-event-chat-id.ts";
import { routeStateSync } from "./route-state-sync.ts";
import type { ServerEventHandlers } from "./server-event-handlers.ts";

/**
 * Passed along with the counter updates to tell where they came from.
 */
const source = "messengerApi.onMessage";
/**
 * An update with nothing in it, spread first so that a case names just the lists it fills. The
 * arrays are shared between events and must not be changed in place.
 */
const noCounters = { reactions: [], chats: [], conversations: [], messages: [], translations: [] };

/** Events of chats that the user must not see here never reach the store. */
function isDropped(state: RootState, chatId: string | undefined): boolean {
  // Without a chat there is nothing to hide, so the event goes through.
  if (chatId === undefined) return false;
  // With singleChatMode on, a chat that is not in the store yet counts as hidden too, so an event
  // cannot bring in a second chat.
  return isHiddenChatId(state, chatId) || Boolean(getStaticFlag("singleChatMode") && !getChat(state, chatId));
}

/** The way of every event from the backend to whoever owns what it changes. */
export function createServerEventRouter(handlers: ServerEventHandlers) {
  return function routeServerEvent(event: ServerEvent): void {
    // Looked up for each event, so the router may be created before the store is set.
    const { dispatch, getState } = getAppStore();
    // Returning here also leaves out the users of a dropped event.
    if (isDropped(getState(), getEventChatId(event))) return;
    // Comes before the switch so that handlers reading the state already find these people.
    if (event.users) dispatch(usersActions.updateUsers({ users: event.users }));
    switch (event.type) {
      case "PLAIN":
        dispatch(handlers.handleIncomingPlainMessage(event.data));
        break;
      case "EPHEMERAL":
        dispatch(handlers.handleIncomingEphemeralMessage(event.data));
        break;
      case "SYSTEM":
        dispatch(handlers.handleIncomingSystemMessage(event.data));
        break;
      case "SEEN_MARKER": {
        const { data } = event;
        // The marker is the user's own when its guid equals authId, which also holds when it was
        // set on another device.
        dispatch(conversationsActions.updateSeenMarker(data, { own: data.guid === getState().authId }));
        // Counters are keyed by chatId, while the marker brings chat_id, so the id is given under
        // both names.
        const messages = [{ chatId: data.chat_id, ...data }];
        dispatch(sharedActions.updateCounters([{ ...noCounters, messages }], false, source));
        break;
      }
      case "TYPING":
        typingStore.update(event.data);
        break;
      case "STATE_SYNC":
        dispatch(routeStateSync(event.data, handlers));
        break;
      case "BOT":
        dispatch(handlers.updateBotMessage(event.data));
        break;
      case "HEARTBEAT":
        userHeartbeatSubscriptionController.handleHeartbeat(event.data);
        // The controller hears of every heartbeat, the signal just of those of the current user.
        if (event.data.guid === appController.user?.guid) appSignals.currentUserHeartbeatSignal.dispatch(event.data);
        break;
      case "APPROVAL":
        dispatch(conversationsActions.setApproval(event.data));
        break;
      case "PIN":
        dispatch(chatsActions.setPinned(event.data));
        break;
      case "REACTIONS": {
        // One record fills both lists, since the event carries the reactions together with the
        // counters of its message.
        const counters = { ...noCounters, reactions: [event.data], messages: [event.data] };
        dispatch(sharedActions.updateCounters([counters], false, source));
        break;
      }
      case "CLEAR_HISTORY": {
        const { chatId, timestamp, seqNo } = event.data;
        // A history start needs both values; if either is missing or zero, the history stays as it
        // is.
        if (timestamp && seqNo) dispatch(sharedActions.updateHistoryStartTs(chatId, timestamp, seqNo));
        break;
      }
      case "NOTIFICATION":
        dispatch(handlers.handleServerNotification(event.data));
        break;
      case "VOTE": {
        // The voter's guid is taken out, so it does not travel on with the vote.
        const { fromGuid, ...vote } = event.data;
        const myChoices = fromGuid === getState().authId ? vote.choices : undefined;
        dispatch(messagesActions.updateVote({ ...vote, myChoices }));
        break;
      }
      case "TRANSLATION":
        dispatch(handlers.handleIncomingTranslation(event.data));
        break;
      case "USER_STATUS":
        userStatusesSubscriptionController.handleUserStatus(event.data);
        break;
      // Calls and meetings listen for themselves.
      case "CALLING":
      // Listed without an action here, though the users that such an event carries have been
      // stored above.
      case "MEETING_CALLING":
        break;
    }
  };
}
