/*
 * Derives from the state what the account page shows and permits. The phone flag and the iframe
 * check are read from outside the state, so a change in them alone notifies no subscriber.
 */
import { getUserEmail, isAnonymousUser } from "#www/chats/model/user-model.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { formatPhoneNumber } from "#www/chats/phone/phone-number.ts";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { getCurrentUser } from "#www/chats/selectors/user-selectors.ts";
import { isPhoneDiscoveryEnabled } from "#www/foundations/flags/static-flags.ts";
import { isInIframe } from "#www/foundations/page/environment.ts";
import type { RootState } from "#www/state/types.ts";

/** The signed-in user as the account page shows them. */
export function getSettingsUserInfo(state: RootState) {
  const user = getCurrentUser(state);
  // Worked out even without a user, so callers should look at isUserExists first.
  const isAnonymous = isAnonymousUser(user);
  // The nickname stands in only when the email is null or undefined. A phone number needs both the
  // flag and a stored phone. Logging out is not offered to anonymous users or inside an iframe.
  return {
    isUserExists: user !== undefined,
    isAnonymous,
    guid: user?.guid,
    name: getUserDisplayName(user),
    description: getUserEmail(user, getCurrentOrgId(state)) ?? user?.nickname,
    phoneNumber: isPhoneDiscoveryEnabled() && user?.phone ? formatPhoneNumber(user.phone, true) : undefined,
    statusEmoji: state.userStatuses.get(state.authId)?.customStatus?.emoji,
    canLogout: !isAnonymous && !isInIframe(),
  };
}
