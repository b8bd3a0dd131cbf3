/*
 * A toggle for the subscription to a thread. Rights in the store decide which way it goes: whoever
 * can join is offered subscribing, whoever can leave unsubscribing. The request status in the
 * store, kept under a key for this thread, locks the button and shows the progress circle while a
 * change is under way.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getThreadRequestKey, subscribeThread, unsubscribeThread } from "#www/chats/commands/subscribe-thread.ts";
import { canJoinChat, canLeaveChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { ProgressCircle } from "#www/uikit/design/progress/progress-circle.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import "./thread-subscribe-button.css";

const block = appBlock("subscription-button");

/** Whether the user hears of new answers. The button shows at once what it was pressed for. */
export function ThreadSubscribeButton({ threadId }: { threadId: string }) {
  const dispatch = useAppDispatch();
  const getTabIndex = useGetTabIndex();
  // The selector returns a new object each time, so its three flags are compared shallowly.
  const { canJoin, canLeave, isPending } = useShallowSelector(
    state => ({
      canJoin: canJoinChat(state, threadId),
      canLeave: canLeaveChat(state, threadId),
      isPending: state.ui.requestStatus[getThreadRequestKey(threadId)] === "pending",
    }),
    [threadId],
  );
  // Hidden while the flag is off, and also when neither joining nor leaving is possible, as there
  // would be nothing to toggle.
  if (!getStaticFlag("enableThreadsList", false) || (!canJoin && !canLeave)) return null;
  const toggle = () => {
    // Presses during a pending request are dropped, so two changes can't overlap. If both rights
    // were present, joining would win.
    if (!isPending) void dispatch(canJoin ? subscribeThread(threadId) : unsubscribeThread(threadId));
  };
  // The active look means subscribed, or about to be. Able to join and pending gives true ===
  // true, so it is active; able to leave and idle gives false === false, active too. The two mixed
  // cases look inactive.
  return (
    <div className={block()}>
      <SpriteIconButton
        iconId="chat-mark-outline"
        design={canJoin === isPending ? "toggler_active" : "toggler"}
        ARIALabel={i18n(canJoin ? "threads.a11y.subscribe" : "threads.a11y.unsubscribe")}
        tabIndex={getTabIndex(TabIndexSlot.THREAD_SUBSCRIBTION_BUTTON)}
        onClick={toggle}
        uiLoggerScope={canJoin ? "btn_subscribe" : "btn_unsubscribe"}
      />
      {isPending && (
        <ProgressCircle indeterminate size="lg" aria-label={i18n("common.loading")} className={block("progress")} />
      )}
    </div>
  );
}
