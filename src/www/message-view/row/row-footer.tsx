import { i18n } from "#shared/i18n/i18n.ts";
import { openThread } from "#www/chats/commands/open-thread.ts";
import { makeThreadId } from "#www/chats/model/chat-id.ts";
import { hasReactions } from "#www/chats/model/message-reactions.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getConversation } from "#www/chats/selectors/conversation-selectors.ts";
import { getThreadRepliesCount } from "#www/chats/selectors/message-permissions.ts";
import { hasUnreadThreadMentions } from "#www/chats/selectors/thread-selectors.ts";
import { MessageBadge, MessageFooter, ThreadBadge } from "#www/message-view/frame/message-footer.tsx";
import { MessageReactions } from "#www/message-view/reactions/message-reactions.tsx";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import type { PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";

interface RowFooterProps {
  readonly message: MessageRecord;
  readonly onReactionsClick?: PressHandler | undefined;
}

/** What others made of the message, and what kind of message it is. */
export function RowFooter({ message, onReactionsClick }: RowFooterProps) {
  const { chatId, timestamp, threadState, important, isEphemeral } = message;
  const dispatch = useAppDispatch();
  const thread = useAppSelector(state => getConversation(state, makeThreadId({ chatId, timestamp })));
  const counted = useAppSelector(state => getThreadRepliesCount(state, message));
  const hasUnreadMentions = useAppSelector(state =>
    hasUnreadThreadMentions(state, makeThreadId({ chatId, timestamp }), { chatId, timestamp }),
  );
  const replies = Math.max(counted, thread?.last_seqno ?? 0);
  const seenReplies = Math.max(threadState?.lastSeenByMeSeqNo ?? 0, thread?.last_seen_by_me_seqno ?? 0);
  return (
    <MessageFooter>
      {replies > 0 && (
        <ThreadBadge
          count={replies}
          hasUnreadMentions={hasUnreadMentions}
          hasUnreadMessages={replies > seenReplies}
          onClick={() => dispatch(openThread({ threadData: { chatId, timestamp }, toggle: true }))}
        />
      )}
      {important && <MessageBadge icon="important-outline" text={i18n("common.important")} kind="important" />}
      {isEphemeral && <MessageBadge icon="visibility-outline" text={i18n("common.only_you_can_see_it")} />}
      {hasReactions(message) && <MessageReactions message={message} onClick={onReactionsClick} />}
    </MessageFooter>
  );
}
