/*
 * Answers yes-or-no questions about a message from its type, flags, content and carried messages.
 * The predicates take undefined and then answer false, so results of a lookup can be passed
 * straight in. Questions about content go through getContentKind or look for one field of data,
 * and the moderation and forwarding checks build on each other.
 */
import { ModerationAction } from "#shared/protocol/wire-enums.ts";
import { getContentKind } from "./match-message-content.ts";
import { type MessageRecord, MessageType } from "./message-record.ts";

type MaybeMessage = MessageRecord | undefined;

export const isPlainMessage = (message: MaybeMessage): boolean => message?.type === MessageType.PLAIN;
export const isSystemMessage = (message: MaybeMessage): boolean => message?.type === MessageType.SYSTEM;
export const isDeletedMessage = (message: MaybeMessage): boolean => !!message?.deleted;
export const isEphemeralMessage = (message: MaybeMessage): boolean => !!message?.isEphemeral;
/** Committed by the backend; local messages carry version 0. */
export const hasMessageVersion = (message: MaybeMessage): boolean => !!message?.version;
/**
 * An editTimestamp of 0 counts as not edited, the same as an absent one.
 */
export const isEditedMessage = (message: MaybeMessage): boolean => !!message?.editTimestamp;

export const isTextMessage = (message: MaybeMessage): boolean => getContentKind(message) === "text";
export const isImageMessage = (message: MaybeMessage): boolean => getContentKind(message) === "image";
export const isFileMessage = (message: MaybeMessage): boolean => getContentKind(message) === "file";
export const isStickerMessage = (message: MaybeMessage): boolean => getContentKind(message) === "sticker";
export const isGalleryMessage = (message: MaybeMessage): boolean => getContentKind(message) === "gallery";
export const isVoiceMessage = (message: MaybeMessage): boolean => getContentKind(message) === "voice";
export const isPollMessage = (message: MaybeMessage): boolean => getContentKind(message) === "poll";
/**
 * Reads the stored emoji list and does not parse the text, so a text of emoji alone counts as
 * ordinary if the list was not filled when its content was made.
 */
export const isOnlyEmojiMessage = (message: MaybeMessage): boolean => !!message?.data?.text?.emojies?.length;

export const isCallInfoMessage = (message: MaybeMessage): boolean => !!message?.data?.call_info;
export const isMeetingInfoMessage = (message: MaybeMessage): boolean => !!message?.data?.meeting_info;
export const isMeetingStartedMessage = (message: MaybeMessage): boolean => !!message?.data?.meeting_started_id;

/** Hidden by a moderator until the reader asks to see it. */
export const isModeratedHidden = (message: MaybeMessage): boolean =>
  message?.moderationAction === ModerationAction.HIDE && !message.revealed;

/** Nothing of the message itself may be seen, or not yet. */
export const isModerated = (message: MaybeMessage): boolean =>
  isModeratedHidden(message) || message?.moderationAction === ModerationAction.DELETE;

/**
 * Falls back to an empty list, so callers can take its length or destructure it without a check of
 * their own.
 */
export const getForwardedMessages = (message: MaybeMessage): readonly MessageRecord[] => message?.forwarded ?? [];
export const hasForwardedMessages = (message: MaybeMessage): boolean => getForwardedMessages(message).length > 0;
/** A deleted answer has lost its words but not what it answered. */
export const isForwardOnly = (message: MaybeMessage): boolean =>
  hasForwardedMessages(message) && !message?.data && !message?.deleted;

/** An answer carries exactly the one message of the same chat that it answers. */
export function isReplyMessage(message: MaybeMessage): boolean {
  // Two carried messages make a forward even when both come from this chat, since others is then
  // not empty. The message's own data is not looked at: an answer without words passes here and in
  // isForwardOnly as well.
  const [source, ...others] = getForwardedMessages(message);
  return !!message && !!source && others.length === 0 && source.chatId === message.chatId;
}

/**
 * The guard on guid keeps an unknown user, given as an empty string, from matching an author whose
 * guid is empty too.
 */
export const isOwnMessageBy = (message: MaybeMessage, guid: string): boolean => !!guid && message?.from?.guid === guid;
