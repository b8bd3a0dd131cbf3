import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessageAuthorDisplayName, getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { QuoteCard } from "./quote-card.tsx";

interface ReplyQuoteProps {
  readonly source: MessageRecord;
  /** The words of it that were quoted; otherwise it is answered as a whole. */
  readonly fragment: string | undefined;
}

/** The message that is answered, and the way back to it. */
export function ReplyQuote({ source, fragment }: ReplyQuoteProps) {
  const dispatch = useAppDispatch();
  const author = useAppSelector(state => getMessageAuthorDisplayName(state, source));
  const text = useAppSelector(state => getMessagePlainText(state, source));
  const { chatId, timestamp } = source;
  return (
    <QuoteCard
      title={author}
      description={fragment || text}
      onClick={() => dispatch(goToMessage({ chatId, timestamp, align: "top", quoteTextFragment: fragment }))}
    />
  );
}
