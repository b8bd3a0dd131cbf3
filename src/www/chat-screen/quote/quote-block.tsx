import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import {
  BarIcon,
  ChatBarLayout,
  FirstDescription,
  QuoteMark,
  RemoveButton,
  SecondDescription,
} from "#www/chat-screen/bars/chat-bar.tsx";
import { requestComposeForwards } from "#www/chats/commands/compose-commands.ts";
import { cancelQuote, disableUrlPreview } from "#www/chats/commands/compose-options.ts";
import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import { openLink } from "#www/chats/navigation/open-link.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { getComposeQuote } from "./compose-quote.ts";

/** What the message being written refers to. It goes by itself when that message is deleted. */
export function QuoteBlock({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const quote = useShallowSelector(state => getComposeQuote(state, chatId), [chatId]);
  const getTabIndex = useGetTabIndex();
  const cancel = () => void dispatch(quote?.url ? disableUrlPreview(chatId) : cancelQuote(chatId));
  useEffect(() => void dispatch(requestComposeForwards(chatId)), [dispatch, chatId]);
  const isDeleted = quote?.isDeleted ?? false;
  useEffect(() => {
    if (isDeleted) dispatch(cancelQuote(chatId));
  }, [dispatch, chatId, isDeleted]);
  if (!quote) return null;

  const { messageKey, quoteFragment, url } = quote;
  const goToSource =
    messageKey && (() => void dispatch(goToMessage({ ...messageKey, align: "top", quoteTextFragment: quoteFragment })));
  return (
    <ChatBarLayout
      place="bottom"
      leftAddon={<BarIcon icon={quote.icon} />}
      rightAddon={
        <RemoveButton
          onClick={cancel}
          label={i18n("common.cancel")}
          tabIndex={getTabIndex(TabIndexSlot.QUOTE_CANCEL)}
        />
      }
      onClick={url ? () => openLink(url) : goToSource}
      tabIndex={getTabIndex(TabIndexSlot.QUOTE)}
      label={`${quote.roleDescription}: ${quote.title} ${quote.description}`}
      testTag="compose-quote"
    >
      <QuoteMark>
        <FirstDescription>{quote.title}</FirstDescription>
        <SecondDescription>{quote.description}</SecondDescription>
      </QuoteMark>
    </ChatBarLayout>
  );
}
