/*
 * Turns a notification request and the current state into the fields the shell displays. The
 * request's source decides the title, body and icon: messages get them from their author and chat,
 * while membership changes, in-app notices and calls use fixed phrases or data carried by the
 * request. The user's settings for text and sound are read from the state on each build, so a
 * change applies to the next notification.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { NotificationBehaviour } from "#shared/protocol/wire-enums.ts";
import { getAvatarUrl } from "#www/chats/model/avatar-url.ts";
import { isChannelId, isThreadId } from "#www/chats/model/chat-id.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getChatAvatar, getMessageAuthorAvatar } from "#www/chats/selectors/avatar-selectors.ts";
import { getChat, getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import {
  isNotificationSoundEnabled,
  isNotificationTextEnabled,
} from "#www/chats/selectors/local-settings-selectors.ts";
import { isReplyToCurrentUser, mentionsCurrentUser } from "#www/chats/selectors/message-attention.ts";
import { getMessageAuthorDisplayName, getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getProductTitleKey } from "#www/foundations/page/environment.ts";
import type { RootState } from "#www/state/types.ts";
import type { NotificationRequest } from "./notification-request.ts";

/**
 * In a group, "text 2" by Ann becomes "Ann: text 2", and in a thread "Ann: ⤷ text 2". A private
 * chat leaves the author out, since the title already names them.
 */
function getMessageBody(state: RootState, message: MessageRecord): string {
  const text = isNotificationTextEnabled(state) ? getMessagePlainText(state, message) : i18n("chat.new_message");
  const line = isThreadId(message.chatId) ? `⤷ ${text}` : text;
  const author = getMessageAuthorDisplayName(state, message);
  return getChat(state, message.chatId)?.private || !author ? line : `${author}: ${line}`;
}

/**
 * With text hidden, bodies that would reveal a name or content fall back to the general
 * new-message phrase. Thread membership and call phrases reveal neither and ignore the setting.
 */
function getBody(state: RootState, { source, data }: NotificationRequest): string {
  const { chatId } = data;
  const isTextShown = isNotificationTextEnabled(state);
  const kind = isChannelId(chatId) ? "channel" : "chat";
  switch (source) {
    case "statesync_you_added":
      return isTextShown
        ? i18n(`${kind}.you_added_to_${kind}`, { name: getChatTitle(state, chatId, true) })
        : i18n("chat.new_message");
    case "statesync_you_added_to_thread":
      return i18n("threads.you_was_subscribed");
    case "statesync_you_removed":
      if (isThreadId(chatId)) {
        return i18n("threads.you_was_unsubscribed");
      }
      // The name comes with the request, not from the state; without one the general phrase is
      // used.
      return isTextShown && data.chatName
        ? i18n(`${kind}.you_removed_from_${kind}`, { name: data.chatName })
        : i18n("chat.new_message");
    case "message":
      return getMessageBody(state, data.message);
    case "notification":
      return isTextShown ? data.notification.text : i18n("chat.new_message");
    case "incoming_call_show":
      return i18n("call.direction.incoming");
  }
}

function getMessageTitle(state: RootState, message: MessageRecord): string {
  const { chatId } = message;
  const isPrivate = !!getChat(state, chatId)?.private;
  const chatName = getChatTitle(state, chatId, true);
  const author = getMessageAuthorDisplayName(state, message);
  // A private chat is titled by its author, others by their name. A missing chat name falls back
  // to the author, and a missing author to the product title.
  const base = (isPrivate || !chatName ? author : chatName) || i18n(getProductTitleKey());
  if (isPrivate) {
    return base;
  }
  // Checked before mentions, so a message that is both is marked as a reply. Private chats have
  // returned by now and get no mark.
  if (isReplyToCurrentUser(state, message)) {
    return i18n("notifications.title.with_reply", { text: base });
  }
  return mentionsCurrentUser(state, message) ? i18n("notifications.title.with_mention", { text: base }) : base;
}

function getTitle(state: RootState, { source, data }: NotificationRequest): string {
  if (source === "message") {
    return getMessageTitle(state, data.message);
  }
  if (source === "incoming_call_show") {
    return data.callInfo.userName;
  }
  const chatName = getChatTitle(state, data.chatId, true);
  // An in-app notice keeps an empty title when the chat has none; the other sources fall back to
  // the product title.
  return source === "notification" ? chatName : chatName || i18n(getProductTitleKey());
}

function getIcon(state: RootState, { source, data }: NotificationRequest): string | undefined {
  const chat = getChat(state, data.chatId);
  const isPrivateMessage = source === "message" && chat?.private;
  // A thread borrows the avatar of the chat it belongs to, found through its threadData. Only
  // messages in private chats use the author's picture.
  const avatar = isPrivateMessage
    ? getMessageAuthorAvatar(state, data.message)
    : getChatAvatar(state, chat?.threadData?.chatId ?? data.chatId);
  // A ready address wins over one built from the avatar's id; without an avatar the id is
  // undefined and isPublic is false.
  return avatar?.url ?? getAvatarUrl(appConfig, avatar?.id, { isPublic: !!avatar?.isPublic });
}

/**
 * Either mark on the message is enough to silence it, even when the user has sound enabled.
 */
const isMessageSilent = ({ isSilent, notificationBehaviour }: MessageRecord): boolean =>
  !!isSilent || notificationBehaviour === NotificationBehaviour.MUTED;

/**
 * Sources outside this set, messages among them, are built with renotify false.
 */
const alertsAgain: ReadonlySet<NotificationRequest["source"]> = new Set([
  "statesync_you_added",
  "statesync_you_removed",
  "incoming_call_show",
]);

/** What the shell shows as a notification of the system. */
export function buildNotification(state: RootState, request: NotificationRequest) {
  const { source, data } = request;
  return {
    chat_id: data.chatId,
    renotify: alertsAgain.has(source),
    title: getTitle(state, request),
    body: getBody(state, request),
    icon: getIcon(state, request),
    silent: !isNotificationSoundEnabled(state) || (source === "message" && isMessageSilent(data.message)),
    forceShow: source === "notification",
    tag: source === "notification" ? `in-app-${data.notification.timestamp}` : undefined,
  };
}
