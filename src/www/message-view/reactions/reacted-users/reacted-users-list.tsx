/*
 * Renders the scrolling list of people who reacted to or read a message. The hook for user
 * reactions supplies the items, and a thin element at the end of the list asks it for the next
 * page when it scrolls into view. Clicking a person opens their card with the chat as its source.
 * Opening and closing the list are reported along with the totals at that moment.
 */
import { useEffect, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { MessageKey, UserReaction, UserRead } from "#www/chats/model/message-record.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { getUserAvatar } from "#www/chats/selectors/avatar-selectors.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { startOfToday } from "#www/foundations/dates/compare-dates.ts";
import { formatDayHeader, formatTime } from "#www/foundations/dates/format-date.ts";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { ReactionIcon } from "#www/message-view/reactions/reaction-icon.tsx";
import { getReactionTotals } from "#www/message-view/reactions/reaction-totals.ts";
import { openUserCard } from "#www/shell/openers/open-contact-card.ts";
import { useAppDispatch, useAppStore, useShallowSelector } from "#www/state/store-hooks.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { MenuScroller } from "#www/uikit/kit/menu/menu.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { useUserReactions } from "./use-user-reactions.ts";

/**
 * Pixels per row, used to turn a number of rows into the scroller's height limit: 15 rows make
 * 720px, unless 80vh is less.
 */
const itemHeight = 48;

/**
 * One row serves both kinds: only a reaction has a "type" field, so its presence decides whether
 * an icon is shown.
 */
function ReactedUserItem({ item, onClick }: { item: UserReaction | UserRead; onClick: () => void }) {
  const { user, timestamp } = item;
  const avatar = useShallowSelector(state => getUserAvatar(state, user), [user]);
  // Timestamps are in microseconds while Date expects milliseconds: 1700000000000000 becomes
  // 1700000000000.
  const date = new Date(timestamp / 1000);
  return (
    <MenuItem
      text={getUserDisplayName(user)}
      description={`${formatDayHeader(date, startOfToday())} ${formatTime(date)}`}
      leftAddon={<Avatar {...avatar} size="xs" />}
      rightAddon={"type" in item && <ReactionIcon type={item.type} size={24} />}
      onClick={onClick}
    />
  );
}

/** The end of what is loaded: coming into view, it asks for more. */
function ListEnd({ onVisible }: { onVisible: () => void }) {
  const element = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // An observer reports once as soon as it starts, then only on changes. The list keys this
    // element by its number of items, so growth mounts a new one, and an end that is still in view
    // after a short page asks again.
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && onVisible());
    if (element.current) observer.observe(element.current);
    return () => observer.disconnect();
  }, [onVisible]);
  // One pixel high, so that there is an area to intersect without a visible gap.
  return <div ref={element} style={{ height: 1 }} />;
}

/** Reports how long people look at the list, and at how much. */
function useListReport(key: MessageKey, withReads: boolean): void {
  const { hit } = useUiLogger();
  const store = useAppStore();
  // The message is read from the store at each report, so "closed" carries the totals at closing
  // and not those at opening. An unknown own reaction stays undefined; a known one becomes 1 or 0.
  const report = useEventCallback((event: string) => {
    const message = getMessage(store.getState(), key);
    hit(event, {
      ...getReactionTotals(message, withReads),
      recentUserReactionsCount: message?.myReaction === undefined ? undefined : Number(message.myReaction > 0),
    });
  });
  // The cleanup sends "closed" on unmount. The effect depends on report alone, so that function
  // has to keep its identity, or each render would send another pair of events.
  useEffect(() => {
    report("shown");
    return () => report("closed");
  }, [report]);
}

interface ReactedUsersListProps extends MessageKey {
  /** More are scrolled to. */
  readonly maxItems: number;
  /** Also those who only read the message. */
  readonly withReads: boolean;
}

/** Who reacted to a message, the latest first, and then who read it. */
export function ReactedUsersList({ chatId, timestamp, maxItems, withReads }: ReactedUsersListProps) {
  const dispatch = useAppDispatch();
  useListReport({ chatId, timestamp }, withReads);
  // A page holds twice as many people as fit the height, 30 for 15 rows, so there is something to
  // scroll before the next request is needed.
  const { items, isFetching, fetchNext } = useUserReactions({ chatId, timestamp }, withReads, 2 * maxItems);
  // Someone who reacted and also read is listed twice. The row key therefore adds the kind to the
  // guid, as in "anntrue" and "annfalse", to stay unique.
  return (
    <MenuScroller maxHeight={`min(${maxItems * itemHeight}px, 80vh)`}>
      {items.map(item => (
        <ReactedUserItem
          key={`${item.user.guid}${"type" in item}`}
          item={item}
          onClick={() => dispatch(openUserCard({ guid: item.user.guid, sourceChatId: chatId }))}
        />
      ))}
      <ListEnd key={items.length} onVisible={fetchNext} />
      {isFetching && <Loader visible relative size="xs" ARIALabel={i18n("common.loading")} />}
    </MenuScroller>
  );
}
