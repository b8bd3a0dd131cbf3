/*
 * Gathers presence, gender and status text for one user and hands them to OnlineStatusLine.
 * Presence comes from two hooks, the rest from a single store selector. For a deactivated account
 * with nothing to tell, it renders nothing.
 */
import { isDeletedAccount } from "#www/chats/model/user-model.ts";
import { getUserByGuid } from "#www/chats/selectors/user-selectors.ts";
import { useIsOnline, useOnlineStatus } from "#www/shell/presence/use-online-status.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { OnlineStatusLine } from "./online-status-line.tsx";

interface UserOnlineStatusContainerProps {
  userId: string;
  /** Puts the user's own status in front; that of the current user is known to them. */
  shouldShowUserStatus?: boolean;
  className?: ClassMixin;
}

/**
 * The current user gets undefined, as does a user without a custom status.
 */
const getStatusText = (state: RootState, userId: string): string | undefined =>
  userId === state.authId ? undefined : state.userStatuses.get(userId)?.customStatus?.text;

/** Whether a user is there, or when they last were. */
export function UserOnlineStatusContainer(props: UserOnlineStatusContainerProps) {
  const { userId, shouldShowUserStatus = false, className } = props;
  const { lastSeenMs } = useOnlineStatus(userId);
  const online = useIsOnline(userId);
  // The selector builds a new object on each run, so its result has to be compared field by field;
  // by identity it would always seem changed. It reads userId and shouldShowUserStatus, so both
  // belong in the dependency list.
  const { isDeactivated, gender, userStatusText } = useShallowSelector(
    state => {
      const user = getUserByGuid(state, userId);
      return {
        isDeactivated: isDeletedAccount(user),
        gender: user?.gender,
        userStatusText: shouldShowUserStatus ? getStatusText(state, userId) : undefined,
      };
    },
    [userId, shouldShowUserStatus],
  );
  // A deactivated account still gets a line if it has a last-seen time or a status text. An active
  // one with neither is shown too, as offline unless it is online.
  if (isDeactivated && !lastSeenMs && !userStatusText) return null;
  return (
    <OnlineStatusLine
      online={online}
      lastSeenTime={lastSeenMs}
      gender={gender}
      userStatusText={userStatusText}
      className={className}
    />
  );
}
