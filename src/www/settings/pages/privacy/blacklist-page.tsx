/*
 * Lists the blocked users taken from the store, each with a button that unblocks just that user,
 * or shows an empty state when there are none. An effect dispatches a request for the users that
 * the store does not yet count as loaded. Pressing a button only dispatches the update; the page
 * keeps no list of its own, so a row goes once the selector stops returning that user.
 */
import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { requestUsers, updateBlockedUsers } from "#www/chats/commands/user-commands.ts";
import { getBlockedUserItems, isUserLoaded } from "#www/chats/selectors/user-selectors.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { SettingsNavigationTitle } from "#www/settings/controls/settings-navigation-title.tsx";
import { SettingsPageSection, SettingsRows } from "#www/settings/controls/settings-page-section.tsx";
import { SettingsRow } from "#www/settings/controls/settings-row.tsx";
import { useAppDispatch, useAppStore, useShallowSelector } from "#www/state/store-hooks.ts";
import { Empty } from "#www/uikit/design/empty/empty.tsx";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { LoggedButton } from "#www/uikit/kit/button/logged-button.tsx";

export function BlacklistPage() {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const items = useShallowSelector(getBlockedUserItems);

  useEffect(() => {
    // State is read from the store when the effect runs, not through a selector, so the loaded
    // status of users is not itself a reason to run again; a changed list of items is. With
    // blocked users 1, 2 and 3, of which only 2 is loaded, `unknown` is [1, 3].
    const unknown = items.map(({ userId }) => userId).filter(guid => !isUserLoaded(store.getState(), guid, false));
    dispatch(requestUsers(unknown));
  }, [items, store, dispatch]);

  return (
    <UiLoggerScope name="black_list_page">
      <SettingsNavigationTitle title={i18n("chat.blacklisted_users")} />
      {items.length === 0 ? (
        <Empty description={i18n("common.blacklist_empty_description")} />
      ) : (
        <SettingsPageSection>
          <SettingsRows>
            {items.map(({ userId, title, avatar }) => (
              <SettingsRow key={userId} label={title} startSlot={<Avatar {...avatar} size="s" />}>
                <LoggedButton
                  uiLoggerScope="btn_unblock_user"
                  aria-label={`${i18n("chat.unblock")} ${title}`}
                  onPress={() => void dispatch(updateBlockedUsers([userId], false))}
                >
                  {i18n("chat.unblock")}
                </LoggedButton>
              </SettingsRow>
            ))}
          </SettingsRows>
        </SettingsPageSection>
      )}
    </UiLoggerScope>
  );
}
