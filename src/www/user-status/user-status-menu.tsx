/*
 * Builds the menu of availabilities, one item for each. An item dispatches its status without an
 * end, while its submenu, where there is one, passes the same availability on to the duration
 * menu. The current choice comes from the store, so the mark follows it.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { setUserStatus } from "#www/chats/commands/set-user-status.ts";
import type { Availability } from "#www/chats/model/user-record.ts";
import { getActiveUserStatus, isUserStatusDurationEnabled } from "#www/chats/selectors/user-status-selectors.ts";
import { useCloseSubmenu, useSubmenu } from "#www/shell/popups/use-submenu.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { UserStatusDot } from "#www/uikit/kit/user-status/user-status-dot.tsx";
import { StatusDurationMenu } from "./status-duration-menu.tsx";

/**
 * The order here is the order in the menu. Each value is also part of the translation keys and of
 * the submenu's name.
 */
const availabilities: readonly Availability[] = ["default", "away", "busy", "do_not_disturb"];

/** A press sets the status for good, the menu beside it for a while. */
function StatusItem({ availability }: { availability: Availability }) {
  const dispatch = useAppDispatch();
  // With no active status the "default" item is the selected one.
  const isCurrent = useAppSelector(
    state => availability === (getActiveUserStatus(state, state.authId)?.availability ?? "default"),
  );
  // The default state has no duration to choose, whatever the setting says.
  const hasDurations = useAppSelector(isUserStatusDurationEnabled) && availability !== "default";
  // The hook runs for items without durations too, since React needs the same hooks on every
  // render; the result is merely not spread below.
  const submenu = useSubmenu({
    component: StatusDurationMenu,
    props: { availability },
    name: `menu_user_status_${availability}_duration_menu`,
    uiLoggerScope: "menu_user_status_duration",
  });
  // An item without a submenu calls this when the pointer enters it, so a neighbour's open submenu
  // does not linger.
  const closeSubmenu = useCloseSubmenu();
  return (
    <MenuItem
      text={i18n(`user_statuses.${availability}.title`)}
      description={i18n(`user_statuses.${availability}.description`)}
      leftAddon={<UserStatusDot status={availability} size={10} />}
      selected={isCurrent}
      {...(hasDurations ? submenu : { onMouseEnter: closeSubmenu })}
      closePopupOnClick
      onClick={() => dispatch(setUserStatus(availability))}
    />
  );
}

export const UserStatusMenu = () => (
  <Menu ARIALabel={i18n("a11y.user_status.set_status")}>
    {availabilities.map(availability => (
      <StatusItem key={availability} availability={availability} />
    ))}
  </Menu>
);
