/*
 * Lays out a message that is not a system line, from the outer context through article and frame
 * to the balloon with its content. The row's props and the computed state come in from above, and
 * messageRowActions adds the handlers; passing undefined for a handler is how an action is
 * withheld. What deeper components share goes through the context built in useContextValue. In the
 * balloon, contentOverride goes before the moderation notice, and that before the ordinary body.
 */
import { type ReactNode, useId, useMemo } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import {
  getForwardedMessages,
  hasForwardedMessages,
  isGalleryMessage,
  isImageMessage,
  isModerated,
} from "#www/chats/model/message-kinds.ts";
import { MessageStatus } from "#www/chats/model/message-record.ts";
import { useShallowStable } from "#www/foundations/react/use-shallow-stable.ts";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { MessageButtons } from "#www/message-view/buttons/message-buttons.tsx";
import { ForwardedMessages } from "#www/message-view/content/forwarded-messages.tsx";
import { MessageContent } from "#www/message-view/content/message-content.tsx";
import { ReplyQuote } from "#www/message-view/content/reply-quote.tsx";
import { getMessageAllyIds } from "#www/message-view/context/ally-ids.ts";
import { MessageContext } from "#www/message-view/context/message-context.ts";
import { MessageArticle } from "#www/message-view/frame/message-article.tsx";
import { MessageBalloon } from "#www/message-view/frame/message-balloon.tsx";
import { MessageFrame } from "#www/message-view/frame/message-frame.tsx";
import { MessageUser } from "#www/message-view/frame/message-user.tsx";
import { useActions } from "#www/state/store-hooks.ts";
import { messageRowActions } from "./message-row-actions.ts";
import type { MessageRowProps, PlainRowState } from "./message-row-state.ts";
import { ModerationNotice } from "./moderation-notice.tsx";
import { RowControls } from "./row-controls.tsx";
import { RowFooter } from "./row-footer.tsx";
import { FailureNotice, TranslationNotice } from "./row-notices.tsx";
import { useAppearing } from "./use-appearing.ts";
import { useHighlighted } from "./use-highlighted.ts";

/**
 * Both overrides are chosen with ??, so null and undefined fall back to the usual part, while
 * false or an empty string counts as an override and draws nothing.
 */
export interface PlainMessageExtras {
  /** Stands where the author is named. */
  readonly authorOverride?: ReactNode;
  /** Drawn in place of what the message says. */
  readonly contentOverride?: ReactNode;
  /** Controls over the message's corner. */
  readonly overlayControls?: ReactNode;
}

/**
 * The state has to be computed from the same row: handlers take their key from row, and the
 * context takes its key from the message in state.
 */
type PlainMessageParts = { row: MessageRowProps & PlainMessageExtras; state: PlainRowState };

/**
 * Collects what the parts of a message read from the context. An inactive row gets no onMenu, and
 * disableInfo is turned round into showInfo.
 */
function useContextValue(
  { disableInfo, inactive }: MessageRowProps,
  state: PlainRowState,
  actions: ReturnType<typeof messageRowActions>,
) {
  // Taken from the record itself; a seqno of 0 is passed on below as undefined.
  const { chatId, timestamp, messageId, seqno } = state.message;
  // The same message may stand in two lists at once.
  const id = useId();
  // Memoised because the ids are an object: a new one at each render would make the shallow
  // comparison below fail every time.
  const ally = useMemo(() => getMessageAllyIds(id), [id]);
  // The literal is new at each render, so field-by-field comparison is what can keep the context
  // value, and with it its readers, from changing. That works only while the handlers and ally
  // keep their identity.
  return useShallowStable({
    chatId,
    timestamp,
    messageId,
    seqNo: seqno || undefined,
    own: state.own,
    compact: state.compact,
    isTransparent: state.isTransparent,
    stack: state.stack,
    status: state.status,
    edited: state.edited,
    views: state.views,
    forwardCount: state.forwardCount,
    translationLang: state.translationLang,
    showInfo: !disableInfo,
    isForwarded: false,
    ally,
    onUserClick: actions.onUserClick,
    onCommandClick: actions.onCommandClick,
    onCopy: actions.onCopy,
    onMenu: inactive ? undefined : actions.onMenu,
  });
}

/** What somebody wrote or sent, under their name, with all that others made of it. */
export function PlainMessage({ row, state }: PlainMessageParts) {
  const { chatId, timestamp, inactive, contentOverride, isActiveThreadParentMessage: isThreadParent } = row;
  const { message, stack, reply } = state;
  const { hit } = useUiLogger("message");
  // The handlers close over these four values. Leaving one out would let a row act on a former
  // message; adding one that changes at each render would renew the context each time.
  const actions = useActions(
    dispatch => messageRowActions(dispatch, { chatId, timestamp, isThreadParent }, hit),
    [chatId, timestamp, isThreadParent, hit],
  );
  const context = useContextValue(row, state, actions);
  const isHighlighted = useHighlighted(timestamp);
  const isAppearing = useAppearing(timestamp);
  // A picture fills the balloon only when no quote stands above it. A moderated message is
  // excluded further down, as its notice takes the picture's place.
  const isFilled = !reply && (isGalleryMessage(message) || isImageMessage(message));
  // A detached message is not counted as last: it may stand outside any history, where a missing
  // neighbour says nothing.
  const isLast = row.nextTimestamp === undefined && !row.detachedMessage;
  // Shared by the controls beside the balloon and the footer inside it, so one permission rules
  // both.
  const onReact = state.canReact ? actions.onReactClick : undefined;
  // The name is hidden inside a stack: of three grouped messages with the positions start, middle
  // and end, only the first can show it. In channels stack is undefined, so isAuthorShown decides
  // alone. The translation and failure notices stand outside the balloon and so appear even when
  // contentOverride replaces the body.
  return (
    <MessageContext value={context}>
      <MessageArticle label={i18n("common.message")}>
        <MessageFrame
          active={isHighlighted || state.isSelected}
          selection={state.isSelecting}
          appearing={isAppearing}
          onClick={actions.onSelectClick}
          onDoubleClick={state.canReply ? actions.onReplyClick : undefined}
          overlayControls={row.overlayControls}
          bottomSlot={!inactive && <MessageButtons message={message} isLast={isLast} />}
          header={
            row.authorOverride ?? (
              <MessageUser
                name={state.name}
                avatar={state.avatar}
                additionalText={state.roleKey && i18n(state.roleKey)}
                hidden={!state.isAuthorShown || (stack !== undefined && stack !== "start")}
                onClick={state.canOpenAuthor ? () => actions.onAuthorClick(message.from.guid) : undefined}
              />
            )
          }
        >
          <MessageBalloon
            fill={isFilled && !isModerated(message)}
            controls={
              <RowControls
                onThreadClick={state.canStartThread ? actions.onThreadClick : undefined}
                onReactClick={onReact}
              />
            }
          >
            {contentOverride ??
              (isModerated(message) ? (
                <ModerationNotice message={message} onReveal={inactive ? undefined : actions.onRevealClick} />
              ) : (
                <>
                  {reply && <ReplyQuote source={reply} fragment={message.quoteFragment} />}
                  {!reply && hasForwardedMessages(message) && (
                    <ForwardedMessages messages={getForwardedMessages(message)} />
                  )}
                  <MessageContent message={message} />
                  <RowFooter
                    row={row}
                    message={message}
                    onReactionsClick={onReact}
                    onThreadClick={actions.onThreadClick}
                    onImportantClick={actions.onImportantClick}
                  />
                </>
              ))}
          </MessageBalloon>
          {state.isTranslationAwaited && <TranslationNotice onClick={actions.onTranslationNoticeClick} />}
          {state.status === MessageStatus.FAILED && <FailureNotice onClick={actions.onResendClick} />}
        </MessageFrame>
      </MessageArticle>
    </MessageContext>
  );
}
