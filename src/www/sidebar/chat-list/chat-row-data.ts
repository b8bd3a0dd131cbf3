/*
 * Collects from the store everything that a chat row displays, as one flat record. The selectors
 * supply the chat's title, badge, flags and preview; then a committed draft, if there is one,
 * takes precedence over parts of the preview. The helpers below decide what counts as a draft,
 * when it was written and whether a message failed to send.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { MessageStatus } from "#www/chats/model/message-record.ts";
import { getChatListPreview } from "#www/chats/selectors/chat-list-preview.ts";
import { getChat, getChatTitle, isChatVerified } from "#www/chats/selectors/chat-selectors.ts";
import { getChatBadge, hasUnreadMentions, isChatMutedById } from "#www/chats/selectors/conversation-selectors.ts";
import {
  getChatRegistry,
  getOwnMessageStatus,
  hasLastMessage,
  needsLazyLastMessage,
} from "#www/chats/selectors/message-selectors.ts";
import { getPartnerGuid } from "#www/chats/selectors/partner-selectors.ts";
import { getUserStatusEmoji, getUserStatusTitle } from "#www/chats/selectors/user-status-selectors.ts";
import { ComposeMode } from "#www/state/slices/compose.ts";
import type { RootState } from "#www/state/types.ts";
import type { IconId } from "#www/uikit/kit/icon/sprite-icon.tsx";

/** Flat, so that a shallow comparison tells whether the row looks different. */
export interface ChatRowData {
  name: string;
  badge: number;
  muted: boolean;
  text: string | undefined;
  author: string | undefined;
  date: number | undefined;
  status: MessageStatus | undefined;
  isDraft: boolean;
  hasFailed: boolean;
  hasUnreadMentions: boolean;
  /**
   * True while the last message of the chat still has to be fetched.
   */
  isLoading: boolean;
  hasLoadedLastMessage: boolean;
  /** What the other person of a private chat says of themselves. */
  statusEmoji: string | undefined;
  statusTitle: string | undefined;
  isVerified: boolean;
  icon: IconId | undefined;
  iconStatus: string | undefined;
}

export function getChatRowData(state: RootState, chatId: string): ChatRowData {
  const chat = getChat(state, chatId);
  // An unknown chat has no preview, so the fields taken from it below are undefined unless a draft
  // fills them.
  const preview = chat && getChatListPreview(state, chat);
  const draft = getDraftText(state, chatId);
  const needsLastMessage = needsLazyLastMessage(state, chatId);
  const partnerGuid = getPartnerGuid(state, chatId);
  // The chat with oneself shows no status, as the partner there is the signed-in user. The title
  // below is asked for only when there is an emoji.
  const statusEmoji = partnerGuid === state.authId ? undefined : getUserStatusEmoji(state, partnerGuid);
  // A draft replaces the text and takes away the delivery status and the icon, which describe the
  // last message. The date is the later of the two: a draft at 5,000 and a message at 7,000 give
  // 7,000. Without a preview the draft's own time stands.
  return {
    name: getChatTitle(state, chatId),
    badge: getChatBadge(state, chatId),
    muted: isChatMutedById(state, chatId),
    text: draft ?? preview?.text,
    author: preview?.author,
    // The list is sorted by the later of the two.
    date: draft === undefined ? preview?.date : Math.max(getDraftTime(state, chatId), preview?.date ?? 0),
    status: draft === undefined ? preview?.status : undefined,
    isDraft: draft !== undefined,
    hasFailed: hasFailedMessage(state, chatId),
    hasUnreadMentions: hasUnreadMentions(state, chatId),
    isLoading: needsLastMessage,
    hasLoadedLastMessage: hasLastMessage(state, chatId),
    statusEmoji,
    statusTitle: statusEmoji && getUserStatusTitle(state, partnerGuid),
    isVerified: isChatVerified(state, chatId),
    icon: draft === undefined ? (preview?.icon as IconId | undefined) : undefined,
    iconStatus: preview?.iconStatus,
  };
}

/** Messages that wait to be passed on are a draft too, also without a word of their own. */
function getDraftText(state: RootState, chatId: string): string | undefined {
  const { draftCommited, text, mode, messagesKeys = [] } = state.compose.get(chatId) ?? {};
  // Text that is still being typed is not a draft for the list until it is committed. A chat
  // without a compose entry ends here too.
  if (!draftCommited) return undefined;
  const forwardedKey = messagesKeys.length > 1 ? "common.forwarded_messages" : "common.forwarded_message";
  // Text of one's own goes first. With empty text, forwarding three messages gives the plural
  // label and forwarding one the singular. In other modes empty text gives undefined, so the row
  // keeps showing the last message.
  return text || (mode === ComposeMode.FORWARD || mode === ComposeMode.SHARE ? i18n(forwardedKey) : undefined);
}

/**
 * Brings the draft's time to the unit of the preview's date, as the two are compared. A missing
 * date counts as 0 and loses to any message.
 */
const getDraftTime = (state: RootState, chatId: string) => (state.compose.get(chatId)?.draftDate ?? 0) * 1000;

/** What could not be sent waits at the end of the send queue. */
function hasFailedMessage(state: RootState, chatId: string): boolean {
  const registry = getChatRegistry(state, chatId);
  if (!registry) return false;
  // The queue holds only timestamps, so each message is looked up in the cache; one that is not
  // there is passed over. The search ends at the first failure.
  return registry.sendQueue.some(timestamp => {
    const message = registry.cache.get(timestamp);
    return message !== undefined && getOwnMessageStatus(state, message) === MessageStatus.FAILED;
  });
}
