import { useMemo } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { getForwardedMessages, isReplyMessage } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { formatMessageDate } from "#www/chats/model/message-time.ts";
import { getMessageAuthorDisplayName } from "#www/chats/selectors/message-text-selectors.ts";
import { getMessageAllyIds } from "#www/message-view/context/ally-ids.ts";
import { MessageContext, useMessageContext } from "#www/message-view/context/message-context.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { MessageContent } from "./message-content.tsx";
import { ReplyQuote } from "./reply-quote.tsx";
import "./quote-card.css";

const blocks = appBlock("forwarded-blocks");
const block = appBlock("forwarded-message");

/** A message inside another one: its own author and time, the menu of the one that carries it. */
function ForwardedMessage({ message }: { message: MessageRecord }) {
  const dispatch = useAppDispatch();
  const carrier = useMessageContext();
  const { chatId, timestamp, messageId, from } = message;
  const name = useAppSelector(state => getMessageAuthorDisplayName(state, message));
  const context = useMemo(
    () => ({
      ...carrier,
      chatId,
      timestamp,
      messageId,
      status: undefined,
      showInfo: false,
      isForwarded: true,
      parentKey: { chatId: carrier.chatId, timestamp: carrier.timestamp },
      ally: getMessageAllyIds(`${carrier.timestamp}_${timestamp}`),
    }),
    [carrier, chatId, timestamp, messageId],
  );
  const onNameClick = () => {
    if (isChannelId(chatId)) dispatch(goToMessage({ chatId, timestamp, align: "top" }));
    else carrier.onUserClick(from.guid);
  };
  const [source] = getForwardedMessages(message);
  return (
    <MessageContext value={context}>
      <li className={block({ own: carrier.own })}>
        <div id={context.ally.header} className={block("title")}>
          <Pressable onPress={onNameClick}>
            <button type="button" className={block("name")} tabIndex={-1} title={name} dir="auto">
              {name}
            </button>
          </Pressable>
          <time dateTime={new Date(timestamp / 1000).toISOString()}>
            {formatMessageDate(timestamp, { hours: true })}
          </time>
        </div>
        {source && isReplyMessage(message) && <ReplyQuote source={source} fragment={message.quoteFragment} />}
        <MessageContent message={message} />
      </li>
    </MessageContext>
  );
}

/** The messages of others that a message passes on. */
export function ForwardedMessages({ messages }: { messages: readonly MessageRecord[] }) {
  const { ally, own } = useMessageContext();
  const headingKey = messages.length > 1 ? "common.forwarded_messages" : "common.forwarded_message";
  return (
    <section id={ally.forwards} className={blocks({ own })}>
      <h2 className={blocks("heading")}>
        <SpriteIcon id="forward-outline" size="xs" />
        {i18n(headingKey)}
      </h2>
      <ul>
        {messages.map(message => (
          <ForwardedMessage key={`${message.chatId}${message.timestamp}`} message={message} />
        ))}
      </ul>
    </section>
  );
}
