/*
 * Looks up chats that the user may not have joined. Private and group lookups share one request,
 * whose answer can hold a refusal in place of a chat, so the group lookup turns refusals into
 * typed errors before it reads the chat. Recommended chats have their own request and are marked
 * as not joined. What is found is normalized into chat records.
 */
import type { RegistryChat, RegistryOrganization, RegistryUser } from "#shared/protocol/registry-records.ts";
import {
  type ChatErrorId,
  ChatNotFoundError,
  JoinRequiredError,
  SwitchAccountAccessError,
} from "#www/chats/model/chat-access-errors.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { normalizeVeskGroupChat, normalizeVeskPrivateChat } from "#www/transport/wire/chat-readers.ts";
import { isInviteHashParams, toChatSelector } from "./chat-params.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import { deserializeRegistryOrganizations, deserializeRegistryUser } from "./registry-user-deserializers.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

/**
 * Sent as a supported feature; for a group it also decides whether the errors in the answer are
 * read.
 */
const alternativeAccounts = "should_return_alternative_accounts";

/**
 * Everything is optional because a refusal arrives inside a resolved answer, as errors or as a
 * code with chat_info.
 */
interface ChatsInfoAnswer {
  chats?: RegistryChat[];
  users?: RegistryUser[];
  errors?: { code: string; chat_id?: string; organization?: RegistryOrganization; users?: RegistryUser[] }[];
  code?: string;
  chat_info?: { chat_id: string; title: string; description?: string; members_count?: number; avatar_id?: string };
}

/** The user may not open the chat with this account, but with another one. */
function assertAccount([error]: NonNullable<ChatsInfoAnswer["errors"]>): void {
  // Only the first error is looked at, and with another code the lookup simply goes on.
  if (error?.code !== "no_permissions_for_this_chat_operation") return;
  const { chat_id: chatId, organization, users = [] } = error;
  // The deserializer returns an object keyed by organization, so its single value is taken out.
  // Without an organization, own stays undefined.
  const [own] = organization ? Object.values(deserializeRegistryOrganizations([organization])) : [];
  throw new SwitchAccountAccessError({ chatId }, own, users.map(deserializeRegistryUser));
}

function assertJoined({ code, chat_info: info }: ChatsInfoAnswer, params: object): void {
  // Both parts are needed: the code without chat_info falls through to the check for a missing
  // chat.
  if (code !== "joinwall_is_enabled" || !info) return;
  throw new JoinRequiredError(
    {
      chatId: info.chat_id,
      title: info.title,
      description: info.description,
      membersCount: info.members_count,
      avatarId: info.avatar_id,
    },
    isInviteHashParams(params) ? (params.inviteHash ?? "") : "",
  );
}

/** What a chat is, before the user has it. */
export function createChatInfoMethods(transport: RegistryTransport) {
  // The caller's config is spread last and can turn CSRF on again.
  const getChatsInfo = (params: object, config?: RegistryRequestConfig) =>
    transport.request<ChatsInfoAnswer>("get_chats_info", params, { enableCSRF: false, ...config });

  return {
    async getPrivateChatInfo(
      params: { chatId: string; user?: RegistryUser },
      config?: RegistryRequestConfig,
    ): Promise<ChatRecord> {
      // The selector serves only as a check here; the request names the chat by itself.
      if (!toChatSelector(params)) throw new Error("getChatInfo without params");
      const request = { chat_id: params.chatId, supported_features: [alternativeAccounts] };
      const { chats: [chat] = [], users: [partner] = [] } = await getChatsInfo(request, config);
      if (!chat) throw new ChatNotFoundError({ chatId: params.chatId });
      // A user passed by the caller goes before the one in the answer.
      return normalizeVeskPrivateChat(chat, params.user ?? partner);
    },

    async getGroupChatInfo(
      params: ChatErrorId,
      config?: RegistryRequestConfig,
      features: readonly string[] = [],
    ): Promise<ChatRecord> {
      const answer = await getChatsInfo({ ...toChatSelector(params), supported_features: features }, config);
      // Both refusals are checked before the missing chat, or they would be reported as a chat
      // that was not found.
      if (features.includes(alternativeAccounts) && answer.errors) assertAccount(answer.errors);
      assertJoined(answer, params);
      const [chat] = answer.chats ?? [];
      // A lookup by invite hash must bring a chat with that very hash: asked for "abc", a chat
      // with "xyz" or with none is rejected. Lookups without a hash skip this.
      const isOther = params.inviteHash !== undefined && chat?.invite_hash !== params.inviteHash;
      if (!chat || isOther) throw new ChatNotFoundError(params);
      return normalizeVeskGroupChat(chat);
    },

    async getRecommendedChats(limit = 10): Promise<{ rtx: string | undefined; chats: ChatRecord[] }> {
      const { reqid, chats = [] } = await transport.request<{ reqid?: string; chats?: RegistryChat[] }>(
        "get_recommended_chats",
        { limit },
        { enableCSRF: false },
      );
      // Any membership data is removed and the role set to "gone", so that a suggestion reads as a
      // chat the user is not in.
      const strangers = chats.map(({ chat_member: _member, ...chat }) => ({
        ...chat,
        version: 0,
        role: "gone" as const,
      }));
      // lazy belongs to the client's record, so it is added after normalizing.
      return { rtx: reqid, chats: strangers.map(chat => ({ ...normalizeVeskGroupChat(chat), lazy: true })) };
    },
  };
}
