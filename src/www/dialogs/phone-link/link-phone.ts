import { storeUser } from "#www/chats/commands/user-commands.ts";
import { phoneDiscoveryService } from "#www/chats/phone/phone-discovery-service.ts";
import { phoneDiscoveryActions } from "#www/state/slices/phone-discovery.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

/** Takes over the phone that the account service knows by now; false when it has none yet. */
export const linkPhone = (): AppThunk<Promise<boolean>> => async dispatch => {
  const { user } = await registryApi.requestUser({ bindPhoneNumber: true, enableDiscovery: true });
  if (!user.phone_id) return false;
  dispatch(storeUser(user));
  dispatch(phoneDiscoveryActions.fetchStatusSuccess(await phoneDiscoveryService.getDiscoveryStatus()));
  return true;
};
