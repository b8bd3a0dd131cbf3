/*
 * Decides whether a message should raise a notification. Reasons to stay quiet are weighed first
 * and cannot be outvoted; after that a single reason to speak is enough, and the mute setting of
 * the chat is only the last of these.
 */
import { NotificationBehaviour } from "#shared/protocol/wire-enums.ts";
import { getForwardedMessages, isReplyMessage } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { RootState } from "#www/state/types.ts";
import { getConversation, isChatMutedById } from "./conversation-selectors.ts";
import { areNotificationsEnabled, isWebPushEnabled } from "./local-settings-selectors.ts";
import { isOwnMessage } from "./message-selectors.ts";

export const shouldNotifyForChat = (state: RootState, chatId: string): boolean => !isChatMutedById(state, chatId);

export const mentionsCurrentUser = (state: RootState, { mentions }: MessageRecord): boolean =>
  !!mentions?.some(({ guid }) => guid === state.authId);

/**
 * A reply carries the answered messages as forwarded ones, so the kind is checked first: a plain
 * forward of the user's own words is no answer to them.
 */
export const isReplyToCurrentUser = (state: RootState, message: MessageRecord): boolean =>
  isReplyMessage(message) && getForwardedMessages(message).some(answered => isOwnMessage(state, answered));

/** Whoever is named or answered hears of it in muted chats too. */
export function shouldNotifyMessage(state: RootState, message: MessageRecord): boolean {
  const { chatId, important, isSilent, notificationBehaviour, timestamp } = message;
  // isSilent replaces the behaviour that came with the message, so IGNORE_MUTES loses its force,
  // but a mention, a reply, importance or an unmuted chat can still lead to a notification.
  const behaviour = isSilent ? NotificationBehaviour.MUTED : notificationBehaviour;
  // One of these suffices, even against a mention; with web push on, the result is false for every
  // message. A conversation that is not known suppresses nothing.
  const isSuppressed =
    behaviour === NotificationBehaviour.SILENT ||
    isWebPushEnabled(state) ||
    !areNotificationsEnabled(state) ||
    getConversation(state, chatId)?.last_seen_by_me_timestamp === timestamp;
  return (
    !isSuppressed &&
    (behaviour === NotificationBehaviour.IGNORE_MUTES ||
      mentionsCurrentUser(state, message) ||
      isReplyToCurrentUser(state, message) ||
      !!important ||
      shouldNotifyForChat(state, chatId))
  );
}
