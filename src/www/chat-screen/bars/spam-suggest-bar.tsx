/*
 * Puts a warning bar over a chat that the store marks as possible spam, with three answers: report
 * it, block the partner, or dismiss the suggestion. Two selectors decide whether the bar appears
 * at all, and each button dispatches a command without waiting for it. Nothing is kept in the
 * component itself, so the bar stays until the store's state says otherwise.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { ReportReason } from "#shared/protocol/wire-enums.ts";
import { hideSpamSuggest } from "#www/chats/commands/approve-chat.ts";
import { reportChat } from "#www/chats/commands/message-commands.ts";
import { updateBlockedUsers } from "#www/chats/commands/user-commands.ts";
import { hasChatSpamSuggest } from "#www/chats/selectors/chat-approval.ts";
import { getPartnerGuid } from "#www/chats/selectors/partner-selectors.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { ChatBarLayout, FirstDescription, RemoveButton } from "./chat-bar.tsx";

/** A stranger has written: this may be spam, and it may be fine. */
export function SpamSuggestBar({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const getTabIndex = useGetTabIndex();
  const isSuggested = useAppSelector(state => hasChatSpamSuggest(state, chatId));
  const guid = useAppSelector(state => getPartnerGuid(state, chatId));
  // Both are needed, because blocking works on the partner's guid: a flagged chat without one
  // shows no bar. The return stands below the hooks, which React must see in the same order on
  // every render.
  if (!isSuggested || !guid) return null;
  const report = () => void dispatch(reportChat(chatId, ReportReason.SPAM));
  // Blocking also reports the chat as spam. Neither command is awaited, so the block is sent
  // without regard to how the report ends.
  const block = () => {
    report();
    void dispatch(updateBlockedUsers([guid], true));
  };
  return (
    <ChatBarLayout
      border
      rightAddon={
        <>
          <Button
            view="danger"
            text={i18n("chat.spam_suggest.inline_report")}
            tabIndex={TabIndexSlot.SPAM_SUGGEST_REPORT}
            onClick={report}
            uiLoggerScope="btn_report"
          />
          <Button
            withoutBackground
            text={i18n("chat.spam_suggest.inline_block")}
            tabIndex={TabIndexSlot.SPAM_SUGGEST_BLOCK}
            onClick={block}
            uiLoggerScope="btn_block"
          />
          <RemoveButton
            tabIndex={getTabIndex(TabIndexSlot.SPAM_SUGGEST_CLOSE)}
            onClick={() => void dispatch(hideSpamSuggest(chatId))}
          />
        </>
      }
      testTag="spam-suggest"
    >
      <FirstDescription>{i18n("chat.spam_suggest.inline_title_private")}</FirstDescription>
    </ChatBarLayout>
  );
}
