/*
 * Shows the bar for what the message being written refers to and lets the user follow or remove
 * it. The outer component selects the quote and reacts to deletion; the inner one exists only
 * while there is a quote, and so does its Escape key. Removal by button and by key takes one path
 * through the store, after which the selector yields the next quote or none.
 */
import { useEffect, useId } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import {
  BarIcon,
  BarImage,
  ChatBarLayout,
  FirstDescription,
  QuoteMark,
  RemoveButton,
  SecondDescription,
} from "#www/chat-screen/bars/chat-bar.tsx";
import { requestComposeForwards } from "#www/chats/commands/compose-commands.ts";
import { cancelQuote } from "#www/chats/commands/compose-options.ts";
import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import { openLink } from "#www/chats/navigation/open-link.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { useHotkey } from "#www/uikit/services/hotkeys/use-hotkey.ts";
import { type ComposeQuote, getComposeQuote } from "./compose-quote.ts";
import { removeQuote } from "./remove-quote.ts";

/** What the message being written refers to. It goes by itself when that message is deleted. */
export function QuoteBlock({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  // The selector builds a new object at each call; comparing field by field avoids a render when
  // all of them are equal.
  const quote = useShallowSelector(state => getComposeQuote(state, chatId), [chatId]);
  // The void keeps the result of dispatch from being taken for a cleanup function.
  useEffect(() => void dispatch(requestComposeForwards(chatId)), [dispatch, chatId]);
  const isDeleted = quote?.isDeleted ?? false;
  // Depends on the flag and not on the quote, so other changes to a deleted message do not cancel
  // again.
  useEffect(() => {
    if (isDeleted) dispatch(cancelQuote(chatId));
  }, [dispatch, chatId, isDeleted]);
  return quote && <QuoteBar chatId={chatId} quote={quote} />;
}

function QuoteBar({ chatId, quote }: { chatId: string; quote: ComposeQuote }) {
  const { title, description, messageKey, quoteFragment, url } = quote;
  const dispatch = useAppDispatch();
  const getTabIndex = useGetTabIndex();
  const id = useId();
  // The store changes first, then focus is asked back to the chat, since the button that held it
  // may be gone.
  const remove = () => {
    dispatch(removeQuote(chatId));
    focusManager.autofocus({ scope: chatId, inputsPreferred: true, root: true });
  };
  useHotkey({ keyCode: "Escape", preventDefault: true, listener: remove });

  // Stays undefined without a message key, as for several messages or a shared asset, and the bar
  // then gets no click handler. A link has its own action below, which is chosen first.
  const goToSource =
    messageKey && (() => void dispatch(goToMessage({ ...messageKey, align: "top", quoteTextFragment: quoteFragment })));
  const texts = (
    <>
      <FirstDescription id={`${id}title`}>{title}</FirstDescription>
      <SecondDescription id={`${id}text`}>{description}</SecondDescription>
    </>
  );
  return (
    <ChatBarLayout
      place="bottom"
      leftAddon={
        <>
          <BarIcon icon={quote.icon} />
          <BarImage url={quote.image} />
        </>
      }
      rightAddon={
        <RemoveButton
          onClick={remove}
          label={i18n("common.cancel")}
          tabIndex={getTabIndex(TabIndexSlot.QUOTE_CANCEL)}
        />
      }
      onClick={url ? () => openLink(url) : goToSource}
      tabIndex={getTabIndex(TabIndexSlot.QUOTE)}
      labelledBy={`${id}title ${id}text`}
      roleDescription={quote.roleDescription}
      testTag="compose-quote"
    >
      {quote.isQuotation ? <QuoteMark>{texts}</QuoteMark> : texts}
    </ChatBarLayout>
  );
}
