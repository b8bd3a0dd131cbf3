import type { RegistryUser } from "#shared/protocol/registry-records.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import { deserializeRegistryUser } from "./registry-user-deserializers.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

type UsersAnswer = { users?: RegistryUser[] };

const readUsers = ({ users = [] }: UsersAnswer): UserRecord[] => users.map(deserializeRegistryUser);

/** Who people are. */
export function createUserMethods(transport: RegistryTransport) {
  const getUsers = async (guids: readonly string[], config?: RegistryRequestConfig): Promise<UserRecord[]> =>
    readUsers(await transport.request<UsersAnswer>("get_users", { guids }, config));

  return {
    getUsers,
    async getUser(guid: string, config?: RegistryRequestConfig): Promise<UserRecord | undefined> {
      const [user] = await getUsers([guid], config);
      return user;
    },
    getCurrentUser: () => transport.request<{ guid: string }>("get_current_user"),
  };
}
