import { createContext, type MouseEvent, useContext } from "react";
import type { MessageKey, MessageStatus } from "#www/chats/model/message-record.ts";
import { getMessageAllyIds, type MessageAllyIds } from "./ally-ids.ts";

/** Where a message stands among those that its author sent in a row; nothing when it stands alone. */
export type StackPosition = "start" | "middle" | "end";

/** What a right click knows about its place inside the message. */
export interface MessageMenuMeta {
  readonly hasSelectedText?: boolean | undefined;
  readonly url?: string | undefined;
  readonly galleryIndex?: number | undefined;
  /** The forwarded message that was pointed at. */
  readonly forwarded?: MessageKey | undefined;
  /** The message stands above its thread, away from its chat. */
  readonly isThreadParent?: boolean | undefined;
}

/** What every part of a drawn message may read, so that views of one kind need no properties of the row. */
export interface MessageContextValue {
  readonly chatId: string;
  /** Microseconds. */
  readonly timestamp: number;
  readonly messageId: string;
  /** Its number in the chat; nothing until it is sent. */
  readonly seqNo?: number | undefined;
  readonly own: boolean;
  /** All messages stand on one side, without bubbles. */
  readonly compact: boolean;
  /** The content stands by itself: what goes with it has no background either. */
  readonly isTransparent: boolean;
  readonly stack?: StackPosition | undefined;
  readonly status?: MessageStatus | undefined;
  readonly edited: boolean;
  readonly views?: number | undefined;
  readonly forwardCount?: number | undefined;
  readonly showInfo: boolean;
  /** The language that the reader wants others' words in; what is not translated yet stays as it was written. */
  readonly translationLang?: string | undefined;
  /** A forwarded message drawn inside another one. */
  readonly isForwarded: boolean;
  /** The message that carries a forwarded one. */
  readonly parentKey?: MessageKey | undefined;
  readonly ally: MessageAllyIds;
  readonly onUserClick: (guid: string) => void;
  readonly onCommandClick: (command: string) => void;
  readonly onCopy: (text: string) => void;
  /** Nothing where the message is only shown. */
  readonly onMenu?: ((event: MouseEvent<HTMLElement>) => void) | undefined;
}

const ignore = () => {};

export const MessageContext = createContext<MessageContextValue>({
  chatId: "",
  timestamp: 0,
  messageId: "",
  own: false,
  compact: false,
  isTransparent: false,
  edited: false,
  showInfo: true,
  isForwarded: false,
  ally: getMessageAllyIds(0),
  onUserClick: ignore,
  onCommandClick: ignore,
  onCopy: ignore,
});

export const useMessageContext = () => useContext(MessageContext);
