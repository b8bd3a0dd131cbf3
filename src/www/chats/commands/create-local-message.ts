/*
 * Builds the record of a message the user is sending, out of its content, its options and what the
 * store knows. Keys of forwarded messages are resolved to whole records and guids to named
 * authors, so the result can be shown without further lookups. Nothing is dispatched here; the
 * caller gets the record and decides what becomes of it.
 */
import type { NotificationBehaviour } from "#shared/protocol/wire-enums.ts";
import { generateUuid } from "#shared/random/random-id.ts";
import { makeLocalTimestamp } from "#www/chats/model/local-timestamp.ts";
import { getForwardedMessages, isForwardOnly } from "#www/chats/model/message-kinds.ts";
import {
  type MessageData,
  type MessageKey,
  type MessageRecord,
  MessageStatus,
  MessageType,
} from "#www/chats/model/message-record.ts";
import type { MessageAuthor } from "#www/chats/model/user-record.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getChatProfileGuid, getLastMessage, getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getCurrentUser } from "#www/chats/selectors/user-selectors.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import type { RootState } from "#www/state/types.ts";

/** What goes with the content of a message that the user sends. */
export interface LocalMessageMeta {
  /** Guids. */
  mentions?: readonly string[] | undefined;
  /**
   * Keys that the store cannot resolve are left out without an error.
   */
  forwarded?: readonly MessageKey[] | undefined;
  /**
   * Kept only if at least one of the forwarded messages was found.
   */
  quoteFragment?: string | undefined;
  urlPreviewDisabled?: boolean | undefined;
  important?: boolean | undefined;
  notificationBehaviour?: NotificationBehaviour | undefined;
  /** When the user pressed send, milliseconds. */
  initTimestamp?: number | undefined;
  /**
   * Pass the id of an earlier call to describe the same message again; without it each call makes
   * a new one.
   */
  messageId?: string | undefined;
  /**
   * PENDING when not given.
   */
  ack?: MessageStatus | undefined;
  version?: number | undefined;
}

/**
 * The guid is kept even for a user the store does not hold; the other fields are undefined then.
 */
function nameUser(state: RootState, guid: string): MessageAuthor {
  const user = state.users.get(guid);
  return { guid, display_name: user?.display_name, avatar_id: user?.avatar_id, version: user?.version };
}

/** What a forward carries itself travels on its own; an answer keeps the message that it answers whole. */
function collectForwards(state: RootState, chatId: string, keys: readonly MessageKey[]): MessageRecord[] {
  // Oldest first, whatever the order of the keys. The sort works in place, but on the new array
  // that map and filter made, so the caller's keys keep their order.
  const messages = keys
    .map(key => getMessage(state, key))
    .filter(message => message !== undefined)
    .sort((a, b) => a.timestamp - b.timestamp);
  // Exactly one message from this same chat is an answer. Two from this chat, or one from another,
  // are a forward.
  const isAnswer = messages.length === 1 && messages[0]?.chatId === chatId;
  if (isAnswer || !getExperimentFlag(state, "enableNestedForwards", false)) {
    return messages;
  }
  // Flattens one level: a message A with words of its own that carries B and C becomes B, C, A,
  // with A's own forwarded list removed so that B and C do not appear twice. If A is only a
  // forward, B and C remain alone.
  return messages.flatMap(message => [
    ...getForwardedMessages(message),
    ...(isForwardOnly(message) ? [] : [{ ...message, forwarded: undefined }]),
  ]);
}

/** The user's message as it shows before the backend has it. */
export function createLocalMessage(
  state: RootState,
  chatId: string,
  content: MessageData | undefined,
  meta: LocalMessageMeta = {},
): MessageRecord {
  // Both checks throw instead of returning nothing, so callers must make sure beforehand that the
  // chat and the current user are in the store.
  if (!getChat(state, chatId)) {
    throw new Error("Cant create new message, chat is not exists");
  }
  const user = getCurrentUser(state);
  if (!user) {
    throw new Error("Cant create new message, current user is not defined");
  }
  const forwarded = collectForwards(state, chatId, meta.forwarded ?? []);
  // The author has the current user's name and avatar, but the guid of their profile in this chat
  // if there is one, else authId. The timestamp is made from the clock and the chat's last message
  // together.
  return {
    from: { ...nameUser(state, user.guid), guid: getChatProfileGuid(state, chatId) ?? state.authId },
    chatId,
    messageId: meta.messageId ?? generateUuid(),
    mentions: meta.mentions?.map(guid => nameUser(state, guid)),
    forwarded: forwarded.length > 0 ? forwarded : undefined,
    quoteFragment: forwarded.length > 0 ? meta.quoteFragment : undefined,
    timestamp: makeLocalTimestamp(Date.now(), getLastMessage(state, chatId)?.timestamp),
    type: MessageType.PLAIN,
    deleted: false,
    data: content,
    urlPreviewDisabled: meta.urlPreviewDisabled,
    important: meta.important,
    notificationBehaviour: meta.notificationBehaviour,
    ack: meta.ack ?? MessageStatus.PENDING,
    version: meta.version ?? 0,
  };
}

/** A message whose files are still on their way: each step shows it anew under the same id. */
export const buildMessageForUpload = (
  state: RootState,
  chatId: string,
  content: MessageData,
  meta: LocalMessageMeta & Required<Pick<LocalMessageMeta, "messageId" | "ack">>,
): MessageRecord => createLocalMessage(state, chatId, content, meta);
