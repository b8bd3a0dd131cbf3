import { useMemo } from "react";
import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import { isModerated } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getMessageAuthorDisplayName, getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { getMessageThumbnailUrl } from "#www/content/files/message-files.ts";
import { withPlainCodeBlocks } from "#www/content/markup/code-blocks-to-pre.ts";
import { formatMessageText } from "#www/content/markup/format-message-text.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { QuoteCard } from "./quote-card.tsx";

/** Quoted words look as they do in their message. A press leads to that, not to where they link. */
function QuotedWords({ markup }: { markup: string }) {
  const html = useMemo(
    () => ({ __html: withPlainCodeBlocks(formatMessageText(markup, { isLinksTextOnly: true })) }),
    [markup],
  );
  // biome-ignore lint/security/noDangerouslySetInnerHtml: the renderer of the markup escapes what people write
  return <span className="text" dangerouslySetInnerHTML={html} />;
}

interface ReplyQuoteProps {
  readonly source: MessageRecord;
  /** The words of it that were quoted; otherwise it is answered as a whole. */
  readonly fragment: string | undefined;
}

/** The message that is answered, and the way back to it. */
export function ReplyQuote({ source: copy, fragment }: ReplyQuoteProps) {
  const dispatch = useAppDispatch();
  // The answer's copy knows of no later edit, and not what the message passes on.
  const source = useAppSelector(state => getMessage(state, copy) ?? copy);
  const author = useAppSelector(state => getMessageAuthorDisplayName(state, source));
  const text = useAppSelector(state => getMessagePlainText(state, source));
  const { chatId, timestamp } = source;
  return (
    <QuoteCard
      title={author}
      description={fragment && !isModerated(source) ? <QuotedWords markup={fragment} /> : text}
      image={fragment ? undefined : getMessageThumbnailUrl(source)}
      onClick={() => dispatch(goToMessage({ chatId, timestamp, align: "top", quoteTextFragment: fragment }))}
    />
  );
}
