/*
 * Works out which kinds of content a forward carries and whether a chat accepts them.
 * `getContentKinds` gathers the kinds once as a set, and `canForwardContentTo` then tests that set
 * against each candidate chat.
 */
import type { RestrictionChat } from "#www/chats/model/chat-restrictions.ts";
import { isEnabledForChatConfig } from "#www/chats/model/chat-restrictions.ts";
import { getContentKind } from "#www/chats/model/match-message-content.ts";
import { MessageContentKind } from "#www/chats/model/message-content.ts";
import { getForwardedMessages } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getCapabilityRestrictions, messageTypeCapability } from "#www/chats/selectors/chat-capabilities.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import type { RootState } from "#www/state/types.ts";
import type { Forward } from "./forward.ts";

export type ContentKinds = ReadonlySet<MessageContentKind>;

/**
 * A message without a kind adds nothing, because `flatMap` flattens the empty array away. A text
 * that forwards an image yields the kinds of both.
 */
const getMessageContentKinds = (message: MessageRecord | undefined): MessageContentKind[] =>
  [message, ...getForwardedMessages(message)].flatMap(each => getContentKind(each) ?? []);

/** All that is passed on, with what the messages pass on themselves. */
export const getContentKinds = (
  state: RootState,
  { messagesKeys, media }: Pick<Forward, "messagesKeys" | "media">,
): ContentKinds =>
  new Set([
    ...messagesKeys.flatMap(key => getMessageContentKinds(getMessage(state, key))),
    ...(media ? [media.image ? MessageContentKind.IMAGE : MessageContentKind.FILE] : []),
  ]);

/** A chat that takes no polls takes no forwarded ones either. */
export function canForwardContentTo(state: RootState, kinds: ContentKinds, chat: RestrictionChat): boolean {
  // Non-private business chats are refused before the kinds are looked at, so even an empty set
  // does not get through.
  if (!chat.private && chat.is_business) return false;
  const ignoreRestrictions = !!getExperimentFlag(state, "ignoreRestrictions", false);
  // One refused kind is enough to rule the chat out. An empty set passes, as for a bare text with
  // neither messages nor media.
  return [...kinds].every(kind => {
    const capability = messageTypeCapability[kind];
    // Kinds without a capability, and capabilities without restrictions, are allowed everywhere.
    const restrictions = capability && getCapabilityRestrictions(state, capability);
    return !restrictions || isEnabledForChatConfig(chat, restrictions, { ignoreRestrictions });
  });
}
