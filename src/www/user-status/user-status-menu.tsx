import { i18n } from "#shared/i18n/i18n.ts";
import { setUserStatus } from "#www/chats/commands/set-user-status.ts";
import type { Availability } from "#www/chats/model/user-record.ts";
import { getActiveUserStatus } from "#www/chats/selectors/user-status-selectors.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { UserStatusDot } from "#www/uikit/kit/user-status/user-status-dot.tsx";

const availabilities: readonly Availability[] = ["default", "away", "busy", "do_not_disturb"];

export function UserStatusMenu() {
  const dispatch = useAppDispatch();
  const current = useAppSelector(state => getActiveUserStatus(state, state.authId)?.availability ?? "default");
  return (
    <Menu ARIALabel={i18n("a11y.user_status.set_status")}>
      {availabilities.map(availability => (
        <MenuItem
          key={availability}
          text={i18n(`user_statuses.${availability}.title`)}
          description={i18n(`user_statuses.${availability}.description`)}
          leftAddon={<UserStatusDot status={availability} size={10} />}
          selected={availability === current}
          onClick={() => dispatch(setUserStatus(availability))}
        />
      ))}
    </Menu>
  );
}
