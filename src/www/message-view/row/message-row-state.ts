import { isChannelId, isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { isRobotChat } from "#www/chats/model/chat-model.ts";
import {
  getForwardedMessages,
  isEditedMessage,
  isReplyMessage,
  isSystemMessage,
} from "#www/chats/model/message-kinds.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { getDateDivider } from "#www/chats/model/message-time.ts";
import { getMessageAuthorAvatar } from "#www/chats/selectors/avatar-selectors.ts";
import { isChatAdminById } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { canWriteInThread, getThreadRepliesCount } from "#www/chats/selectors/message-permissions.ts";
import {
  getChatRegistry,
  getMessage,
  getOwnMessageStatus,
  isGroupedWithPrevious,
  isOwnMessage,
} from "#www/chats/selectors/message-selectors.ts";
import { getMessageAuthorDisplayName } from "#www/chats/selectors/message-text-selectors.ts";
import { canReactToMessage } from "#www/chats/selectors/reaction-selectors.ts";
import type { StackPosition } from "#www/message-view/context/message-context.ts";
import { isMessageSelected, isRegularSelectionMode } from "#www/message-view/selection/message-selection.ts";
import type { RootState } from "#www/state/types.ts";

export interface MessageRowProps extends Readonly<MessageKey> {
  readonly prevTimestamp?: number | undefined;
  readonly nextTimestamp?: number | undefined;
  /** The first of so many messages that the reader has not seen. */
  readonly newMessages?: number | undefined;
  /** Only shown, for instance in a preview: nothing can be done with it. */
  readonly inactive?: boolean | undefined;
}

function getStackPosition(state: RootState, { chatId, ...row }: MessageRowProps): StackPosition | undefined {
  const { timestamp, prevTimestamp, nextTimestamp } = row;
  if (isChannelId(chatId)) return undefined;
  const isContinued = prevTimestamp !== undefined && isGroupedWithPrevious(state, chatId, timestamp, prevTimestamp);
  const goesOn = nextTimestamp !== undefined && isGroupedWithPrevious(state, chatId, nextTimestamp, timestamp);
  if (!isContinued) return "start";
  return goesOn ? "middle" : "end";
}

/** The author is named where more than two write, and where a bot does. */
function isAuthorShown(state: RootState, { chatId }: MessageRecord, own: boolean): boolean {
  const isPerson = isPrivateChatId(chatId) && !isRobotChat(getChat(state, chatId));
  return !own && !isPerson && !isChannelId(chatId);
}

/** All that a row draws, in fields that compare by identity: a row renders when one of them changes. */
export function messageRowState(state: RootState, row: MessageRowProps) {
  const { chatId, timestamp, prevTimestamp } = row;
  const message = getMessage(state, row);
  if (!message) return { message };
  const own = isOwnMessage(state, message);
  const [source] = getForwardedMessages(message);
  const isAdmin = !isPrivateChatId(chatId) && isChatAdminById(state, chatId, message.from.guid);
  return {
    message,
    own,
    isSystem: isSystemMessage(message),
    isAuthorShown: isAuthorShown(state, message, own),
    name: getMessageAuthorDisplayName(state, message),
    avatar: getMessageAuthorAvatar(state, message),
    roleKey: isAdmin ? "roles.admin" : undefined,
    stack: getStackPosition(state, row),
    // Elsewhere these would tell who reads what.
    views: isChannelId(chatId) ? message.views : undefined,
    forwardCount: isChannelId(chatId) ? message.forwardCount : undefined,
    status: getOwnMessageStatus(state, message),
    edited: isEditedMessage(message),
    day: getDateDivider({ timestamp, prevTimestamp, historyStartTs: getChatRegistry(state, chatId)?.historyStartTs }),
    reply: isReplyMessage(message) ? source : undefined,
    canReact: !row.inactive && !isRegularSelectionMode(state) && canReactToMessage(state, message),
    // The answers under a message lead to its thread once there are some.
    canStartThread: !row.inactive && canWriteInThread(state, message) && getThreadRepliesCount(state, message) === 0,
    isSelecting: !row.inactive && isRegularSelectionMode(state),
    isSelected: isMessageSelected(state, row),
  };
}

export type PlainRowState = Extract<ReturnType<typeof messageRowState>, { own: boolean }>;
