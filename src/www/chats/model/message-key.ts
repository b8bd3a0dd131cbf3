import type { MessageKey } from "./message-record.ts";

export const makeMessageKey = (chatId: string, timestamp: number): MessageKey => ({ chatId, timestamp });

/** Key as text, for maps and sets; a message inside a forward also carries its parent. */
export function getMessageKeyString(message: MessageKey, parentKey?: MessageKey): string {
  const own = `${message.chatId}:${message.timestamp}`;
  return parentKey ? `${getMessageKeyString(parentKey)}/${own}` : own;
}

export function isSameMessageKey(a: MessageKey | undefined, b: MessageKey | undefined): boolean {
  return a === b || (!!a && !!b && a.chatId === b.chatId && a.timestamp === b.timestamp);
}
