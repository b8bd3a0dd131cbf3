/*
 * Packs chat rights into one number and reads them back, with a right's place in a fixed list as
 * its bit. The general helpers take the list as an argument; the short forms bind them to
 * `chatRightsOrder`, so writer and reader of a mask must use the same list. Roles are numbers too,
 * but they are positions and not bits.
 */
import { chatRoleNames } from "#shared/protocol/wire-enums.ts";

/** In bit order: masks kept in records are read with these positions, so the order never changes. */
export const chatRightsOrder = [
  "join",
  "leave",
  "read",
  "write",
  "change",
  "invite",
  "add_users",
  "change_role",
  "list_members",
  "remove_users",
  "mark_as_important",
  "pin_message",
  "delete_message",
  "change_rights",
  "edit_message",
  "write_to_thread",
  "manage_meetings",
  "translate",
  "send_stickers",
  "send_reactions",
  "send_attachments",
  "download_files",
  "make_ext_call",
  "share",
  "guest_download_files_toggle",
  "create_invite_link",
  "federative_access",
] as const;

/**
 * Derived from the list, so a right added there is accepted here at once.
 */
export type ChatRightName = (typeof chatRightsOrder)[number];

export const ChatRight = {
  JOIN: "join",
  LEAVE: "leave",
  READ: "read",
  WRITE: "write",
  CHANGE: "change",
  INVITE: "invite",
  ADD_USERS: "add_users",
  CHANGE_ROLE: "change_role",
  LIST_MEMBERS: "list_members",
  REMOVE_USERS: "remove_users",
  IMPORTANT: "mark_as_important",
  PIN_MESSAGE: "pin_message",
  DELETE_MESSAGE: "delete_message",
  CHANGE_RIGHTS: "change_rights",
  EDIT_MESSAGE: "edit_message",
  WRITE_TO_THREAD: "write_to_thread",
  MANAGE_MEETINGS: "manage_meetings",
  TRANSLATE: "translate",
  SEND_STICKERS: "send_stickers",
  SEND_REACTIONS: "send_reactions",
  SEND_ATTACHMENTS: "send_attachments",
  DOWNLOAD_FILES: "download_files",
  MAKE_EXT_CALL: "make_ext_call",
  SHARE: "share",
  GUEST_DOWNLOAD_FILES_TOGGLE: "guest_download_files_toggle",
  CREATE_INVITE_LINK: "create_invite_link",
  FEDERATIVE_ACCESS: "federative_access",
} as const satisfies Record<string, ChatRightName>;

/** Bit i is set when entry i of the list is among the names; unknown names set nothing. */
export function rightsMaskFromNames(list: readonly string[], names: readonly string[]): number {
  // With the list join, leave, read and the names read and join, bits 0 and 2 are set, which gives
  // 1 + 4 = 5. Repeated names change nothing.
  return list.reduce((mask, name, index) => (names.includes(name) ? mask | (1 << index) : mask), 0);
}

export function hasRightInList(mask: number, right: string, list: readonly string[]): boolean {
  const position = list.indexOf(right);
  // The test for -1 is needed because JavaScript takes shift counts modulo 32: `1 << -1` is bit
  // 31, not zero.
  return position >= 0 && (mask & (1 << position)) !== 0;
}

export const rightsToMask = (names: readonly string[]): number => rightsMaskFromNames(chatRightsOrder, names);

export const hasRight = (mask: number, right: ChatRightName): boolean => hasRightInList(mask, right, chatRightsOrder);

/**
 * Bits 2, 3, 10, 11, 14, 20 and 18, in the order written, which add up to 1330188.
 */
export const defaultPrivateChatRightsMask = rightsToMask([
  ChatRight.READ,
  ChatRight.WRITE,
  ChatRight.IMPORTANT,
  ChatRight.PIN_MESSAGE,
  ChatRight.EDIT_MESSAGE,
  ChatRight.SEND_ATTACHMENTS,
  ChatRight.SEND_STICKERS,
]);

export const ChatRole = { SUBSCRIBER: 0, MEMBER: 1, ADMIN: 2, GONE: 3 } as const;

/** A `ChatRole`, or -1 for a name that the backend added later. */
export function getRoleIndex(roleName: string | undefined): number {
  // No name, or an empty one, counts as having left the chat.
  return roleName ? (chatRoleNames as readonly string[]).indexOf(roleName) : ChatRole.GONE;
}
