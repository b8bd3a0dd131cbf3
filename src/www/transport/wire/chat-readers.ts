/*
 * Builds chat records from two sources, a history answer and the registry. For a history,
 * deserializeChat picks the group or the private reader, both of which start from readChatBase,
 * and then fills in the chat defaults. The registry functions rename nothing but move role and
 * rights into one relations record. Rights arrive as lists of names and are stored as a mask
 * together with a version and a role index.
 */
import type { WireChatHistory } from "#shared/protocol/history.ts";
import type { RegistryChat, RegistryChatMember, RegistryUser } from "#shared/protocol/registry-records.ts";
import type { WireUser } from "#shared/protocol/wire-user.ts";
import { isChannelId, privateChatGuids } from "#www/chats/model/chat-id.ts";
import {
  type ChatInput,
  normalizePrivateChatRecord,
  type PrivateChatInput,
  withChatDefaults,
} from "#www/chats/model/chat-model.ts";
import type { ChatRecord, ChatRelationsRecord } from "#www/chats/model/chat-record.ts";
import { makeRelations } from "#www/chats/model/chat-relations.ts";
import { defaultPrivateChatRightsMask, getRoleIndex, rightsToMask } from "#www/chats/model/chat-rights.ts";
import { deserializeRegistryUser } from "#www/transport/registry/registry-user-deserializers.ts";
import { deserializeMeetingInfo } from "./meeting-readers.ts";
import { addPresent, omitAbsent } from "./omit-absent.ts";
import { deserializePlainMessage } from "./plain-message-reader.ts";

/**
 * Undefined when the history has no MyRole, which lets readPrivateChat put its default rights in
 * place. A missing Rights list counts as no rights.
 */
function readRelations({ MyRole: own }: WireChatHistory): ChatRelationsRecord | undefined {
  return own && makeRelations(rightsToMask(own.Rights ?? []), own.Version, own.Role && getRoleIndex(own.Role));
}

/** What the history says of a chat of any kind. */
function readChatBase(history: WireChatHistory, chatId: string, lazy: boolean): ChatInput {
  const { PinnedMessages, PinnedTsMcs, SupportedEvents: events } = history;
  return addPresent<ChatInput>(
    { chat_id: chatId, lazy },
    {
      relations: readRelations(history),
      pinned_messages: PinnedMessages?.map(({ ServerMessage = {} }) => deserializePlainMessage(ServerMessage)),
      pinned_timestamp: PinnedTsMcs,
      supported_events: events && { types: events.Types ?? 0, version: events.Version ?? 0 },
    },
  );
}

/**
 * Reached for a non-zero ChatInfo.Version. Whether the chat is a channel is read from its id, and
 * the mere presence of PartnerInfo makes it a business chat.
 */
function readGroupChat(history: WireChatHistory, chatId: string, lazy: boolean): ChatInput {
  const { ChatInfo: info = {}, MyRole, PartnerInfo, ThreadParentMessage: parent, MeetingInfo } = history;
  return addPresent(readChatBase(history, chatId, lazy), {
    name: info.Name ?? "",
    alias: info.Alias,
    avatar_id: info.AvatarUrl ?? "",
    version: info.Version ?? 0,
    channel: isChannelId(chatId),
    description: info.Description,
    members_count: info.MemberCount,
    invite_hash: info.InviteHash,
    is_public: Boolean(info.IsPublic),
    current_profile_id: MyRole?.ProfileId,
    partner_guid: PartnerInfo?.Guid,
    is_business: PartnerInfo !== undefined,
    is_transient: Boolean(MyRole?.IsTransient),
    organization_ids: info.OrganizationIds,
    has_guests: info.HasGuests,
    federative: info.Federative,
    is_robot: false,
    is_support: false,
    threadParentMessage: parent && deserializePlainMessage(parent),
    meetingInfo: MeetingInfo && deserializeMeetingInfo(MeetingInfo),
  });
}

/**
 * Undefined when the other side is unknown, since name, avatar and partner_guid come from the
 * partner.
 */
function readPrivateChat(history: WireChatHistory, chatId: string, lazy: boolean): ChatInput | undefined {
  const { PrivateChatInfo: info = {} } = history;
  // The id holds both guids: "a_b" gives a and b, and "a_a" is the chat with oneself.
  const [first = "", second] = privateChatGuids(chatId);
  // The check for an empty first guid keeps an id with two empty parts from passing as a chat with
  // oneself.
  const isSelfChat = first !== "" && first === second;
  // A chat with oneself needs no PartnerInfo; its partner is made from the guid alone, which
  // leaves the name empty and members with one entry.
  const partner: WireUser | undefined = isSelfChat ? { Guid: first } : history.PartnerInfo;
  // A group whose version is missing or 0 also comes this way, and without a partner it ends here.
  if (!partner) return undefined;
  const chat = readChatBase(history, chatId, lazy);
  return addPresent(chat, {
    relations: chat.relations ?? makeRelations(defaultPrivateChatRightsMask),
    has_guests: info.HasGuests,
    federative: info.Federative,
    organization_ids: info.OrganizationIds,
    avatar_id: partner.AvatarId,
    name: partner.DisplayName ?? "",
    description: partner.DisplayName,
    members: isSelfChat || !second ? [first] : [first, second],
    version: info.Version ?? 0,
    is_robot: Boolean(partner.IsRobot),
    is_support: Boolean(partner.RobotInfo?.IsSupport),
    partner_guid: partner.Guid,
  });
}

/** The chat of a history answer; nothing when the answer holds only its messages. */
export function deserializeChat(history: WireChatHistory, lazy = true): ChatRecord | undefined {
  const { ChatId: chatId, ChatInfo } = history;
  if (!chatId) return undefined;
  // A version of 0 counts as none and leads to the private reader.
  const chat = ChatInfo?.Version ? readGroupChat(history, chatId, lazy) : readPrivateChat(history, chatId, lazy);
  return chat && withChatDefaults(chat);
}

/**
 * Shared form for a registry member: rights names become a mask, with the member's own version and
 * role index.
 */
export const getRelationFromApi = (member: RegistryChatMember): ChatRelationsRecord =>
  makeRelations(rightsToMask(member.rights ?? []), member.version, getRoleIndex(member.role));

/** A group or channel as the registry sends it. */
export function normalizeVeskGroupChat(registryChat: RegistryChat): ChatRecord {
  // The fields taken out here must not reach the record through the spread of the rest; they live
  // on in relations.
  const { rights = [], chat_member, role, role_version, supported_events: events, ...fields } = registryChat;
  // The membership wins over the chat's own fields. A chat with rights ["join"], version 3 and
  // role "member" gives 1, 3 and 1, but with a chat_member of "gone", ["leave"] and version 9 it
  // gives 2, 9 and 3.
  const relations = chat_member
    ? getRelationFromApi(chat_member)
    : makeRelations(rightsToMask(rights), role_version, getRoleIndex(role));
  return withChatDefaults(
    omitAbsent<ChatInput>({
      ...fields,
      relations,
      supported_events: events && { types: events.types, version: events.version },
    }),
  );
}

/** A private chat as the registry sends it, with the user on its other side. */
export function normalizeVeskPrivateChat(registryChat: RegistryChat, partner?: RegistryUser): ChatRecord {
  // Only the role and its version are dropped; rights stay in the remaining fields as the fallback
  // for a chat without chat_member. An empty name is replaced by the partner's display name,
  // whereas an empty description or avatar_id is kept, because those two fall back on null or
  // undefined alone.
  const { chat_member, role: _role, role_version: _version, ...fields } = registryChat;
  const user = partner && deserializeRegistryUser(partner);
  return normalizePrivateChatRecord(
    omitAbsent<PrivateChatInput>({
      ...fields,
      rights: chat_member?.rights ?? fields.rights,
      name: fields.name || user?.display_name,
      description: fields.description ?? user?.display_name,
      avatar_id: fields.avatar_id ?? user?.avatar_id,
    }),
    user,
  );
}
