import type { ModerationAction, NotificationBehaviour, TranslationStatus } from "#shared/protocol/wire-enums.ts";
import type { ActionButton, CustomInput, InlineButton, SuggestButton, SuggestButtons } from "./message-buttons.ts";
import type { MessageContent } from "./message-content.ts";
import type { SystemMessageContent } from "./system-message-content.ts";
import type { MessageAuthor } from "./user-record.ts";

export const MessageType = { PLAIN: "plain", SYSTEM: "system", UNKNOWN: "unknown" } as const;
export type MessageType = (typeof MessageType)[keyof typeof MessageType];

/** Delivery of an own message. */
export const MessageStatus = { PENDING: "pending", SENT: "sent", SEEN: "seen", FAILED: "failed" } as const;
export type MessageStatus = (typeof MessageStatus)[keyof typeof MessageStatus];

export interface MessageKey {
  chatId: string;
  /** Microseconds. */
  timestamp: number;
}

export interface ReactionItem {
  type: number;
  count: number;
}

export interface UserReaction {
  user: MessageAuthor;
  timestamp: number;
  type: number;
}

export interface UserRead {
  user: MessageAuthor;
  timestamp: number;
}

export interface MessageReactions {
  reactions: ReactionItem[];
  userReactions: UserReaction[];
  version?: number | undefined;
}

/** The thread under a message, as the message itself tells it. */
export interface ThreadState {
  lastSeqNo: number;
  lastTsMcs: number;
  lastSeenByMeSeqNo: number;
  lastSeenByMeTsMcs: number;
  lastSeenByMeVersion: number;
  mentionTsMcs: number[];
  historyStartTsMcs: number;
}

export interface MessageTranslation {
  status: TranslationStatus;
  text?: string | undefined;
  poll?: { title: string; answers: string[] } | undefined;
  inlineButtonsText?: string[] | undefined;
}

/** `data` of a message: content of a plain one, or what a system message tells. */
export interface MessageData extends MessageContent, SystemMessageContent {}

export interface MessageRecord extends MessageKey {
  /** Client-chosen id: tells the committed copy of an own message from a new one. */
  messageId: string;
  type: MessageType;
  from: MessageAuthor;
  /** 0 until the backend has committed the message. */
  version?: number | undefined;
  /** 0 or absent until then. */
  seqno?: number | undefined;
  ack?: MessageStatus | undefined;
  /** Why it failed, where the user can do something about it. */
  errorCode?: string | number | undefined;
  data?: MessageData | undefined;
  isEphemeral?: boolean | undefined;
  deleted?: boolean | undefined;
  /** Moderated text that the reader chose to see. */
  revealed?: boolean | undefined;
  mentions?: MessageAuthor[] | undefined;
  forwarded?: MessageRecord[] | undefined;
  quoteFragment?: string | undefined;
  urlPreviewDisabled?: boolean | undefined;
  important?: boolean | undefined;
  notificationBehaviour?: NotificationBehaviour | undefined;
  isSilent?: boolean | undefined;
  /** Neighbours in the chat's history. */
  prevTimestamp?: number | undefined;
  nextTimestamp?: number | undefined;
  /** Microseconds: the last edit. */
  editTimestamp?: number | undefined;
  views?: number | undefined;
  forwardCount?: number | undefined;
  reactions?: MessageReactions | undefined;
  myReaction?: number | undefined;
  readsCount?: number | undefined;
  readsVersion?: number | undefined;
  showReadsCount?: boolean | undefined;
  seenByPartnerMcs?: number | undefined;
  recentUserReads?: UserRead[] | undefined;
  threadState?: ThreadState | undefined;
  /** By language code. */
  translations?: Record<string, MessageTranslation> | undefined;
  moderationAction?: ModerationAction | undefined;
  customInput?: CustomInput | undefined;
  inlineButtons?: InlineButton[] | undefined;
  persistentInlineButtons?: SuggestButton[] | undefined;
  suggestButtonsHolder?: { suggests: SuggestButtons } | undefined;
  actionButtonsHolder?: { actionButtons: ActionButton[] } | undefined;
}
