/*
 * Builds the message menu item that sums up reactions and reads and opens the list of people
 * behind them. Its text comes from the total counts, its avatars from the few recent users that
 * the message carries, so the two need not match in number. Reads enter both only when withReads
 * is set.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import {
  formatReactionsCounter,
  getMessageUserReactions,
  getReactionsTotal,
  getReadsCount,
  getRecentUserReads,
} from "#www/chats/model/message-reactions.ts";
import type { MessageRecord, UserRead } from "#www/chats/model/message-record.ts";
import { getUserAvatar } from "#www/chats/selectors/avatar-selectors.ts";
import { ReactedUsersMenu } from "#www/message-view/reactions/reacted-users/reacted-users-menu.tsx";
import { useSubmenu } from "#www/shell/popups/use-submenu.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { SkeletonTextLine } from "#www/uikit/kit/typography/skeleton-text-line.tsx";

/**
 * Upper bound for the avatars in the item; the counts in its text are not limited by it.
 */
const shownUsers = 3;

function getRecentUsers(message: MessageRecord, withReads: boolean): UserRead["user"][] {
  // Those who reacted come first, so readers only fill the places that are left.
  const people = [...getMessageUserReactions(message), ...(withReads ? getRecentUserReads(message) : [])];
  // A Map keeps one entry per guid, at the place where the guid first came. With ann and bob
  // reacting and bob, cid and dan reading, the result is ann, bob, cid: bob is not repeated and
  // dan is cut off.
  return [...new Map(people.map(({ user }) => [user.guid, user])).values()].slice(0, shownUsers);
}

/**
 * A component of its own, because the selector hook has to run per user and hooks may not be
 * called inside a loop over a list of changing length.
 */
function RecentUser({ user }: { user: UserRead["user"] }) {
  const avatar = useShallowSelector(state => getUserAvatar(state, user), [user]);
  return <Avatar {...avatar} size="xxxs" />;
}

/** How many reacted and how many read, in one phrase. */
function getUserReactionsText(reactionsCount: number, readsCount: number): string {
  // Checked first, so with neither reads nor reactions the phrase is the one for reactions, with a
  // count of 0. The number is passed twice: once to be shown and once to choose the plural form.
  if (!readsCount) return i18n("menu.enable_reads.user_reactions", { n: reactionsCount }, reactionsCount);
  if (!reactionsCount) return i18n("menu.enable_reads.user_reads", { n: readsCount }, readsCount);
  return i18n("menu.enable_reads.user_reactions_and_reads", {
    n: formatReactionsCounter({ reactionsCount, readsCount }),
  });
}

interface UserReactionsItemProps {
  readonly message: MessageRecord;
  readonly withReads: boolean;
  readonly isLoading: boolean;
}

/** Leads to those who reacted to the message and those who read it. */
export function UserReactionsItem({ message, withReads, isLoading }: UserReactionsItemProps) {
  const { chatId, timestamp } = message;
  // The submenu's handlers are spread onto the item, and its onMouseEnter also serves as onClick,
  // so that a press opens the list where there is no hovering.
  const submenu = useSubmenu({ component: ReactedUsersMenu, props: { chatId, timestamp }, name: "reacted-users" });
  const reactionsCount = getReactionsTotal(message);
  // Zero stands for "not to be told" as well as for "nobody": either way the text speaks of
  // reactions alone.
  const readsCount = withReads ? getReadsCount(message) : 0;
  return (
    <MenuItem
      {...submenu}
      text={isLoading ? <SkeletonTextLine width="40%" /> : getUserReactionsText(reactionsCount, readsCount)}
      leftAddon={<SpriteIcon id={reactionsCount ? "heart-outline" : "read-outline"} size="sm" />}
      midAddon={
        <span className="vesk-message-menu__users">
          {getRecentUsers(message, withReads).map(user => (
            <RecentUser key={user.guid} user={user} />
          ))}
        </span>
      }
      onClick={submenu.onMouseEnter}
      uiLoggerScope="btn_user_reactions"
      testTag="message-menu-user-reactions"
    />
  );
}
