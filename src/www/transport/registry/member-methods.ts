/*
 * Asks the backend for pages of people and splits suggestions into members and others.
 * `requestPage` serves both listing and searching, and `readMembers` converts user records
 * wherever they occur, so lists missing from an answer become empty arrays. The organization
 * methods at the end hand back what the transport gives, without conversion.
 */
import type { RegistryOrganization, RegistryUser } from "#shared/protocol/registry-records.ts";
import type { ChatRoleName } from "#shared/protocol/wire-enums.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import { deserializeRegistryUser } from "./registry-user-deserializers.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

/**
 * `role` tells a member from a mere contact, as `getMembersAndContactsSuggest` relies on the key
 * being there.
 */
export interface ChatMember extends UserRecord {
  role?: ChatRoleName | undefined;
}

export interface ChatMemberGroup {
  group_id: number;
  organization_id: number;
  organization_name?: string;
  name: string;
  members_count?: number;
}

/**
 * Shares the fields of a group but has its own id field, so the two kinds cannot be mixed up by
 * the type checker.
 */
export interface ChatMemberDepartment extends Omit<ChatMemberGroup, "group_id"> {
  department_id: number;
}

export interface ChatMembersPage {
  users: ChatMember[];
  groups: ChatMemberGroup[];
  departments: ChatMemberDepartment[];
}

/**
 * Sent as it stands, hence the wire names. For the next page, pass the guid of the last user
 * received as `guid_offset`.
 */
export interface ChatMembersQuery {
  chat_id: string;
  limit?: number;
  /** The last member of the page before. */
  guid_offset?: string;
  invite_hash?: string | undefined;
  roles?: ChatRoleName[];
  query?: string;
  /**
   * Lets callers add further backend parameters, at the price that a misspelt field name is not
   * caught by the type checker.
   */
  [modifier: string]: unknown;
}

type RegistryMember = RegistryUser & { role?: ChatRoleName };
/**
 * All parts are optional because the backend may leave them out; the defaults in `requestPage` and
 * `readMembers` fill the gaps.
 */
type WirePage = Partial<Omit<ChatMembersPage, "users">> & { users?: RegistryMember[] };

/**
 * The default covers a missing list but not `null`, which would fail at `map`.
 */
const readMembers = (users: readonly RegistryMember[] = []): ChatMember[] => users.map(deserializeRegistryUser);

/** The people in chats, and those who could be. */
export function createMemberMethods(transport: RegistryTransport) {
  const requestPage = async (
    method: string,
    query: ChatMembersQuery,
    config?: RegistryRequestConfig,
  ): Promise<ChatMembersPage> => {
    const { users, groups = [], departments = [] } = await transport.request<WirePage>(method, query, config);
    return { users: readMembers(users), groups, departments };
  };

  return {
    getChatMembers: (query: ChatMembersQuery, config?: RegistryRequestConfig) =>
      requestPage("get_chat_members", query, config),
    searchChatMembers: (query: ChatMembersQuery, config?: RegistryRequestConfig) =>
      requestPage("search_chat_members", query, config),

    /** `isMember` knows members whom the answer does not mark as such. */
    async getMembersAndContactsSuggest(
      query: ChatMembersQuery,
      { cancelToken }: Pick<RegistryRequestConfig, "cancelToken"> = {},
      isMember: (chatId: string, guid: string) => boolean = () => false,
    ): Promise<{ users: ChatMember[]; contacts: ChatMember[]; warnings: UserRecord[] }> {
      const answer = await transport.request<WirePage & { warnings?: { users?: RegistryUser[] } }>(
        "get_members_and_contacts_suggest",
        query,
        { cancelToken },
      );
      const found = readMembers(answer.users);
      // The presence of the key counts, not its value: a user with `role: undefined` would pass as
      // a member. `deserializeRegistryUser` therefore must not add an empty `role`. `isMember` is
      // asked only about users without the key.
      const isIn = (user: ChatMember) => "role" in user || isMember(query.chat_id, user.guid);
      // Both lists filter by the same test, so a found user lands in exactly one, in the order of
      // the answer. With A carrying a role, B known to `isMember` and C neither, `users` is A and
      // B and `contacts` is C. `isMember` runs twice for B and C and has to answer alike both
      // times.
      return {
        users: found.filter(isIn),
        contacts: found.filter(user => !isIn(user)),
        warnings: readMembers(answer.warnings?.users),
      };
    },

    getOrganizationChatSuggest: (
      query: { chat_id: string; organization_id: number; limit?: number; guid_offset?: string },
      config?: RegistryRequestConfig,
    ) =>
      transport.request<{ contacts: { type: string; [name: string]: unknown }[] }>(
        "get_organization_chat_suggest",
        query,
        config,
      ),

    getOrganizations: (params: { organization_ids: number[] }, config?: RegistryRequestConfig) =>
      transport.request<RegistryOrganization[]>("get_organizations", params, config),
    getChatOrganizations: (params: { chat_id: string; organization_ids?: number[] }, config?: RegistryRequestConfig) =>
      transport.request<RegistryOrganization[]>("get_chat_organizations", params, config),
    // Takes no config, so the request runs with the transport's defaults.
    updateChatOrganizations: (params: { chat: object; organization_id: number }) =>
      transport.request("update_chat_organizations", params),
  };
}
