/*
 * Describes a chat for restriction checks in one shape, whether it starts from a stored record or
 * from no more than an id. Both paths split on private or not, and each branch fills just the
 * fields of its variant.
 */
import { chatNamespaceOf, isBusinessChatId, isChannelId, isPrivateChatId, partnerGuidFromChatId } from "./chat-id.ts";
import { isRobotChat } from "./chat-model.ts";
import type { ChatRecord } from "./chat-record.ts";
import type { RestrictionChat } from "./chat-restrictions.ts";

export function toRestrictionChat(chat: ChatRecord): RestrictionChat {
  return chat.private
    ? { private: true, is_robot: isRobotChat(chat), partner_guid: chat.partner_guid }
    : { private: false, channel: !!chat.channel, namespace: chat.namespace, is_business: !!chat.is_business };
}

/** For a chat that is not stored: all that its id tells. */
export function restrictionChatFromId(chatId: string, authId: string): RestrictionChat {
  // The id path cannot tell a robot, so it reports false; an id without a namespace gets 0.
  return isPrivateChatId(chatId)
    ? { private: true, is_robot: false, partner_guid: partnerGuidFromChatId(chatId, authId) }
    : {
        private: false,
        channel: isChannelId(chatId),
        namespace: chatNamespaceOf(chatId) ?? 0,
        is_business: isBusinessChatId(chatId),
      };
}
