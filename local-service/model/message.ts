import type { WirePlainMessage, WireSystemMessage } from "#shared/protocol/client-message.ts";
import type { WireForwardedMessage } from "#shared/protocol/server-message.ts";
import type { WireSuggestButton } from "#shared/protocol/wire-buttons.ts";
import type { ModerationAction } from "#shared/protocol/wire-enums.ts";
import type { WireTranslation } from "#shared/protocol/wire-translation.ts";

export interface Message {
  chatId: string;
  timestamp: number;
  seqNo: number;
  /** Timestamp of the message before it in its chat, 0 for the first. */
  previous: number;
  from: string;
  version: number;
  plain?: WirePlainMessage;
  system?: WireSystemMessage;
  forwarded?: WireForwardedMessage[];
  buttons?: WireSuggestButton[];
  translations?: WireTranslation[];
  editedAt?: number;
  deleted?: true;
  moderation?: ModerationAction;
  forwards?: number;
  views?: number;
  /** By the guid of who reacted. */
  reactions?: Record<string, { type: number; at: number }>;
  reactionsVersion?: number;
  /** By the guid of who voted. */
  votes?: Record<string, { choices: number[]; at: number }>;
  votesVersion?: number;
}

export const mentions = (message: Message, guid: string): boolean =>
  message.plain?.MentionedUserIds?.includes(guid) ?? false;
