/*
 * Reads people from the registry: by id, as contacts, as suggestions or by a one-time token.
 * Methods that answer with a list of registry users go through one shared helper, which sends the
 * request and deserializes the users. Contacts and absences skip that step and are returned as the
 * backend sent them. The token method also checks the shape of its answer at run time before
 * reading the user from it.
 */
import { LoggableError } from "#shared/errors/loggable-error.ts";
import type { RegistryUser } from "#shared/protocol/registry-records.ts";
import { isObject } from "#shared/values/values.ts";
import type { ContactRecord, UserRecord } from "#www/chats/model/user-record.ts";
import { TokenNotFoundError } from "./registry-error.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import { deserializeRegistryUser } from "./registry-user-deserializers.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

type UsersAnswer = { users?: RegistryUser[] };

/** Absences of a user, as the calendar tells them. */
export interface UserGap {
  date_from: string;
  date_to: string;
  full_day: boolean;
  workflow: string;
  work_in_absence: boolean;
}

/**
 * Narrows an unknown answer by throwing. An answer that is no object, or whose user is absent or
 * null, ends in a LoggableError, so the caller may read answer.user right after the call.
 */
function assertOneTimeUserToken(answer: unknown): asserts answer is { user: RegistryUser } {
  if (!isObject(answer)) throw new LoggableError("Response is not an object", { sourceMethod: "assertResolveToken" });
  const sourceMethod = "assertOneTimeUserToken";
  const keys = Object.keys(answer);
  if (keys.length !== 1 && keys[0] !== "user") {
    throw new LoggableError("Too many keys in response", { sourceMethod, additional: { keys } });
  }
  if (!("user" in answer) || !answer.user) throw new LoggableError("There is no user in response", { sourceMethod });
}

/** Who people are, and whom the user knows. */
export function createUserMethods(transport: RegistryTransport) {
  const requestUsers = async (
    method: string,
    params: object,
    config?: RegistryRequestConfig,
  ): Promise<UserRecord[]> => {
    // An answer without users gives an empty list. The default covers undefined only, not null.
    const { users = [] } = await transport.request<UsersAnswer>(method, params, config);
    return users.map(deserializeRegistryUser);
  };
  const getUsers = (guids: readonly string[], config?: RegistryRequestConfig) =>
    requestUsers("get_users", { guids }, config);

  return {
    getUsers,
    // Asks for a list of one and takes its first entry, so a person the backend does not return
    // comes out as undefined, not as an error.
    async getUser(guid: string, config?: RegistryRequestConfig): Promise<UserRecord | undefined> {
      const [user] = await getUsers([guid], config);
      return user;
    },
    getCurrentUser: (config?: RegistryRequestConfig) =>
      transport.request<{ guid: string }>("get_current_user", {}, config),

    async getContacts(config?: RegistryRequestConfig): Promise<ContactRecord[]> {
      const { contacts = [] } = await transport.request<{ contacts?: ContactRecord[] }>("get_contacts", {}, config);
      return contacts;
    },
    purgeContacts: () => transport.request("purge_contacts"),
    getRecommendedContacts: (orgId: number, config?: RegistryRequestConfig) =>
      requestUsers("get_recommended_users", { organization_id: orgId }, config),
    async suggest(params: { term: string; limit?: number }): Promise<{ users: UserRecord[] }> {
      return { users: await requestUsers("suggest_users", params) };
    },

    getBulkGapUserInfo: (guids: readonly string[]) =>
      transport.request<Record<string, { gaps: UserGap[] }>>("get_bulk_gap_user_info", { guids }),

    async resolveOneTimeUserToken(token: string, config?: RegistryRequestConfig): Promise<{ user: UserRecord }> {
      try {
        const answer = await transport.request("resolve_one_time_user_token", { token }, config);
        assertOneTimeUserToken(answer);
        return { user: deserializeRegistryUser(answer.user) };
      } catch (error) {
        // Requests and shape checks fail into the same catch. Only what errorIs recognizes is
        // wrapped in a new TokenNotFoundError, which lets callers test for that class; everything
        // else is rethrown as it was.
        throw TokenNotFoundError.errorIs(error) ? new TokenNotFoundError(error) : error;
      }
    },
  };
}
