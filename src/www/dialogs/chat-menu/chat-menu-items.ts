/*
 * Decides from the state which entries a chat's menu holds and how they look. `getChatMenuItems`
 * lists the candidates in display order, drops those whose condition failed and joins the rest
 * with their looks and texts. The ids it returns are what `runChatMenuAction` takes to find a
 * command. Nothing here dispatches or keeps anything, so the result is a snapshot of the state
 * passed in.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isChannelId, isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { isSavedMessagesChatId } from "#www/chats/model/chat-model.ts";
import { canAddUsers, canLeave } from "#www/chats/model/chat-relations.ts";
import { getBlacklist } from "#www/chats/selectors/bucket-selectors.ts";
import { getChat, isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import { getChatBadge, getLastTimestamp, isChatMutedById } from "#www/chats/selectors/conversation-selectors.ts";
import { getChatListScope, isChatPinned } from "#www/chats/selectors/folder-selectors.ts";
import { getPartnerUser } from "#www/chats/selectors/partner-selectors.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import type { RootState } from "#www/state/types.ts";
import type { MenuItemDescriptor } from "#www/uikit/kit/menu/items-menu.tsx";

/**
 * Adding an action here makes the compiler ask for a look below and for a command in the table
 * that runs them.
 */
export type ChatMenuAction =
  | "TOGGLE_PIN"
  | "MUTE"
  | "UNMUTE"
  | "SEEN"
  | "UNSEEN"
  | "VIEW_INFO"
  | "ADD_MEMBERS"
  | "CLEAR_HISTORY"
  | "REPORT"
  | "BLOCK"
  | "UNBLOCK"
  | "LEAVE";

/**
 * Holds a text key instead of a text, so `i18n` runs when the menu is built and not when the
 * module loads.
 */
type Look = Omit<MenuItemDescriptor<ChatMenuAction>, "id" | "text"> & { textKey: string };

const looks: Record<ChatMenuAction, Look> = {
  TOGGLE_PIN: { textKey: "common.pin_to_top", icon: "pin-outline" },
  MUTE: { textKey: "chat.menu.notification_off", icon: "notification-off-outline" },
  UNMUTE: { textKey: "chat.menu.notification_on", icon: "notification-outline" },
  SEEN: { textKey: "chat.menu.mark_seen", icon: "read-outline" },
  UNSEEN: { textKey: "chat.menu.mark_unseen", icon: "tick-outline" },
  ADD_MEMBERS: { textKey: "chat.add_members", icon: "user-add-outline" },
  VIEW_INFO: { textKey: "card.info", icon: "info-outline" },
  CLEAR_HISTORY: { textKey: "chat.menu.clear_history", icon: "history-outline" },
  REPORT: { textKey: "chat.report.report", icon: "warning-outline" },
  BLOCK: { textKey: "chat.block", icon: "lock-outline", destructive: true },
  UNBLOCK: { textKey: "chat.unblock", icon: "unlock-outline" },
  LEAVE: { textKey: "chat.leave", icon: "sign-out-outline", destructive: true },
};

/**
 * Gives undefined where no block entry belongs: outside private chats, in saved messages, without
 * a known partner, or for a robot that cannot be blocked.
 */
function getBlockAction(state: RootState, chatId: string): "BLOCK" | "UNBLOCK" | undefined {
  const partner = isSavedMessagesChatId(chatId) ? undefined : getPartnerUser(state, chatId);
  if (!isPrivateChatId(chatId) || !partner || partner.robot_info?.cannot_be_blocked) return undefined;
  // A blacklist that is not there counts as one without the partner, which gives "BLOCK".
  return getBlacklist(state.buckets)?.includes(partner.guid) ? "UNBLOCK" : "BLOCK";
}

/**
 * Special wordings come first and the table is the fallback: LEAVE reads "channel.leave" in a
 * channel and "chat.leave" in a group.
 */
function getTextKey(action: ChatMenuAction, chatId: string, isPinned: boolean): string {
  if (action === "TOGGLE_PIN" && isPinned) return "common.unpin";
  if (action === "ADD_MEMBERS" && isChannelId(chatId)) return "channel.add_subscribers";
  if (action === "LEAVE" && isChannelId(chatId)) return "channel.leave";
  if (action === "VIEW_INFO" && isPrivateChatId(chatId)) return "card.user_info";
  return looks[action].textKey;
}

/** What the user may do with a chat, the frequent things first. */
export function getChatMenuItems(state: RootState, chatId: string): MenuItemDescriptor<ChatMenuAction>[] {
  const chat = getChat(state, chatId);
  // Who only looks into a chat has nothing in their list to pin, mute or clear.
  const isMember = isChatSubscribed(state, chatId);
  // A missing or zero timestamp counts as no messages, which drops both the seen toggle and the
  // clearing of history.
  const hasMessages = isMember && !!getLastTimestamp(state, chatId);
  const isPinned = isChatPinned(state, getChatListScope(state), chatId);
  // The order here is the order on screen, and false or undefined marks an entry left out. A
  // subscribed, unmuted chat with messages and a badge of 3 starts with TOGGLE_PIN, MUTE, SEEN;
  // with a badge of 0 the third is UNSEEN.
  const actions: (ChatMenuAction | false | undefined)[] = [
    isMember && "TOGGLE_PIN",
    isMember && (isChatMutedById(state, chatId) ? "UNMUTE" : "MUTE"),
    hasMessages && (getChatBadge(state, chatId) > 0 ? "SEEN" : "UNSEEN"),
    isScreenBuilt(isPrivateChatId(chatId) ? "userInfo" : "chatInfo") && "VIEW_INFO",
    isMember && canAddUsers(chat) && "ADD_MEMBERS",
    hasMessages && !isChannelId(chatId) && "CLEAR_HISTORY",
    !isSavedMessagesChatId(chatId) && "REPORT",
    getBlockAction(state, chatId),
    !isPrivateChatId(chatId) && canLeave(chat) && "LEAVE",
  ];
  return actions
    .filter(action => !!action)
    .map(id => {
      // `textKey` is taken out so that the spread below carries just what the menu descriptor
      // knows.
      const { textKey: _, ...look } = looks[id];
      // TOGGLE_PIN becomes "chat-menu-toggle-pin"; renaming an action therefore changes its test
      // tag.
      const testTag = `chat-menu-${id.toLowerCase().replaceAll("_", "-")}`;
      return { id, text: i18n(getTextKey(id, chatId, isPinned)), testTag, ...look };
    });
}
