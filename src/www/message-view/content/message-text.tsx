/*
 * Renders the text of a message in three stages: HTML from the cached formatter, then the
 * highlight of a quoted fragment, then the span that handles presses. The version of the code
 * highlighter is an input to the first stage, which is how colours that arrive later lead to new
 * HTML.
 */
import { useMemo, useSyncExternalStore } from "react";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getWrittenText } from "#www/chats/model/message-texts.ts";
import { formatMessageText } from "#www/content/markup/format-message-text.ts";
import { highlightQuoteInHtml } from "#www/content/markup/quote-highlight.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { useMessageHighlight } from "#www/message-view/context/message-list-controller.tsx";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { codeHighlighter } from "./code/code-highlighter.ts";
import { getMessageHtml } from "./message-html.ts";
import { MessageTextSpan } from "./message-text-span.tsx";

/** Only messages with code care about its colours. */
const useCodeVersion = (message: MessageRecord) =>
  useSyncExternalStore(codeHighlighter.subscribe, () =>
    getWrittenText(message).includes("```") ? codeHighlighter.version : 0,
  );

/** The words of a message, in the language that the reader wants. */
export function MessageText({ message }: { message: MessageRecord }) {
  const { translationLang } = useMessageContext();
  const codeVersion = useCodeVersion(message);
  // The selector returns a string, so a state change that yields the same HTML causes no new
  // render.
  const html = useAppSelector(state => getMessageHtml(state, message, { translationLang, codeVersion }));
  const quote = useMessageHighlight(message.timestamp)?.quoteTextFragment;
  // Done outside the selector, so setting or clearing a quote works on finished HTML and leaves
  // the cached result alone.
  const text = useMemo(
    () => highlightQuoteInHtml(html, quote && formatMessageText(quote, { disableCodeInteraction: true })),
    [html, quote],
  );
  return <MessageTextSpan text={text} />;
}
