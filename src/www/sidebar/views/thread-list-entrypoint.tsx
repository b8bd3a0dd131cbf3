/*
 * Draws the sidebar link that leads to the thread list, with its unread counter and mention badge.
 * The component reads the counts and the compact setting from the store and compares the location
 * with the threads route to know whether it is active. It draws nothing unless the parent shows
 * it, the flag is on and the screen is built. A press runs one handler, which records the click,
 * deals with an aside that lies over the page, and then navigates.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { closeAsideIfOverlaying } from "#www/chats/commands/aside-layers.ts";
import { navigateToPath } from "#www/chats/navigation/navigate.ts";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { isCompactChatList } from "#www/chats/selectors/local-settings-selectors.ts";
import { getThreadsUnreadCount } from "#www/chats/selectors/thread-selectors.ts";
import { appSignals } from "#www/foundations/events/app-signals.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { routeTable } from "#www/foundations/navigation/route-table.ts";
import { threadsListTiming } from "#www/foundations/telemetry/threads-list-timing.ts";
import { BYPASS_EVENT } from "#www/foundations/ui-logger/ui-logger.tsx";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { useLocation } from "#www/shell/routing/use-location.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { CounterBadge, MentionBadge } from "#www/uikit/kit/badge/badge.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import "./thread-list-entrypoint.css";

const block = appBlock("thread-list-entrypoint");

/**
 * An organisation without an entry in byOrg counts as having no mentions. The answer is a boolean,
 * so going from 2 mentions to 3 does not change it.
 */
const hasUnreadThreadMentions = (state: RootState): boolean =>
  (state.metastore.mentions.byOrg.get(getCurrentOrgId(state))?.threads.size ?? 0) > 0;

export function ThreadListEntrypoint({ shown }: { shown: boolean }) {
  const dispatch = useAppDispatch();
  const unreadCount = useShallowSelector(getThreadsUnreadCount);
  const hasUnreadMentions = useShallowSelector(hasUnreadThreadMentions);
  const compact = useShallowSelector(isCompactChatList);
  const isActive = useLocation().pathname === routeTable.THREADS_PATH;
  const open = () => {
    threadsListTiming.entryPointClick();
    // The signal goes out only when the dispatched command returns a falsy value, and it does so
    // even if the thread list is already open.
    if (!dispatch(closeAsideIfOverlaying(window.innerWidth))) appSignals.threadsEntrySignal.dispatch();
    // On the threads route itself a press does not navigate again.
    if (!isActive) navigateToPath(routeTable.THREADS_PATH);
  };
  // This return has to stay below the hooks: React needs the same hooks in the same order on each
  // render, and these conditions can change between renders.
  if (!shown || !getStaticFlag("enableThreadsList") || !isScreenBuilt("threads")) return null;
  return (
    <Pressable onPress={open} uiLoggerScope={BYPASS_EVENT}>
      <a
        href={`#${routeTable.THREADS_PATH}`}
        className={block({ active: isActive, compact })}
        tabIndex={TabIndexSlot.THREADS_LIST_ENTRYPOINT}
        aria-current={isActive ? "page" : undefined}
      >
        <SpriteIcon id="chat-thread-outline" size="md" color="secondary" />
        <span className={block("title")}>{i18n("common.thread_list_title")}</span>
        {hasUnreadMentions && <MentionBadge />}
        <CounterBadge
          count={unreadCount}
          ARIALabel={`${i18n("chatlist.filters.with_unread_messages")}: ${unreadCount}`}
        />
        {!hasUnreadMentions && unreadCount === 0 && (
          <SpriteIcon id="chevron-right-outline" size={compact ? "xs" : "sm"} color="secondary" rtlSupport />
        )}
      </a>
    </Pressable>
  );
}
