import { useMemo, useSyncExternalStore } from "react";
import { isRobotChat } from "#www/chats/model/chat-model.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getWrittenText } from "#www/chats/model/message-texts.ts";
import { canShareFromChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getChatProfileGuid } from "#www/chats/selectors/message-selectors.ts";
import { formatMessageText } from "#www/content/markup/format-message-text.ts";
import { highlightQuoteInHtml } from "#www/content/markup/quote-highlight.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { useMessageHighlight } from "#www/message-view/context/message-list-controller.tsx";
import { useShallowSelector } from "#www/state/store-hooks.ts";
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
  const { chatId, timestamp, mentions } = message;
  const users = useShallowSelector(state => mentions?.map(({ guid }) => state.users.get(guid)) ?? [], [mentions]);
  const context = useShallowSelector(
    state => ({
      translationLang,
      authId: state.authId,
      profileGuid: getChatProfileGuid(state, chatId),
      isCommandsEnabled: isRobotChat(getChat(state, chatId)),
      isLinksNonCopyable: !canShareFromChat(state, chatId),
    }),
    [chatId, translationLang],
  );
  const codeVersion = useCodeVersion(message);
  const html = getMessageHtml(message, users, { ...context, codeVersion });
  const quote = useMessageHighlight(timestamp)?.quoteTextFragment;
  const text = useMemo(
    () => highlightQuoteInHtml(html, quote && formatMessageText(quote, { disableCodeInteraction: true })),
    [html, quote],
  );
  return <MessageTextSpan text={text} />;
}
