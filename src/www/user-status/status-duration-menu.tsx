/*
 * Lists the durations for one availability and dispatches the status with the end that belongs to
 * the pressed one. Each duration that has an end also shows it as a clock time.
 */
import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { setUserStatus } from "#www/chats/commands/set-user-status.ts";
import type { Availability } from "#www/chats/model/user-record.ts";
import { formatTime } from "#www/foundations/dates/format-date.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { statusDurations } from "./status-durations.ts";

export const formatStatusEnd = (end: number): string => i18n("datetime.until", { value: formatTime(new Date(end)) });

/** For how long the status holds. */
export function StatusDurationMenu({ availability }: { availability: Availability }) {
  const dispatch = useAppDispatch();
  // React calls Date.now once, on mounting, so the shown ends stay still across renders. A press
  // reads the clock afresh, so half an hour chosen five minutes after opening still lasts thirty
  // minutes.
  const [now] = useState(Date.now);
  return (
    <Menu ARIALabel={i18n("user_statuses.duration_modal.title")}>
      {statusDurations.map(({ key, getTitle, getEnd }) => (
        <MenuItem
          key={key}
          text={getTitle()}
          description={getEnd && formatStatusEnd(getEnd(now))}
          onClick={() => dispatch(setUserStatus(availability, getEnd?.(Date.now())))}
        />
      ))}
    </Menu>
  );
}
