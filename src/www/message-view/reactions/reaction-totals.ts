import { getReactionsTotal, getReadsCount } from "#www/chats/model/message-reactions.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";

/** What is reported of a message whose readers or reactions are looked at. */
export function getReactionTotals(message: MessageRecord | undefined, withReads: boolean) {
  const sumCount = getReactionsTotal(message);
  return { haveReactions: sumCount > 0, sumCount, readsCount: withReads ? getReadsCount(message) : undefined };
}
