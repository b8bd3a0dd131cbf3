import { getMainChatListItems } from "#www/chats/list/chat-list-items.ts";
import { canWriteInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { isChatReadonly } from "#www/chats/selectors/readonly-chats.ts";
import type { RootState } from "#www/state/types.ts";

export interface ForwardTarget {
  readonly chatId: string;
  readonly title: string;
}

const mostTargets = 100;

/** Chats where the user may write, as the chat list has them. */
export function getForwardTargets(state: RootState, term: string): ForwardTarget[] {
  const wanted = term.trim().toLowerCase();
  const targets: ForwardTarget[] = [];
  for (const { id: chatId, isSeparator } of getMainChatListItems(state, {})) {
    if (isSeparator || !canWriteInChat(state, chatId) || isChatReadonly(state, chatId)) continue;
    const title = getChatTitle(state, chatId);
    if (title.toLowerCase().includes(wanted)) targets.push({ chatId, title });
    if (targets.length === mostTargets) break;
  }
  return targets;
}
