/*
 * Wraps the list of reacted users in a menu, for use as a submenu. A selector decides whether
 * reads are listed too, and the compact layout gets a smaller minimum width.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { isReadsCountVisible } from "#www/chats/selectors/reaction-selectors.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { useIsCompactLayout } from "#www/uikit/services/layout/use-is-compact-layout.ts";
import { ReactedUsersList } from "./reacted-users-list.tsx";

/** Who reacted to a message, and for its author who read it. */
export function ReactedUsersMenu(key: MessageKey) {
  const withReads = useAppSelector(state => isReadsCountVisible(state, key));
  const isCompact = useIsCompactLayout();
  // The menu's own scrolling is turned off because the list brings its own scroller, which needs
  // to see its end to load more.
  return (
    <Menu
      noScroll
      minWidth={isCompact ? 200 : 260}
      closeAllOnFocusLeave
      ARIALabel={i18n("settings.reactions.title")}
      testTag="reacted-list"
    >
      <ReactedUsersList {...key} maxItems={15} withReads={withReads} />
    </Menu>
  );
}
