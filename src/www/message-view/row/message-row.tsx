import { memo, useEffect, useMemo } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import {
  getForwardedMessages,
  hasForwardedMessages,
  isGalleryMessage,
  isImageMessage,
  isModeratedHidden,
} from "#www/chats/model/message-kinds.ts";
import { MessageStatus } from "#www/chats/model/message-record.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { MessageButtons } from "#www/message-view/buttons/message-buttons.tsx";
import { ForwardedMessages } from "#www/message-view/content/forwarded-messages.tsx";
import { MessageContent } from "#www/message-view/content/message-content.tsx";
import { ReplyQuote } from "#www/message-view/content/reply-quote.tsx";
import { getMessageAllyIds } from "#www/message-view/context/ally-ids.ts";
import { MessageContext, type MessageContextValue } from "#www/message-view/context/message-context.ts";
import { useMessageHighlight, useMessageListController } from "#www/message-view/context/message-list-controller.tsx";
import { MessageArticle } from "#www/message-view/frame/message-article.tsx";
import { MessageBalloon } from "#www/message-view/frame/message-balloon.tsx";
import { MessageErrorBoundary } from "#www/message-view/frame/message-error-boundary.tsx";
import { MessageFrame } from "#www/message-view/frame/message-frame.tsx";
import { MessageSystem } from "#www/message-view/frame/message-system.tsx";
import { MessageUser } from "#www/message-view/frame/message-user.tsx";
import { useActions, useShallowSelector } from "#www/state/store-hooks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { Pressable, type PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";
import { messageRowActions } from "./message-row-actions.ts";
import { type MessageRowProps, messageRowState, type PlainRowState } from "./message-row-state.ts";
import { RowFooter } from "./row-footer.tsx";
import { SystemMessageText } from "./system-message-text.tsx";
import { UnreadDivider } from "./unread-divider.tsx";
import "./message-row.css";

const highlightDuration = 1500;

/** Marks a message that was jumped to, for as long as the eye needs to find it. */
function useHighlighted(timestamp: number): boolean {
  const controller = useMessageListController();
  const isHighlighted = useMessageHighlight(timestamp) !== undefined;
  useEffect(() => {
    if (!isHighlighted) return;
    const timer = setTimeout(() => controller.clearHighlight(), highlightDuration);
    return () => clearTimeout(timer);
  }, [isHighlighted, controller]);
  return isHighlighted;
}

/** What can be done with a message by one press, beside it. */
const RowControls = ({
  onThreadClick,
  onReactClick,
}: {
  onThreadClick?: PressHandler;
  onReactClick?: PressHandler;
}) => (
  <>
    {onThreadClick && (
      <SpriteIconButton
        iconId="chat-thread-outline"
        ARIALabel={i18n("common.write_in_thread")}
        onClick={onThreadClick}
        uiLoggerScope="btn_thread"
      />
    )}
    {onReactClick && (
      <SpriteIconButton
        iconId="emoji-add-outline"
        ARIALabel={i18n("settings.reactions.title")}
        onClick={onReactClick}
        uiLoggerScope="btn_react"
      />
    )}
  </>
);

const FailureNotice = ({ onClick }: { onClick: () => void }) => (
  <Pressable onPress={onClick} uiLoggerScope="btn_resend">
    <button type="button" className="vesk-message-warning" tabIndex={-1}>
      <SpriteIcon id="warning-outline" size="sm" />
      {i18n("message.failed")}. {i18n("common.retry")}
    </button>
  </Pressable>
);

function PlainMessage({ row, state }: { row: MessageRowProps; state: PlainRowState }) {
  const { chatId, timestamp, inactive } = row;
  const { message, own, stack, status, edited, views, forwardCount, isSelecting, isSelected } = state;
  const actions = useActions(dispatch => messageRowActions(dispatch, { chatId, timestamp }), [chatId, timestamp]);
  const isHighlighted = useHighlighted(timestamp);
  const { messageId } = message;
  const context = useMemo<MessageContextValue>(
    () => ({
      chatId,
      timestamp,
      messageId,
      own,
      stack,
      status,
      edited,
      views,
      forwardCount,
      showInfo: true,
      isForwarded: false,
      ally: getMessageAllyIds(messageId),
      ...actions,
    }),
    [chatId, timestamp, messageId, own, stack, status, edited, views, forwardCount, actions],
  );
  return (
    <MessageContext value={context}>
      <MessageArticle label={i18n("common.message")}>
        <MessageFrame
          active={isHighlighted || isSelected}
          selection={isSelecting}
          onClick={actions.onSelectClick}
          onDoubleClick={inactive ? undefined : actions.onReplyClick}
          header={
            <MessageUser
              guid={message.from.guid}
              name={state.name}
              avatar={state.avatar}
              additionalText={state.roleKey && i18n(state.roleKey)}
              hidden={!state.isAuthorShown || (stack !== undefined && stack !== "start")}
            />
          }
        >
          <MessageBalloon
            fill={!state.reply && !isModeratedHidden(message) && (isGalleryMessage(message) || isImageMessage(message))}
            controls={
              <RowControls
                {...(state.canStartThread && { onThreadClick: actions.onThreadClick })}
                {...(state.canReact && { onReactClick: actions.onReactClick })}
              />
            }
          >
            {state.reply && <ReplyQuote source={state.reply} fragment={message.quoteFragment} />}
            {!state.reply && hasForwardedMessages(message) && (
              <ForwardedMessages messages={getForwardedMessages(message)} />
            )}
            <MessageContent message={message} onReveal={actions.onRevealClick} />
            <RowFooter message={message} onReactionsClick={state.canReact ? actions.onReactClick : undefined} />
          </MessageBalloon>
          {!inactive && <MessageButtons message={message} isLast={row.nextTimestamp === undefined} />}
          {status === MessageStatus.FAILED && <FailureNotice onClick={actions.onResendClick} />}
        </MessageFrame>
      </MessageArticle>
    </MessageContext>
  );
}

const reportError = (error: Error) => logAppError(error, { source: "message-row" });

/** One message of a list, with the day or the line of new messages that stands before it. */
export const MessageRow = memo(function MessageRow(row: MessageRowProps) {
  const { chatId, timestamp, prevTimestamp, nextTimestamp, inactive, newMessages } = row;
  const state = useShallowSelector(
    current => messageRowState(current, row),
    [chatId, timestamp, prevTimestamp, nextTimestamp, inactive],
  );
  if (!state.message || state.message.deleted) return null;
  return (
    <>
      {state.day && <MessageSystem dateDividerLeftPosition>{state.day}</MessageSystem>}
      {newMessages !== undefined && <UnreadDivider count={newMessages} />}
      <MessageErrorBoundary onError={reportError}>
        {state.isSystem ? (
          <MessageSystem>
            <SystemMessageText message={state.message} />
          </MessageSystem>
        ) : (
          <PlainMessage row={row} state={state} />
        )}
      </MessageErrorBoundary>
    </>
  );
});
