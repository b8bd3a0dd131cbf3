/*
 * Completes raw chat records and answers questions about them. Records go through
 * `withChatDefaults`, directly or by way of `normalizePrivateChatRecord`, which first adds what
 * holds for a private chat. The id settles whether a chat is private or a thread, so later checks
 * can read those fields instead of parsing the id again. The questions change nothing in the
 * record, and where their parameter allows undefined, a missing chat gives false.
 */
import {
  chatNamespaceOf,
  decodeThreadId,
  isBusinessChatId,
  isChannelId,
  isPrivateChatId,
  privateChatGuids,
} from "./chat-id.ts";
import type { ChatRecord } from "./chat-record.ts";
import { makeRelations } from "./chat-relations.ts";
import { ChatRole, defaultPrivateChatRightsMask, rightsToMask } from "./chat-rights.ts";
import type { UserRecord } from "./user-record.ts";

export type ChatInput = Partial<ChatRecord> & Pick<ChatRecord, "chat_id">;

/** Completes a chat record; what the id says about the chat wins over what the record holds. */
export function withChatDefaults(record: ChatInput): ChatRecord {
  const chatId = record.chat_id;
  const isPrivate = isPrivateChatId(chatId);
  // Unlike `private` and `threadData`, a channel flag in the record wins over the prefix of the
  // id.
  const channel = record.channel ?? isChannelId(chatId);
  const members = record.members ?? [];
  // Object.assign gives all chats one shape, a literal with a spread one to each: lists of thousands read them faster.
  return Object.assign({}, record, {
    name: record.name ?? "",
    description: record.description ?? "",
    version: record.version ?? 0,
    public: record.public ?? !!record.invite_hash,
    roles: record.roles ?? { admin: [] },
    relations: record.relations ?? makeRelations(),
    is_robot: record.is_robot ?? false,
    is_support: record.is_support ?? false,
    channel,
    is_business: record.is_business ?? isBusinessChatId(chatId),
    private: isPrivate,
    threadData: decodeThreadId(chatId),
    namespace: isPrivate ? record.namespace : chatNamespaceOf(chatId),
    members: isPrivate && members.length === 0 ? privateChatGuids(chatId) : members,
    members_count: record.members_count ?? (channel ? undefined : members.length),
  });
}

/** A private chat as the registry sends it. */
export interface PrivateChatInput extends ChatInput {
  rights?: string[];
}

/**
 * `partner` alone decides `is_robot`, `is_support` and `partner_guid`: without it the record's own
 * values are overwritten with false and undefined. `getChatPartnerGuid` can then still find the
 * partner through `members`.
 */
export function normalizePrivateChatRecord(
  { rights, ...privateChat }: PrivateChatInput,
  partner?: UserRecord,
): ChatRecord {
  // An empty list is truthy, so it counts as given and does not lead to the default rights.
  const mask = rights ? rightsToMask(rights) : defaultPrivateChatRightsMask;
  const events = privateChat.supported_events;
  return withChatDefaults({
    ...privateChat,
    private: true,
    members: privateChat.members?.length ? privateChat.members : privateChatGuids(privateChat.chat_id),
    members_count: 2,
    relations: makeRelations(mask, privateChat.version),
    is_robot: !!partner?.is_robot,
    is_support: !!partner?.robot_info?.is_support,
    partner_guid: partner?.guid,
    ...(events && { supported_events: { types: events.types, version: events.version } }),
  });
}

export interface PartnerOptions {
  excludeBusiness?: boolean;
  includeThreads?: boolean;
}

/**
 * Tries its sources in a fixed order: the business partner unless excluded, on request the author
 * of a thread's parent message, then `partner_guid` and at last `members`. The last two serve
 * private chats alone; other chats end with undefined before them.
 */
export function getChatPartnerGuid(
  chat: ChatRecord,
  authId: string,
  { excludeBusiness = false, includeThreads = false }: PartnerOptions = {},
): string | undefined {
  if (!excludeBusiness && chat.is_business) {
    return chat.partner_guid;
  }
  const threadAuthor = includeThreads ? chat.threadParentMessage?.from?.guid : undefined;
  if (threadAuthor || !chat.private) {
    return threadAuthor;
  }
  if (chat.partner_guid) {
    return chat.partner_guid;
  }
  const [first, second] = chat.members ?? [];
  if (first === undefined || second === undefined) {
    return first;
  }
  // If the own guid is neither of the two, nothing tells which one would be the partner.
  if (first !== authId && second !== authId) {
    return undefined;
  }
  // In the chat with oneself both are equal, so the own guid comes back.
  return first === authId ? second : first;
}

export const isRegularChat = (chat: ChatRecord): boolean => !chat.threadData;
export const isBusinessChat = (chat: ChatRecord | undefined): boolean => !!chat?.is_business;
export const isRobotChat = (chat: ChatRecord | undefined): boolean => !!chat?.private && !!chat.is_robot;

/** The private chat with oneself. */
export function isSavedMessagesChat(chat: ChatRecord | undefined): boolean {
  return !!chat && isSavedMessagesChatId(chat.chat_id);
}

export function isSavedMessagesChatId(chatId: string): boolean {
  // Ids of other kinds give an empty array; the check of `first` keeps two missing guids from
  // passing as equal.
  const [first, second] = privateChatGuids(chatId);
  return first !== undefined && first === second;
}

/** For a thread its parent chat may be passed: who left the chat has left its threads. */
export function isChatMember(chat: ChatRecord | undefined, parentChat?: ChatRecord): boolean {
  if (!chat || (parentChat && !isChatMember(parentChat))) {
    return false;
  }
  const role = chat.relations?.role;
  // A private chat needs no role. Role 0 is a valid one, hence the comparison with undefined.
  return chat.private || (role !== undefined && role !== ChatRole.GONE);
}

export const SupportedEventType = { OPEN: 0, SYNC: 1, FOCUS: 2, INLINE_SUGGEST: 3 } as const;

/**
 * The event type is a bit position: INLINE_SUGGEST is 3 and tests 1 << 3 = 8. Without a chat or
 * events the mask is 0, so the answer is false.
 */
export function chatSupportsEvent(eventType: number, chat: ChatRecord | undefined): boolean {
  return ((chat?.supported_events?.types ?? 0) & (1 << eventType)) !== 0;
}

export const supportsInlineSuggest = (chat: ChatRecord | undefined): boolean =>
  chatSupportsEvent(SupportedEventType.INLINE_SUGGEST, chat);
export const supportsOpenEvent = (chat: ChatRecord | undefined): boolean =>
  chatSupportsEvent(SupportedEventType.OPEN, chat);
