/*
 * Decides which chats and people can receive content of the given kinds, reading the state without
 * changing it. Targets come either from the user's own chat list or from the results of a search.
 * Chats on both paths pass through the same check of write access, read-only state and content
 * restrictions, while found people are judged by their guid and the blacklist.
 */
import { buildChatListItems } from "#www/chats/list/chat-list-items.ts";
import { isSavedMessagesChat } from "#www/chats/model/chat-model.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { canWrite } from "#www/chats/model/chat-relations.ts";
import { toRestrictionChat } from "#www/chats/model/restriction-chat.ts";
import { isRobotUser } from "#www/chats/model/user-model.ts";
import { getBlacklist } from "#www/chats/selectors/bucket-selectors.ts";
import { canCreateChats, canReachUser } from "#www/chats/selectors/chat-permissions.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getPartnerUser } from "#www/chats/selectors/partner-selectors.ts";
import { isChatReadonly } from "#www/chats/selectors/readonly-chats.ts";
import { isWorkspaceMode } from "#www/foundations/page/environment.ts";
import type { ChatResult, UserResult } from "#www/search/model/search-result.ts";
import type { RootState } from "#www/state/types.ts";
import type { SearchItem } from "#www/transport/registry/search-methods.ts";
import { type ContentKinds, canForwardContentTo } from "./forward-content.ts";

export type ForwardTarget = UserResult | ChatResult;

/**
 * Outside workspace mode the right to create chats is enough for any guid; otherwise this
 * particular user has to be reachable.
 */
const mayWriteTo = (state: RootState, guid: string): boolean =>
  (!isWorkspaceMode() && canCreateChats(state)) || canReachUser(state, guid);

function canForwardToChat(state: RootState, chat: ChatRecord, kinds: ContentKinds): boolean {
  // Saved messages get no partner, so for them only canWrite can open the chat.
  const partner = isSavedMessagesChat(chat) ? undefined : getPartnerUser(state, chat.chat_id);
  // A chat without the write right still counts as open when its partner may be written to.
  const isOpen = canWrite(chat) || (!!partner && mayWriteTo(state, partner.guid));
  return isOpen && !isChatReadonly(state, chat.chat_id) && canForwardContentTo(state, kinds, toRestrictionChat(chat));
}

interface KnownTargetsOptions {
  readonly withSavedMessages?: boolean;
  readonly limit?: number;
}

/** The user's chats that take such content, as the chat list has them. */
export function getKnownTargets(
  state: RootState,
  kinds: ContentKinds,
  { withSavedMessages = true, limit = Number.POSITIVE_INFINITY }: KnownTargetsOptions = {},
): ChatResult[] {
  const targets: ChatResult[] = [];
  for (const { id } of buildChatListItems(state)) {
    const chat = getChat(state, id);
    if (!chat || (!withSavedMessages && isSavedMessagesChat(chat)) || !canForwardToChat(state, chat, kinds)) continue;
    targets.push({ entity: "chat", data: chat });
    // The limit counts accepted chats, not visited ones: with a limit of 1 the walk goes past
    // unfit chats and ends at the first fit one.
    if (targets.length === limit) break;
  }
  return targets;
}

/** What a search found, without those who would not get it. */
export function filterFoundTargets(state: RootState, found: readonly SearchItem[], kinds: ContentKinds) {
  const blacklist = new Set(getBlacklist(state.buckets));
  const canForwardTo = (item: SearchItem): item is ForwardTarget => {
    if (item.entity === "message") return false;
    if (item.entity === "chat") {
      // The record in the store goes before the one from the search, which serves for chats the
      // store does not have.
      return canForwardToChat(state, getChat(state, item.data.chat_id) ?? item.data, kinds);
    }
    const { guid } = item.data;
    // A found person comes without a chat record, so the restriction check gets a minimal private
    // chat built from the user.
    const chat = { private: true, is_robot: isRobotUser(item.data), partner_guid: guid };
    return !blacklist.has(guid) && mayWriteTo(state, guid) && canForwardContentTo(state, kinds, chat);
  };
  return found.filter(canForwardTo);
}
