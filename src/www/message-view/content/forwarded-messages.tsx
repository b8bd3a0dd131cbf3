/*
 * Draws the messages that a message passes on, as a list under one heading. With nested forwards
 * switched on, getForwardedItems first folds a quoted message into the one that answers it;
 * otherwise each message has its own row and no source. Every row provides a message context made
 * from the carrier's, so what is drawn inside reads the chat, time and id of the inner message and
 * keeps whatever else the carrier supplies.
 */
import { useMemo } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { getMessageKeyString } from "#www/chats/model/message-key.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { getChat, getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { getMessageAuthorDisplayName } from "#www/chats/selectors/message-text-selectors.ts";
import { formatRelativeDateTime } from "#www/foundations/dates/format-date.ts";
import { isNavigationDisabled, isNestedForwardsEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { getMessageAllyIds } from "#www/message-view/context/ally-ids.ts";
import { MessageContext, useMessageContext } from "#www/message-view/context/message-context.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { type ForwardedItem, getForwardedItems } from "./forwarded-items.ts";
import { MessageContent } from "./message-content.tsx";
import { ReplyQuote } from "./reply-quote.tsx";
import "./quote-card.css";

const blocks = appBlock("forwarded-blocks");
const block = appBlock("forwarded-message");

/** A channel speaks for itself, whoever writes in it. */
const getSourceName = (state: RootState, message: MessageRecord): string =>
  isChannelId(message.chatId) && getChat(state, message.chatId)
    ? getChatTitle(state, message.chatId)
    : getMessageAuthorDisplayName(state, message);

/** A message inside another one: its own author and time, the menu of the one that carries it. */
function ForwardedMessage({ message, source }: ForwardedItem) {
  // Read above the provider that this row renders, so it is the context of the message around it,
  // not of the one drawn here.
  const carrier = useMessageContext();
  // The timestamp counts microseconds, hence the division by 1000 wherever a Date is made:
  // 1_700_000_000_000_000 becomes 1_700_000_000_000 milliseconds, a day in November 2023.
  const { chatId, timestamp, messageId, from, views, forwardCount } = message;
  const name = useAppSelector(state => getSourceName(state, message));
  const canGoToSource = useAppSelector(state => !isNavigationDisabled(state));
  // Memoised because a new value draws every reader of the context anew. The carrier is spread
  // first so that the fields after it win. The ally ids are made from both timestamps: the same
  // message carried by two others does not start from the same string.
  const context = useMemo(
    () => ({
      ...carrier,
      chatId,
      timestamp,
      messageId,
      // What others see of it counts only where anybody can read along.
      views: isChannelId(chatId) ? views : undefined,
      forwardCount,
      isForwarded: true,
      parentKey: { chatId: carrier.chatId, timestamp: carrier.timestamp },
      ally: getMessageAllyIds(`${carrier.timestamp}_${timestamp}`),
    }),
    [carrier, chatId, timestamp, messageId, views, forwardCount],
  );
  const onNameClick = () => {
    // Outside a channel the name stands for the author, whom the carrier's own handler opens. In a
    // channel it leads to the place of this message there.
    if (!isChannelId(chatId)) carrier.onUserClick(from.guid);
    else navigateToChat({ chatId, anchorTimestamp: timestamp, logParams: { source: "channel_forward_button" } });
  };
  return (
    <MessageContext value={context}>
      <li className={block({ own: carrier.own })} aria-labelledby={context.ally.id}>
        <div id={context.ally.header} className={block("title")}>
          <Pressable onPress={onNameClick}>
            <button
              type="button"
              className={block("name")}
              tabIndex={-1}
              title={name}
              dir="auto"
              disabled={!canGoToSource}
            >
              {name}
            </button>
          </Pressable>
          <time dateTime={new Date(timestamp / 1000).toISOString()}>
            {formatRelativeDateTime(new Date(timestamp / 1000))}
          </time>
        </div>
        {source && <ReplyQuote source={source} fragment={message.quoteFragment} />}
        <MessageContent message={message} />
      </li>
    </MessageContext>
  );
}

/** The messages of others that a message passes on. */
export function ForwardedMessages({ messages }: { messages: readonly MessageRecord[] }) {
  const { ally, own } = useMessageContext();
  const isNested = useAppSelector(isNestedForwardsEnabled);
  const items = isNested ? getForwardedItems(messages) : messages.map(message => ({ message }));
  // Counted after folding: two messages, the second of which answers the first, leave one item and
  // so the heading in the singular.
  const headingKey = items.length > 1 ? "common.forwarded_messages" : "common.forwarded_message";
  return (
    <section id={ally.forwards} className={blocks({ own })}>
      <h2 className={blocks("heading")}>
        <SpriteIcon id="forward-outline" size="xs" />
        {i18n(headingKey)}
      </h2>
      <ul>
        {items.map(item => (
          <ForwardedMessage key={getMessageKeyString(item.message)} {...item} />
        ))}
      </ul>
    </section>
  );
}
