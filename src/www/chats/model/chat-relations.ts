/*
 * Builds the relations part of a chat record and derives from it what the user may do. The rights
 * are a bit mask that `chatHasRight` reads; the `can…` tests bind that check to one right, and two
 * of them add a condition for private chats. The role is kept beside the mask and is judged
 * separately by `hasRole` and `isChatAdmin`.
 */
import type { ChatRecord, ChatRelationsRecord } from "./chat-record.ts";
import { ChatRight, type ChatRightName, ChatRole, hasRight, rightsToMask } from "./chat-rights.ts";

export function makeRelations(rights = 0, version = 0, role?: number): ChatRelationsRecord {
  return role === undefined ? { rights, version } : { rights, version, role };
}

/** Whoever left a chat may write into it exactly where they could write into its threads. */
export function makeLeftRelations(relations: ChatRelationsRecord): ChatRelationsRecord {
  const write = rightsToMask([ChatRight.WRITE]);
  const writeToThread = rightsToMask([ChatRight.WRITE_TO_THREAD]);
  const others = relations.rights & ~(write | writeToThread);
  // Both write bits are cleared first, so a former right to write does not linger. Read (4) with
  // write_to_thread (32768) gives 4 | 8 = 12; read with write (8) gives 4.
  return { version: -1, role: ChatRole.GONE, rights: relations.rights & writeToThread ? others | write : others };
}

/** Nothing where the role is not known. */
export function hasRole(chat: ChatRecord | undefined, role: number): boolean | undefined {
  const current = chat?.relations?.role;
  return current === undefined || current === -1 ? undefined : current === role;
}

export function isChatAdmin(chat: ChatRecord | undefined, authId: string, guid: string): boolean {
  // In a private chat anyone counts as admin, whatever guid is asked for; without a chat no one
  // does.
  if (!chat || chat.private) {
    return !!chat;
  }
  const role = chat.relations?.role;
  // The role describes the current user, so it must not decide for another guid. Subscriber, -1
  // and a missing role settle nothing and fall through to the admin list.
  if (guid === authId && role !== undefined && role !== ChatRole.SUBSCRIBER && role !== -1) {
    return role === ChatRole.ADMIN;
  }
  return chat.roles?.admin?.includes(guid) ?? false;
}

export function chatHasRight(right: ChatRightName, chat: ChatRecord | undefined): boolean {
  return !!chat?.relations && hasRight(chat.relations.rights, right);
}

type ChatTest = (chat: ChatRecord | undefined) => boolean;
const rightTest =
  (right: ChatRightName): ChatTest =>
  chat =>
    chatHasRight(right, chat);

export const canJoin = rightTest(ChatRight.JOIN);
export const canLeave = rightTest(ChatRight.LEAVE);
export const canRead = rightTest(ChatRight.READ);
export const canWrite = rightTest(ChatRight.WRITE);
export const canChangeChat = rightTest(ChatRight.CHANGE);
export const canChangeRole = rightTest(ChatRight.CHANGE_ROLE);
export const canRemoveUsers = rightTest(ChatRight.REMOVE_USERS);
export const canEditMessages = rightTest(ChatRight.EDIT_MESSAGE);
export const canWriteToThread = rightTest(ChatRight.WRITE_TO_THREAD);
export const canManageMeetings = rightTest(ChatRight.MANAGE_MEETINGS);
export const hasTranslateRight = rightTest(ChatRight.TRANSLATE);
export const canSendReactions = rightTest(ChatRight.SEND_REACTIONS);
export const canSendStickers = rightTest(ChatRight.SEND_STICKERS);

export const canAddUsers: ChatTest = chat => !!chat && !chat.private && chatHasRight(ChatRight.ADD_USERS, chat);
/**
 * Relations are required even for a private chat, which then needs no right to manage meetings.
 */
export const canStartChatMeeting: ChatTest = chat => !!chat?.relations && (!!chat.private || canManageMeetings(chat));
