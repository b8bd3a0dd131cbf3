/*
 * Emits system notifications over the "ipc" event, either on request from other commands or for a
 * notification that the server sent. Both ways end in the same command, so the user's silent mode
 * is checked in one place.
 */
import { CommonChannel } from "#shared/ipc.ts";
import type { NotificationEvent } from "#www/chats/model/server-event.ts";
import { StatusNotificationMode } from "#www/chats/model/user-record.ts";
import { buildNotification } from "#www/chats/notifications/build-notification.ts";
import type { NotificationRequest } from "#www/chats/notifications/notification-request.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { shouldNotifyForChat } from "#www/chats/selectors/message-attention.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import type { AppThunk } from "#www/state/types.ts";

/** Shows a notification of the system, unless the user's status asks for silence. */
export const sendDesktopNotification =
  (request: NotificationRequest): AppThunk =>
  (_, getState) => {
    const state = getState();
    const status = state.userStatuses.get(state.authId);
    // Only an explicit DISABLED silences: a user without a stored status is still notified.
    if (status?.notificationMode !== StatusNotificationMode.DISABLED) {
      appEmitter.emit("ipc", { type: CommonChannel.NOTIFICATION, data: buildNotification(state, request) });
    }
  };

export const handleServerNotification =
  ({ chatId, destinationGuid, text, timestamp }: NotificationEvent): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    // The event is dropped unless its chat is stored, it is addressed to the current user and the
    // chat may notify.
    if (getChat(state, chatId) && destinationGuid === state.authId && shouldNotifyForChat(state, chatId)) {
      dispatch(
        sendDesktopNotification({ source: "notification", data: { chatId, notification: { text, timestamp } } }),
      );
    }
  };
