import { type MouseEvent, useMemo, useSyncExternalStore } from "react";
import { isRobotChat } from "#www/chats/model/chat-model.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { openLink } from "#www/chats/navigation/open-link.ts";
import { canShareFromChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getChatProfileGuid } from "#www/chats/selectors/message-selectors.ts";
import { highlightQuoteInHtml } from "#www/content/markup/quote-highlight.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { useMessageHighlight } from "#www/message-view/context/message-list-controller.tsx";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import { codeHighlighter } from "./code/code-highlighter.ts";
import { getMessageHtml } from "./message-html.ts";
import "#www/content/markup/message-markup.css";

const isNothingSelected = () => document.getSelection()?.isCollapsed ?? true;
const controls = "a[href], [data-guid], [data-command], [data-copy-next-node-content]";

/** Only messages with code care about its colours. */
const useCodeVersion = ({ data }: MessageRecord) =>
  useSyncExternalStore(codeHighlighter.subscribe, () =>
    data?.text?.message_text.includes("```") ? codeHighlighter.version : 0,
  );

/** The words of a message, with what can be pressed in them. */
export function MessageText({ message }: { message: MessageRecord }) {
  const { translationLang, onUserClick, onCommandClick, onCopy } = useMessageContext();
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
  const quoteHtml =
    quote &&
    getMessageHtml({ ...message, data: { text: { message_text: quote } } }, users, { ...context, codeVersion });
  const markup = useMemo(
    () => ({ __html: quoteHtml ? highlightQuoteInHtml(html, quoteHtml) : html }),
    [html, quoteHtml],
  );

  const onClick = (event: MouseEvent<HTMLElement>) => {
    const control = event.target instanceof Element && event.target.closest<HTMLElement>(controls);
    if (!control) return;
    event.preventDefault();
    // A press that ends a selection belongs to the selection.
    if (!isNothingSelected()) return;
    event.stopPropagation();
    const { guid, command } = control.dataset;
    if (control instanceof HTMLAnchorElement) openLink(control.href);
    else if (guid) onUserClick(guid);
    else if (command) onCommandClick(command);
    else onCopy(control.nextElementSibling?.textContent ?? "");
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the links and buttons in the text take the keys themselves
    // biome-ignore lint/a11y/useKeyWithClickEvents: see above
    // biome-ignore lint/security/noDangerouslySetInnerHtml: the renderer of the markup escapes what people write
    <span className="text" dir="auto" data-copyable onClick={onClick} dangerouslySetInnerHTML={markup} />
  );
}
