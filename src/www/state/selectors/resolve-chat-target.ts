import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import type { RootState } from "#www/state/types.ts";

/** What a link or a command names a chat by; the first field that is set counts. */
export interface ChatTarget {
  guid?: string | undefined;
  inviteHash?: string | undefined;
  alias?: string | undefined;
  nickname?: string | undefined;
  chatId?: string | undefined;
}

/** The chat's id, as far as the store knows it. */
export function resolveChatTarget(state: RootState, target: ChatTarget): string | undefined {
  const { authId, chatsMeta } = state;
  const withUser = (guid: string | undefined) => (guid && authId ? makePrivateChatId(guid, authId) : undefined);
  if (target.guid !== undefined) return withUser(target.guid);
  if (target.inviteHash !== undefined) return chatsMeta.inviteHashToChatId.get(target.inviteHash);
  if (target.alias !== undefined) return chatsMeta.aliasToChatId.get(target.alias);
  if (target.nickname !== undefined) {
    const { routeNicknameToGuid, nicknameToGuid } = chatsMeta;
    return withUser(routeNicknameToGuid.get(target.nickname) ?? nicknameToGuid.get(target.nickname));
  }
  return target.chatId;
}
