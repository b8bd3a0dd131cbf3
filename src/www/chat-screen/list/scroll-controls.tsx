/*
 * Renders the floating buttons that jump to an unread mention or to the last message. The two
 * conditions are independent: unread mentions come from the store, while the distance from the end
 * is passed in by the list, so none, one or both buttons may show. A press dispatches the matching
 * chat command and then moves the focus to the composer.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { focusComposer } from "#www/chats/commands/focus-composer.ts";
import { goToFirstUnreadMention, scrollToLastMessage } from "#www/chats/commands/go-to-message.ts";
import { isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import { getConversation, hasUnreadMentions } from "#www/chats/selectors/conversation-selectors.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { CounterBadge } from "#www/uikit/kit/badge/badge.tsx";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import "./scroll-controls.css";

const block = appBlock("scroll-controls");

interface ScrollButtonProps {
  readonly icon: IconId;
  readonly label: string;
  readonly slot: number;
  readonly count?: number | undefined;
  readonly testTag?: string;
  readonly onClick: () => void;
}

function ScrollButton({ icon, label, slot, count, testTag, onClick }: ScrollButtonProps) {
  const tabIndex = useGetTabIndex()(slot) ?? 0;
  // The count becomes part of the accessible name, which is why the badge itself is hidden from
  // screen readers. A count of 3 gives the label followed by ": 3"; zero and undefined both leave
  // the plain label.
  const name = count ? `${label}: ${count}` : label;
  return (
    <Pressable onPress={onClick}>
      <button type="button" className={block("button")} aria-label={name} tabIndex={tabIndex} data-test-tag={testTag}>
        <SpriteIcon id={icon} size="md" />
        <span className={block("badge")}>
          <CounterBadge count={count} ARIAHidden />
        </span>
      </button>
    </Pressable>
  );
}

/** The ways to the first message that names the reader, and to the newest one. */
export function MessageListScrollControls({ chatId, isFarFromEnd }: { chatId: string; isFarFromEnd: boolean }) {
  const dispatch = useAppDispatch();
  // To a visitor nothing is new.
  const unreadCount = useAppSelector(state =>
    isChatSubscribed(state, chatId) ? getConversation(state, chatId)?.unread : undefined,
  );
  const hasMentions = useAppSelector(state => hasUnreadMentions(state, chatId));
  // Builds a press handler for either command, so both must accept the chat id as their one
  // required argument.
  const goBy = (action: typeof scrollToLastMessage) => () => {
    dispatch(action(chatId));
    // The button goes away once its condition no longer holds, and focus left on it would be lost
    // with it. The composer takes it over, so typing can go on at once.
    focusComposer(chatId);
  };
  return (
    <div className={block()}>
      {hasMentions && (
        <ScrollButton
          icon="mention-outline"
          label={i18n("chat.a11y.go_to_first_mention")}
          slot={TabIndexSlot.MESSAGES_SCROLL_TO_MENTION}
          testTag="scroll-to-first-unread-mention"
          onClick={goBy(goToFirstUnreadMention)}
        />
      )}
      {isFarFromEnd && (
        <ScrollButton
          icon="chevron-bottom-outline"
          label={i18n("chat.a11y.go_to_last_message")}
          slot={TabIndexSlot.MESSAGES_SCROLL_DOWN}
          count={unreadCount}
          onClick={goBy(scrollToLastMessage)}
        />
      )}
    </div>
  );
}
