import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import { requestMessage } from "#www/chats/commands/load-history.ts";
import { unpinMessage } from "#www/chats/commands/message-commands.ts";
import { openThread } from "#www/chats/commands/open-thread.ts";
import { ensurePhoneConfirm } from "#www/chats/commands/registration-gates.ts";
import { ChatRight } from "#www/chats/model/chat-rights.ts";
import { isPollMessage } from "#www/chats/model/message-kinds.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { chatIdHasRight } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getChatRegistry, getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { getShownTranslationLang } from "#www/chats/selectors/translation-selectors.ts";
import { getMessageThumbnailUrl } from "#www/content/files/message-files.ts";
import { getThreadSummary } from "#www/message-view/row/thread-summary.ts";
import { openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { useAppDispatch, useAppSelector, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { BarImage, ChatBarLayout, FirstDescription, RemoveButton, SecondDescription } from "./chat-bar.tsx";

function barState(state: RootState, key: MessageKey) {
  const message = getMessage(state, key);
  const thread = message && getThreadSummary(state, message);
  return {
    isLoaded: message !== undefined,
    title: i18n(isPollMessage(message) ? "common.pinned_poll" : "common.pinned_message"),
    text:
      message && getMessagePlainText(state, message, { translationLang: getShownTranslationLang(state, key.chatId) }),
    image: message && getMessageThumbnailUrl(message),
    hasThread: !!thread?.count,
    hasThreadNews: !!thread?.hasUnreadMessages,
    canUnpin: chatIdHasRight(state, key.chatId, ChatRight.PIN_MESSAGE),
  };
}

/** The message that everybody in the chat should find, and the way to it. */
function PinnedMessageBar({ chatId, timestamp }: MessageKey) {
  const dispatch = useAppDispatch();
  const getTabIndex = useGetTabIndex();
  const { isLoaded, title, text, image, canUnpin, hasThread, hasThreadNews } = useShallowSelector(
    state => barState(state, { chatId, timestamp }),
    [chatId, timestamp],
  );
  useEffect(() => {
    if (!isLoaded) void dispatch(requestMessage({ chatId, timestamp }));
  }, [dispatch, isLoaded, chatId, timestamp]);

  const unpin = () => {
    const gate = { chatId, source: "web_messenger__remove_pinned" };
    const confirm = () =>
      dispatch(
        openConfirmPopup({
          head: i18n("common.unpin_message_confirm"),
          confirmText: i18n("common.unpin_new"),
          onConfirm: () => void dispatch(unpinMessage(chatId)),
        }),
      );
    void dispatch(ensurePhoneConfirm(confirm, gate));
  };
  return (
    <ChatBarLayout
      border
      leftAddon={image && <BarImage url={image} />}
      rightAddon={
        <>
          {hasThread && (
            <SpriteIconButton
              iconId="chat-thread-outline"
              ARIALabel={[i18n("chat.a11y.thread"), hasThreadNews && i18n("chat.unread_messages")]
                .filter(Boolean)
                .join(", ")}
              badge={hasThreadNews && <span className="vesk-chat-bar__dot" />}
              tabIndex={getTabIndex(TabIndexSlot.THREAD_OPEN_BUTTON)}
              onClick={() => dispatch(openThread({ threadData: { chatId, timestamp }, toggle: true }))}
              data-test-tag="pinned-message-thread-open"
            />
          )}
          {canUnpin && (
            <RemoveButton
              label={i18n("common.unpin_message")}
              tabIndex={getTabIndex(TabIndexSlot.REMOVE_PINNED_MESSAGE)}
              onClick={unpin}
              testTag="pinned-message-remove"
            />
          )}
        </>
      }
      onClick={() => dispatch(goToMessage({ chatId, timestamp, align: "top" }))}
      tabIndex={getTabIndex(TabIndexSlot.PINNED_MESSAGE)}
      testTag="pinned-message"
    >
      <FirstDescription>{title}</FirstDescription>
      <SecondDescription>{text ?? "\u00a0"}</SecondDescription>
    </ChatBarLayout>
  );
}

/** Nothing when the pinned message went with a cleared history. */
function getPinnedTimestamp(state: RootState, chatId: string): number | undefined {
  const pinned = getChat(state, chatId)?.pinned_timestamp;
  return pinned && pinned > (getChatRegistry(state, chatId)?.historyStartTs ?? 0) ? pinned : undefined;
}

export function PinnedMessageContainer({ chatId }: { chatId: string }) {
  const timestamp = useAppSelector(state => getPinnedTimestamp(state, chatId));
  return timestamp ? <PinnedMessageBar chatId={chatId} timestamp={timestamp} /> : null;
}
