import type { UserRecord } from "#www/chats/model/user-record.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { usersActions } from "#www/state/slices/users.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import type { RegistryRequestConfig } from "#www/transport/registry/request-config.ts";

export interface UserQuery {
  guid: string;
  /** What is stored of a user may not tell yet that it is a bot. */
  isRobotCheck?: boolean;
  shouldRequest?: (stored: UserRecord) => boolean;
  config?: RegistryRequestConfig;
}

/** The stored user; asks the registry only when that does not answer the question. */
export const fetchUser =
  ({ guid, isRobotCheck, shouldRequest, config }: UserQuery): AppThunk<Promise<UserRecord | undefined>> =>
  async (dispatch, getState) => {
    const stored = getState().users.get(guid);
    if (stored && !shouldRequest?.(stored) && !(isRobotCheck && !stored.is_robot)) {
      return stored;
    }
    try {
      const user = await registryApi.getUser(guid, config);
      if (user) {
        dispatch(usersActions.addUser(user));
      }
      return user;
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "getUsers", additional: { userId: guid } });
      throw error;
    }
  };
