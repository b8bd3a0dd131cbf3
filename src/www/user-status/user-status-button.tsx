/*
 * Shows the signed-in user's status as an emoji or a dot and opens the status menu on a press. The
 * store supplies everything shown, looked up by the user's own id, and while the button is mounted
 * it keeps a subscription to that id.
 */
import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import {
  getActiveUserStatus,
  getUserStatusEmoji,
  getUserStatusEnd,
  getUserStatusTitle,
} from "#www/chats/selectors/user-status-selectors.ts";
import { openPopup } from "#www/shell/popups/open-popup.ts";
import { userStatusesSubscriptionController } from "#www/state/controllers/user-statuses-subscription-controller.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { UserStatusDot } from "#www/uikit/kit/user-status/user-status-dot.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { formatStatusEnd } from "./status-duration-menu.tsx";
import { UserStatusMenu } from "./user-status-menu.tsx";
import "./user-status-button.css";

const block = appBlock("user-status");

/** One's own status, as the others see it, and the way to change it. */
export function UserStatusButton() {
  const dispatch = useAppDispatch();
  const guid = useAppSelector(({ authId }) => authId);
  const end = useAppSelector(state => getUserStatusEnd(state, guid));
  const name = useAppSelector(state => getUserStatusTitle(state, guid));
  // A status without an end shows its name alone; otherwise the end follows as a clock time. The
  // same text serves the tooltip and the accessible label.
  const title = end === undefined ? name : `${name} ${formatStatusEnd(end)}`;
  const emoji = useAppSelector(state => getUserStatusEmoji(state, guid));
  // No active status counts as "default", so the dot has a state to draw.
  const availability = useAppSelector(state => getActiveUserStatus(state, guid)?.availability ?? "default");
  // What subscribe returns becomes the effect's cleanup, which React runs before it subscribes to
  // another guid and on unmounting. Without a guid there is nothing to subscribe to.
  useEffect(() => (guid ? userStatusesSubscriptionController.subscribe(guid) : undefined), [guid]);

  // The anchor is the event's currentTarget, the element that carries the handler, so a press that
  // lands on the emoji or dot inside does not move the menu.
  const openMenu = (anchor: Element) =>
    dispatch(
      openPopup({ type: "menu-dropdown", component: UserStatusMenu, uiLoggerScope: "menu_user_status" }, anchor),
    );
  return (
    <Pressable onPress={({ currentTarget }) => openMenu(currentTarget)} uiLoggerScope="btn_user_status">
      <button
        type="button"
        className={block()}
        tabIndex={TabIndexSlot.USER_STATUS}
        aria-haspopup="menu"
        aria-label={`${i18n("a11y.user_status.set_status")}. ${i18n("a11y.user_status.current_status")} ${title}`}
        title={title}
      >
        {emoji ?? <UserStatusDot status={availability} size={10} />}
      </button>
    </Pressable>
  );
}
