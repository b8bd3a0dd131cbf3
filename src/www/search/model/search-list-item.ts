/*
 * Gathers from the store what a row needs to show a found person, chat or message. The entity of
 * the result picks one of three builders, which share the fields that depend only on the chat: its
 * presence in the store, badge, muting and markers. Each builder then adds its own name and texts,
 * and leaves out what its kind of row has no use for.
 */
import {
  type AvatarDescriptor,
  getChatAvatarDescriptor,
  getUserAvatarDescriptor,
} from "#www/chats/model/avatar-model.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { isSavedMessagesChat } from "#www/chats/model/chat-model.ts";
import { membersCountText, savedMessagesTitle } from "#www/chats/model/chat-texts.ts";
import type { Marker } from "#www/chats/model/markers.ts";
import { getUserEmail } from "#www/chats/model/user-model.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getChatListItemPreview } from "#www/chats/selectors/chat-list-preview.ts";
import { getChat, getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { getChatBadge, isChatMutedById } from "#www/chats/selectors/conversation-selectors.ts";
import { getChatRowMarkers } from "#www/chats/selectors/marker-selectors.ts";
import { getPartnerUser } from "#www/chats/selectors/partner-selectors.ts";
import { getStoredUserDisplayName } from "#www/chats/selectors/user-selectors.ts";
import type { RootState } from "#www/state/types.ts";
import type { ChatResult, MessageResult, SearchResult, UserResult } from "./search-result.ts";

/** What a row of the results is drawn from. */
export interface SearchListItem {
  chatId: string;
  /**
   * Missing for a message, and for a chat without a partner.
   */
  guid?: string | undefined;
  chatExists: boolean;
  name: string;
  /**
   * A message preview, a position at work or a member count, depending on the result.
   */
  text?: string | undefined;
  author?: string | undefined;
  organization?: string | undefined;
  email?: string | undefined;
  /** Message time in microseconds. */
  date?: number | undefined;
  avatar?: AvatarDescriptor | undefined;
  markers?: Marker[] | undefined;
  badge: number;
  muted: boolean;
}

const getWork = (user: UserRecord | undefined) => {
  // Only the first entry is used. Without one the result is undefined, and spreading that adds no
  // fields.
  const [info] = Object.values(user?.employees_info ?? {});
  return info && { text: info.position, organization: info.organization_name };
};

const getChatFields = (state: RootState, chatId: string) => ({
  chatId,
  chatExists: getChat(state, chatId) !== undefined,
  badge: getChatBadge(state, chatId),
  muted: isChatMutedById(state, chatId),
  markers: getChatRowMarkers(state, chatId),
});

/**
 * A found person carries no chat id, so it is made from their guid and the user's own id.
 */
const getUserItem = (state: RootState, { data: user }: UserResult): SearchListItem => ({
  ...getChatFields(state, makePrivateChatId(user.guid, state.authId)),
  guid: user.guid,
  name: getStoredUserDisplayName(state, user),
  avatar: getUserAvatarDescriptor(user),
  email: getUserEmail(user),
  ...getWork(user),
});

function getChatItem(state: RootState, result: ChatResult, withoutMembersCount: boolean): SearchListItem {
  const { data: chat } = result;
  const partner = getPartnerUser(state, chat.chat_id);
  // chatExists also steers the name below: a stored chat gives its title, while a chat not in the
  // store, or an empty title, falls back to the name in the found record.
  const fields = getChatFields(state, chat.chat_id);
  // The count that came with the result goes before the stored chat's, and that before the found
  // record's. A member_count of 0 is kept, as ?? passes over only null and undefined, and the
  // count is then hidden.
  const membersCount = result.member_count ?? getChat(state, chat.chat_id)?.members_count ?? chat.members_count ?? 0;
  const hidesCount = withoutMembersCount || chat.private || !membersCount;
  // getWork must stay last: for a partner with work details it replaces text with the position.
  // Without a partner it adds nothing, and the member count stands.
  return {
    ...fields,
    guid: partner?.guid,
    name: isSavedMessagesChat(chat)
      ? savedMessagesTitle()
      : (fields.chatExists && getChatTitle(state, chat.chat_id)) || (chat.name ?? ""),
    avatar: getChatAvatarDescriptor(chat),
    email: partner && getUserEmail(partner),
    text: hidesCount ? undefined : membersCountText(Boolean(chat.channel), membersCount),
    ...getWork(partner),
  };
}

function getMessageItem(state: RootState, { data: message }: MessageResult): SearchListItem {
  // The preview needs the stored chat. Without it the row has no text and no author, but still a
  // name and a date.
  const chat = getChat(state, message.chatId);
  const preview = chat && getChatListItemPreview(state, chat, message);
  return {
    ...getChatFields(state, message.chatId),
    name: getChatTitle(state, message.chatId),
    text: preview?.text,
    author: preview?.author,
    date: message.timestamp,
  };
}

export function getSearchListItem(
  state: RootState,
  result: SearchResult,
  withoutMembersCount: boolean,
): SearchListItem {
  if (result.entity === "user") return getUserItem(state, result);
  if (result.entity === "chat") return getChatItem(state, result, withoutMembersCount);
  // The checks above leave only messages, so a new kind of result needs a branch before this line.
  return getMessageItem(state, result);
}
