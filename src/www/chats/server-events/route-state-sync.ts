/*
 * Turns a state sync event into a thunk that brings the store in line with the change. Wire data
 * is first converted by the transport readers, then either written straight to a slice or given to
 * a handler that decides what follows. For members and roles the handler also gets a callback
 * holding the store update, so nothing is written until the handler calls it.
 */
import { isPrivateChatId } from "#www/chats/model/chat-id.ts";
import type { StateSyncEvent } from "#www/chats/model/server-event.ts";
import { isCurrentUser } from "#www/chats/selectors/user-selectors.ts";
import { bucketsActions } from "#www/state/slices/buckets.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { updateMeetingsInfo } from "#www/state/slices/meetings.ts";
import { usersActions } from "#www/state/slices/users.ts";
import type { AppThunk } from "#www/state/types.ts";
import { deserializeRegistryUser } from "#www/transport/registry/registry-user-deserializers.ts";
import {
  getRelationFromApi,
  normalizeVeskGroupChat,
  normalizeVeskPrivateChat,
} from "#www/transport/wire/chat-readers.ts";
import { deserializeVeskReducedMeetingInfo } from "#www/transport/wire/meeting-readers.ts";
import type { ServerEventHandlers } from "./server-event-handlers.ts";

/** Carries a change on the server over into the store. */
export const routeStateSync =
  ({ payload, meta: { from } }: StateSyncEvent, handlers: ServerEventHandlers): AppThunk =>
  (dispatch, getState) => {
    // Without a sender the change counts as made by somebody else. The handlers get this to tell a
    // user's own joining or leaving from being added or removed.
    const isByCurrentUser = from !== undefined && isCurrentUser(getState(), { guid: from });
    switch (payload.type) {
      case "chat_info_changed":
        dispatch(chatsActions.updateInfo(payload.data));
        break;
      case "members_changed_v2": {
        const { data } = payload;
        // The update is wrapped in a function and so waits for the handler's consent.
        dispatch(handlers.handleMembersChanged(data, () => dispatch(chatsActions.updateMembers(data))));
        break;
      }
      case "roles_changed": {
        const { data } = payload;
        // The event may come without chat_member; then there are no relations to convert and the
        // roles are updated without them.
        const relations = data.chat_member && getRelationFromApi(data.chat_member);
        dispatch(handlers.handleRolesChanged(data, () => dispatch(chatsActions.updateRoles(data, relations))));
        break;
      }
      case "user_bucket":
        dispatch(bucketsActions.update([payload.data]));
        break;
      case "you_added": {
        // The user travels inside the chat data but is kept in a slice of its own, so the two are
        // parted first.
        const { user, ...registryChat } = payload.data;
        // Stored before the chat, so that the person is known when handleYouAdded runs.
        if (user) dispatch(usersActions.addUser(deserializeRegistryUser(user)));
        // The id alone tells the kind of chat. A private chat is built with the other data of the
        // user, a group without.
        const chat = isPrivateChatId(registryChat.chat_id)
          ? normalizeVeskPrivateChat(registryChat, user)
          : normalizeVeskGroupChat(registryChat);
        dispatch(handlers.handleYouAdded(chat, isByCurrentUser));
        break;
      }
      case "you_removed": {
        const { chat_id: chatId, chat_member: member } = payload.data;
        const relation = member && getRelationFromApi(member);
        dispatch(handlers.handleYouRemoved({ chatId, relation, selfRemoved: isByCurrentUser }));
        break;
      }
      case "you_removed_from_thread": {
        // From here on the thread is treated as a chat, with thread_id as its chatId.
        const { thread_id: chatId, chat_member: member } = payload.data;
        const relation = member && getRelationFromApi(member);
        // Leaving a thread goes the same way as leaving a chat, but asks for silence and for the
        // editor to be left alone.
        const silently = { silent: true, withClearEditor: false };
        dispatch(handlers.handleYouRemoved({ chatId, relation, selfRemoved: isByCurrentUser, ...silently }));
        break;
      }
      case "you_added_to_thread":
        dispatch(handlers.handleYouAddedToThread(payload.data, isByCurrentUser));
        break;
      case "user_reload":
        dispatch(usersActions.addUser(deserializeRegistryUser(payload.data)));
        break;
      case "meeting_updated":
        // The action takes a list, so the one meeting is wrapped.
        dispatch(updateMeetingsInfo([deserializeVeskReducedMeetingInfo(payload.data)]));
        break;
    }
  };
