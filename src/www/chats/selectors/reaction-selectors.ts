/*
 * Answers which reactions a chat offers, whether a message can take one, and who sees reactions
 * and read counts. The offered list comes from the config, while the rights combine general
 * switches, the chat's rights and the kind of message. The selectors that take a key read the
 * message from the store and answer false or undefined when it is not there.
 */
import { getChatNamespace, isChannelId, isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { hasForwardedMessages, hasMessageVersion, isEphemeralMessage } from "#www/chats/model/message-kinds.ts";
import { EMPTY_REACTIONS, hasUserReactions } from "#www/chats/model/message-reactions.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import { areReactionsEnabled } from "#www/state/selectors/are-reactions-enabled.ts";
import type { RootState } from "#www/state/types.ts";
import { canUsePublicReactions } from "./chat-capabilities.ts";
import { isSeenTimeChatId } from "./chat-kinds.ts";
import { canSendReactionsInChat } from "./chat-rights-by-id.ts";
import { getMessage, isOwnMessage } from "./message-selectors.ts";

/** The reactions to choose from in a chat: its own kind's, else everybody's. */
export function getAvailableReactions({ config }: RootState, chatId: string): readonly number[] {
  if (!config.reactions_enabled) {
    return EMPTY_REACTIONS;
  }
  const { extended_reactions_by_namespace: extended, reactions_by_namespace: usual } = config;
  const edition = isTeamBuild ? "_team" : "";
  const chatKey = isPrivateChatId(chatId) ? "private" : String(getChatNamespace(chatId) ?? "");
  // The order is the precedence: extended before usual, and the chat's own kind before the
  // default. In the team build a private chat tries "private_team" and then "default_team",
  // without falling back to the plain keys. An empty list counts as found and ends the search.
  const lists = [chatKey, "default"].flatMap(key => [extended?.[key + edition], usual?.[key + edition]]);
  return lists.find(list => list !== undefined) ?? EMPTY_REACTIONS;
}

export const canReactToMessage = (state: RootState, message: MessageRecord): boolean =>
  areReactionsEnabled(state) &&
  hasMessageVersion(message) &&
  !isEphemeralMessage(message) &&
  (!!message.data || hasForwardedMessages(message)) &&
  canSendReactionsInChat(state, message.chatId);

/** Who reacted may be told. */
export const canShowUserReactions = (state: RootState, message: MessageRecord): boolean =>
  canUsePublicReactions(state, message.chatId) && hasUserReactions(message);

/** How many read a message is told to its author only, and not in every chat: about a new one the backend is asked. */
export function isReadsCountVisible(state: RootState, key: MessageKey): boolean {
  const message = getMessage(state, key);
  const isOwn = !!message && hasMessageVersion(message) && isOwnMessage(state, message);
  // The message's own flag wins, also when it is false; only a missing flag leaves the decision to
  // the kind of chat.
  return isOwn && (message.showReadsCount ?? !(isSeenTimeChatId(key.chatId) || isChannelId(key.chatId)));
}

/**
 * A stored 0 reads as no reaction.
 */
export const getMyReaction = (state: RootState, key: MessageKey): number | undefined =>
  getMessage(state, key)?.myReaction || undefined;
