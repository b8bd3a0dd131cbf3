/*
 * Makes, changes, joins and leaves chats through the registry transport, translating between its
 * snake_case shapes and the client's records. Group operations whose whole answer is a chat share
 * requestChat, which normalizes it. A private chat also needs its partner and is read separately.
 * Member changes can succeed in part, so they return errors beside the chat, while settings are
 * read back the same way after a load and after a change.
 */
import type { RegistryChat, RegistryUser } from "#shared/protocol/registry-records.ts";
import type { ChatRoleName } from "#shared/protocol/wire-enums.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { normalizeVeskGroupChat, normalizeVeskPrivateChat } from "#www/transport/wire/chat-readers.ts";
import { PrivacyBlockedChatCreationError } from "./registry-error.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import { deserializeRegistryUser } from "./registry-user-deserializers.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

interface OrganizationRef {
  id: number;
  organization_id: number;
}

/**
 * Either list may be left out, so one change can add, remove or do both.
 */
interface ListChange<Item> {
  add?: Item[];
  remove?: Item[];
}

/**
 * Goes to the server unchanged, hence the wire names.
 */
export interface ChatMembersChange {
  chat_id: string;
  version?: number | undefined;
  users?: ListChange<string>;
  group_refs?: ListChange<OrganizationRef>;
  department_refs?: ListChange<OrganizationRef>;
  role?: ChatRoleName;
}

/** Somebody who could not be added or removed, and why. */
export interface ChatMembersError {
  code: string;
  guid?: string;
  user?: RegistryUser;
  /** What keeps a removed member in the chat. */
  group_refs?: OrganizationRef[];
  department_refs?: OrganizationRef[];
}

export interface ChatFields {
  name?: string | undefined;
  description?: string | undefined;
  avatar_id?: string | undefined;
  alias?: string | undefined;
  public?: boolean | undefined;
  /**
   * Lets further fields through to the server without naming them here.
   */
  [name: string]: unknown;
}

export interface ChatSettings {
  chatId: string;
  /**
   * Sent along with a change. The returned settings carry the version from the server's answer.
   */
  version: number;
  /** By right name; a change names only the rights to be changed. */
  memberRights: Record<string, boolean>;
}

type WireChatSettings = { chat_id: string; version: number; member_rights: Record<string, boolean> };

/**
 * Used after both loading and saving, so callers get the same shape from either.
 */
const readSettings = ({ chat_id, version, member_rights }: WireChatSettings): ChatSettings => ({
  chatId: chat_id,
  version,
  memberRights: member_rights,
});

/** Chats: made, changed, joined and left. */
export function createChatMethods(transport: RegistryTransport) {
  // Expects the chat to be the answer itself. A method that wraps it, such as change_chat_members,
  // cannot use this.
  const requestChat = async (method: string, params: object): Promise<ChatRecord> =>
    normalizeVeskGroupChat(await transport.request<RegistryChat>(method, params));

  return {
    async createPrivateChat(
      guid: string,
      extra?: object,
      token?: string,
    ): Promise<{ user: UserRecord; chat: ChatRecord }> {
      try {
        // Without a token the spread adds no field at all. The extra fields come after guid and
        // would replace it if they held one.
        const params = { guid, ...extra, ...(token && { one_time_token: token }) };
        const answer = await transport.request<{ user: RegistryUser; chat: RegistryChat }>(
          "create_private_chat",
          params,
        );
        // The answer's user is used twice: deserialized for the caller, and in wire form as the
        // partner from whom the chat is read.
        return {
          user: deserializeRegistryUser(answer.user),
          chat: normalizeVeskPrivateChat(answer.chat, answer.user),
        };
      } catch (error) {
        // Only a privacy refusal gets its own class. Other errors are rethrown as the same object,
        // so callers can still check their codes.
        throw PrivacyBlockedChatCreationError.errorIs(error) ? new PrivacyBlockedChatCreationError(error) : error;
      }
    },

    createChat: (fields: ChatFields) => requestChat("create_chat", fields),
    // chatId is taken out so that it travels only as chat_id, while version stays among the
    // fields: { chatId: "c1", version: 4, name: "A" } is sent as { chat_id: "c1", version: 4,
    // name: "A" }.
    updateChat: ({ chatId, ...fields }: ChatFields & { chatId: string; version: number }) =>
      requestChat("update_chat", { chat_id: chatId, ...fields }),
    joinByHash: (hash: string) => requestChat("join_chat", { invite_hash: hash }),
    // Leaving answers with the chat too, so the caller gets a fresh record of it.
    leaveChat: (chatId: string) => requestChat("leave_chat", { chat_id: chatId }),
    // Answers with the new hash alone, not with a chat record.
    updateInviteHash: (chatId: string) =>
      transport.request<{ invite_hash: string }>("update_invite_hash", { chat_id: chatId }),
    /** Rejects with the code that tells why the alias cannot be had. */
    checkAlias: (alias: string) => transport.request("check_alias", { alias }),

    // Resolves even when some members were refused, so callers have to look at errors. It is an
    // empty list when the server sends none.
    async changeChatMembers(change: ChatMembersChange): Promise<{ chat: ChatRecord; errors: ChatMembersError[] }> {
      const { chat, errors = [] } = await transport.request<{ chat: RegistryChat; errors?: ChatMembersError[] }>(
        "change_chat_members",
        change,
      );
      return { chat: normalizeVeskGroupChat(chat), errors };
    },

    async getChatSettings(
      { chatId, inviteHash }: { chatId: string; inviteHash?: string | undefined },
      config?: RegistryRequestConfig,
    ): Promise<ChatSettings> {
      const params = { chat_id: chatId, invite_hash: inviteHash };
      return readSettings(await transport.request<WireChatSettings>("get_chat_settings", params, config));
    },
    async setChatSettings({ chatId, version, memberRights }: ChatSettings): Promise<ChatSettings> {
      const params = { chat_id: chatId, version, member_rights: memberRights };
      return readSettings(await transport.request<WireChatSettings>("set_chat_settings", params));
    },
  };
}
