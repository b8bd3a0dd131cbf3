/*
 * Puts together what stands under a message: badges for its thread, its importance and its
 * visibility, then the reactions. For the thread, importance and reactions, a flag of the row can
 * switch the part off, and the message must have something to show; the visibility badge depends
 * on the message alone. The numbers of the thread come from the store, the rest from the props. An
 * inactive row still shows its badges, but without a press handler.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { hasReactions } from "#www/chats/model/message-reactions.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { MessageBadge, MessageFooter, ThreadBadge } from "#www/message-view/frame/message-footer.tsx";
import { MessageReactions } from "#www/message-view/reactions/message-reactions.tsx";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import type { PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";
import type { MessageRowProps } from "./message-row-state.ts";
import { getThreadSummary } from "./thread-summary.ts";

interface RowFooterProps {
  readonly row: MessageRowProps;
  readonly message: MessageRecord;
  /**
   * Handed to the reactions as it is, while the two handlers below are withheld here when the row
   * is inactive.
   */
  readonly onReactionsClick: PressHandler | undefined;
  readonly onThreadClick: () => void;
  readonly onImportantClick: () => void;
}

/** What others made of the message, and what kind of message it is. */
export function RowFooter({ row, message, onReactionsClick, onThreadClick, onImportantClick }: RowFooterProps) {
  // The selector builds a new object on every run, so it is compared field by field; by identity,
  // it would look changed each time.
  const thread = useShallowSelector(state => getThreadSummary(state, message), [message]);
  return (
    <MessageFooter>
      {!row.disableThreadData && thread.count > 0 && (
        <ThreadBadge {...thread} onClick={row.inactive ? undefined : onThreadClick} />
      )}
      {!row.hideImportant && message.important && (
        <MessageBadge
          icon="important-outline"
          text={i18n("common.important")}
          kind="important"
          onClick={row.inactive ? undefined : onImportantClick}
          uiLoggerScope="btn_important"
        />
      )}
      {message.isEphemeral && <MessageBadge icon="visibility-outline" text={i18n("common.only_you_can_see_it")} />}
      {!row.disableReactions && hasReactions(message) && (
        <MessageReactions message={message} onClick={onReactionsClick} />
      )}
    </MessageFooter>
  );
}
