/*
 * Connects the plain reactions picker to one message. It joins the reactions allowed in the chat
 * with the counts on the message, asks the backend on mount which one is the user's own, and turns
 * a choice into a toggle. Choosing closes the popups and focuses the composer first, and only
 * then, perhaps after a delay, passes the gate and sends the reaction.
 */
import { useEffect } from "react";
import { focusComposer } from "#www/chats/commands/focus-composer.ts";
import { ensureCanReact } from "#www/chats/commands/registration-gates.ts";
import { getMessageReactions } from "#www/chats/model/message-reactions.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getAvailableReactions, getMyReaction } from "#www/chats/selectors/reaction-selectors.ts";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { usePopup } from "#www/uikit/kit/popup/popup-context.tsx";
import { fetchMyReaction, toggleReaction } from "./reaction-actions.ts";
import { ReactionsPicker } from "./reactions-picker.tsx";

interface MessageReactionsPickerProps extends MessageKey {
  readonly expandable?: boolean;
  /** Milliseconds in which the popup goes before the message changes under it. */
  readonly selectDelay?: number;
  /**
   * Told after the subpopup has been closed, so that the parent can make room for the expanded
   * picker.
   */
  readonly onExpand?: () => void;
}

/** The reactions that a message can be given, with how often each was chosen. */
export function MessageReactionsPicker({ chatId, timestamp, expandable, ...options }: MessageReactionsPickerProps) {
  const dispatch = useAppDispatch();
  const { hit } = useUiLogger();
  const { closeAll, closeSubpopup } = usePopup();
  // A new object on every render, which is why the effect below depends on chatId and timestamp
  // instead: with the key itself it would fetch again after each render.
  const key = { chatId, timestamp };
  const available = useAppSelector(state => getAvailableReactions(state, chatId));
  const given = useAppSelector(state => getMessageReactions(getMessage(state, key)));
  const myReaction = useAppSelector(state => getMyReaction(state, key));
  useEffect(() => {
    void dispatch(fetchMyReaction({ chatId, timestamp }));
  }, [dispatch, chatId, timestamp]);
  // The available types set the order and the extent. With types 1 and 2 available and only type 2
  // given 5 times, the counts are 0 and 5; a given type that is not available is left out.
  const reactions = available.map(type => ({ type, count: given.find(item => item.type === type)?.count ?? 0 }));
  const select = (type: number) => {
    closeAll();
    focusComposer(chatId);
    // The toggle is run by the gate, not directly, and looks up the user's current reaction only
    // then.
    const react = () => dispatch(ensureCanReact(key, () => void dispatch(toggleReaction(key, type, hit))));
    // The timer is not cleared on unmount: closeAll may already have taken the picker away, and
    // the reaction must still be sent. Without a delay, or with 0, it is sent at once.
    if (options.selectDelay) setTimeout(react, options.selectDelay);
    else react();
  };
  const expand = () => {
    closeSubpopup();
    options.onExpand?.();
  };
  return (
    <div className="vesk-reactions-popup">
      <ReactionsPicker
        reactions={reactions}
        myReaction={myReaction}
        expandable={expandable}
        onExpand={expand}
        onSelect={select}
      />
    </div>
  );
}
