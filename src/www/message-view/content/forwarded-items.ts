import { isSameMessageKey } from "#www/chats/model/message-key.ts";
import { getForwardedMessages, isReplyMessage } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";

export interface ForwardedItem {
  readonly message: MessageRecord;
  /** What the message answers. */
  readonly source?: MessageRecord | undefined;
}

/** An answer is passed on after the message that it answers; that one is then only quoted in it. */
export function getForwardedItems(messages: readonly MessageRecord[]): ForwardedItem[] {
  const items = messages.map((message, index) => {
    const [answered] = isReplyMessage(message) ? getForwardedMessages(message) : [];
    return { message, source: answered ?? (message.quoteFragment ? messages[index - 1] : undefined) };
  });
  return items.filter(({ message }, index) => !isSameMessageKey(message, items[index + 1]?.source));
}
