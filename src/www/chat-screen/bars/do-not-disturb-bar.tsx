import { i18n } from "#shared/i18n/i18n.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { StatusNotificationMode } from "#www/chats/model/user-record.ts";
import { getPartnerUser } from "#www/chats/selectors/partner-selectors.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import "./chat-bar.css";

/** Nothing unless the other person has silenced their notifications. */
function getWarning(state: RootState, chatId: string): string | undefined {
  const partner = getPartnerUser(state, chatId);
  const status = partner && partner.guid !== state.authId ? state.userStatuses.get(partner.guid) : undefined;
  if (!partner || status?.notificationMode !== StatusNotificationMode.DISABLED) return undefined;
  return i18n("user_statuses.do_not_disturb.warning", {
    user: getUserDisplayName(partner),
    status: status.customStatus?.text || i18n("user_statuses.do_not_disturb.title"),
  });
}

/** Tells why an answer may take long. */
export function DoNotDisturbBar({ chatId }: { chatId: string }) {
  const warning = useAppSelector(state => getWarning(state, chatId));
  if (!warning) return null;
  return (
    <p className="vesk-do-not-disturb-bar" role="note" data-test-tag="do-not-disturb-warning-bar">
      <SpriteIcon id="notification-off-outline" size="xs" />
      {warning}
    </p>
  );
}
