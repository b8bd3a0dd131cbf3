import { TranslationStatus } from "#shared/protocol/wire-enums.ts";
import { isChannelId, isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { isRobotChat } from "#www/chats/model/chat-model.ts";
import {
  getForwardedMessages,
  hasForwardedMessages,
  isEditedMessage,
  isOnlyEmojiMessage,
  isReplyMessage,
  isStickerMessage,
  isSystemMessage,
} from "#www/chats/model/message-kinds.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { getDateDivider } from "#www/chats/model/message-time.ts";
import { isTranslatable } from "#www/chats/model/translation-state.ts";
import { getMessageAuthorAvatar } from "#www/chats/selectors/avatar-selectors.ts";
import { isChatOrParentChatPrivate } from "#www/chats/selectors/chat-kinds.ts";
import { isChatAdminById } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import {
  canReplyByDoubleClick,
  canWriteInThread,
  getThreadRepliesCount,
} from "#www/chats/selectors/message-permissions.ts";
import {
  getChatProfileGuid,
  getChatRegistry,
  getMessage,
  getOwnMessageStatus,
  isGroupedWithPrevious,
  isOwnMessage,
} from "#www/chats/selectors/message-selectors.ts";
import { getMessageAuthorDisplayName } from "#www/chats/selectors/message-text-selectors.ts";
import { canReactToMessage } from "#www/chats/selectors/reaction-selectors.ts";
import { getShownTranslationLang } from "#www/chats/selectors/translation-selectors.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { isNavigationDisabled } from "#www/foundations/flags/experiment-switches.ts";
import type { StackPosition } from "#www/message-view/context/message-context.ts";
import { isMessageSelected, isSelectingIn } from "#www/message-view/selection/message-selection.ts";
import type { RootState } from "#www/state/types.ts";

export interface MessageRowProps extends Readonly<MessageKey> {
  /** A message that may not be in the history: what a search found, or what a thread is about. */
  readonly detachedMessage?: MessageRecord | undefined;
  readonly prevTimestamp?: number | undefined;
  readonly nextTimestamp?: number | undefined;
  /** The first of so many messages that the reader has not seen. */
  readonly newMessages?: number | undefined;
  /** Only shown, for instance in a preview: nothing can be done with it. */
  readonly inactive?: boolean | undefined;
  /** An inactive message that can be reacted to all the same. */
  readonly allowReactions?: boolean | undefined;
  /** On one side and without a bubble, wherever the reader has not chosen that for all messages. */
  readonly compact?: boolean | undefined;
  readonly isActiveThreadParentMessage?: boolean | undefined;
  readonly disableDateDivider?: boolean | undefined;
  readonly disableThreadData?: boolean | undefined;
  readonly disableReactions?: boolean | undefined;
  /** Without time and delivery. */
  readonly disableInfo?: boolean | undefined;
  readonly hideImportant?: boolean | undefined;
}

function getStackPosition(state: RootState, { chatId, ...row }: MessageRowProps): StackPosition | undefined {
  const { timestamp, prevTimestamp, nextTimestamp } = row;
  if (isChannelId(chatId)) return undefined;
  const isContinued = prevTimestamp !== undefined && isGroupedWithPrevious(state, chatId, timestamp, prevTimestamp);
  const goesOn = nextTimestamp !== undefined && isGroupedWithPrevious(state, chatId, nextTimestamp, timestamp);
  if (!isContinued) return "start";
  return goesOn ? "middle" : "end";
}

/** The author is named where more than two write, where a bot does, and where nothing else tells who wrote. */
function isAuthorShown(state: RootState, { chatId, detachedMessage }: MessageRowProps, own: boolean, compact: boolean) {
  if (detachedMessage) return true;
  if (isChannelId(chatId)) return false;
  const isPerson = isPrivateChatId(chatId) && !isRobotChat(getChat(state, chatId));
  return compact || (!own && !isPerson);
}

const isAdmin = (state: RootState, { chatId, from }: MessageRecord): boolean =>
  !isChatOrParentChatPrivate(state, chatId) && isChatAdminById(state, chatId, from.guid);

function getDay(state: RootState, { chatId, timestamp, prevTimestamp, disableDateDivider }: MessageRowProps) {
  if (disableDateDivider) return undefined;
  return getDateDivider({ timestamp, prevTimestamp, historyStartTs: getChatRegistry(state, chatId)?.historyStartTs });
}

/** The backend knows that a translation is wanted, and has none yet. */
function isTranslationAwaited(state: RootState, message: MessageRecord, lang: string | undefined): boolean {
  const isPending = !!lang && message.translations?.[lang]?.status === TranslationStatus.PENDING;
  return isPending && isTranslatable(message, getChatProfileGuid(state, message.chatId) ?? state.authId);
}

/** What can be done with the row; nothing while it is only shown. */
function getPermissions(state: RootState, row: MessageRowProps, message: MessageRecord, compact: boolean) {
  // Above its thread a message belongs to neither list.
  const isInList = !row.inactive && !row.isActiveThreadParentMessage;
  const isSelecting = isInList && isSelectingIn(state, row.chatId);
  const isFree = !row.inactive && !isSelecting;
  return {
    isSelecting,
    isSelected: isInList && isMessageSelected(state, row),
    canReply: isInList && canReplyByDoubleClick(state, message),
    canReact: (isFree || !!row.allowReactions) && canReactToMessage(state, message),
    // The answers under a message lead to its thread once there are some.
    canStartThread:
      isFree &&
      !row.disableThreadData &&
      !compact &&
      canWriteInThread(state, message) &&
      getThreadRepliesCount(state, message) === 0,
    canOpenAuthor: !isNavigationDisabled(state) && !getChat(state, row.chatId)?.is_business,
  };
}

/** All that a row draws, in fields that compare by identity: a row renders when one of them changes. */
export function messageRowState(state: RootState, row: MessageRowProps) {
  const { chatId } = row;
  const message = getMessage(state, row) ?? row.detachedMessage;
  if (!message) return { message };
  const own = isOwnMessage(state, message);
  const compact = row.compact ?? !!getExperimentFlag(state, "compactView", false);
  const translationLang = getShownTranslationLang(state, chatId);
  const isChannel = isChannelId(chatId);
  return {
    message,
    own,
    compact,
    isTransparent: (isStickerMessage(message) || isOnlyEmojiMessage(message)) && !hasForwardedMessages(message),
    isSystem: isSystemMessage(message),
    isAuthorShown: isAuthorShown(state, row, own, compact),
    name: getMessageAuthorDisplayName(state, message),
    avatar: getMessageAuthorAvatar(state, message),
    roleKey: isAdmin(state, message) ? "roles.admin" : undefined,
    stack: getStackPosition(state, row),
    // Elsewhere these would tell who reads what.
    views: isChannel ? message.views : undefined,
    forwardCount: isChannel ? message.forwardCount : undefined,
    status: getOwnMessageStatus(state, message),
    edited: isEditedMessage(message),
    day: getDay(state, row),
    reply: isReplyMessage(message) ? getForwardedMessages(message)[0] : undefined,
    translationLang,
    isTranslationAwaited: isTranslationAwaited(state, message, translationLang),
    ...getPermissions(state, row, message, compact),
  };
}

export type PlainRowState = Extract<ReturnType<typeof messageRowState>, { own: boolean }>;
