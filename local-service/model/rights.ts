/*
 * Works out what a person may do in a chat from their role, the kind of chat and the switches in
 * its record. The lists of rights are combined into a table by role, and rightsOf picks a row and
 * adjusts it. For a thread it starts from the person's rights in the parent chat instead.
 */
import type { ChatRoleName } from "#shared/protocol/wire-enums.ts";
import type { Chat } from "./chat.ts";

const reading = ["read", "translate", "share", "download_files", "send_reactions"] as const;
const writing = [
  ...reading,
  "write",
  "write_to_thread",
  "send_stickers",
  "send_attachments",
  "edit_message",
  "mark_as_important",
  "pin_message",
  "manage_meetings",
  "make_ext_call",
] as const;
const belonging = ["leave", "list_members"] as const;
const managing = [
  "change",
  "invite",
  "add_users",
  "remove_users",
  "change_role",
  "change_rights",
  "delete_message",
  "create_invite_link",
  "federative_access",
  "guest_download_files_toggle",
] as const;

export type ChatRight = (typeof writing)[number] | (typeof belonging)[number] | (typeof managing)[number] | "join";

const memberOfGroup: ChatRight[] = [...writing, ...belonging, "invite", "add_users", "create_invite_link"];
const rightsByRole: Record<"group" | "channel", Record<ChatRoleName, readonly ChatRight[]>> = {
  group: {
    admin: [...writing, ...belonging, ...managing],
    member: memberOfGroup,
    subscriber: [...reading, ...belonging],
    gone: ["join"],
  },
  channel: {
    admin: [...writing, ...belonging, ...managing],
    member: [...writing, ...belonging],
    subscriber: [...reading, "leave", "write_to_thread"],
    gone: ["join"],
  },
};

/** Rights that an administrator may switch for ordinary members. */
export const switchableRights: readonly ChatRight[] = [
  "write",
  "add_users",
  "pin_message",
  "write_to_thread",
  "send_reactions",
  "manage_meetings",
  "create_invite_link",
  "change",
  "federative_access",
  "guest_download_files_toggle",
];

export function roleOf(chat: Chat, guid: string): ChatRoleName {
  // Somebody without an entry in the member list counts as gone, so no caller has to handle a
  // missing role.
  return chat.record.members[guid]?.role ?? "gone";
}

/** `parent` is the chat that holds a thread: who belongs to it may read its threads, and follow them or not. */
export function rightsOf(chat: Chat, guid: string, parent?: Chat): ChatRight[] {
  if (parent) {
    const rights = new Set(rightsOf(parent, guid));
    // Writing in a thread depends on write_to_thread in the parent: a channel's subscriber may not
    // write in the channel but may in its threads.
    if (rights.has("write_to_thread")) rights.add("write");
    rights.delete("leave");
    // The parent's own leave is removed first, because here it has to mean leaving the thread. A
    // member of the parent gets join until the thread lists them, and leave from then on.
    if (roleOf(parent, guid) !== "gone") rights.add(roleOf(chat, guid) === "gone" ? "join" : "leave");
    return [...rights];
  }
  const role = roleOf(chat, guid);
  // The switches of the record do not apply to private chats, and neither side gets leave.
  if (chat.isPrivate) return role === "gone" ? [] : [...writing];
  const rights = rightsByRole[chat.isChannel ? "channel" : "group"][role];
  if (role === "gone") return chat.record.isPublic ? [...rights, "read"] : [];
  if (role === "admin") return [...rights];
  const switched = chat.record.memberRights ?? {};
  const added = switchableRights.filter(right => switched[right] && !rights.includes(right));
  // Only an explicit false takes a right away; a missing switch keeps what the role has. With {
  // write: false, change: true } a group's member loses write and gains change.
  return [...rights.filter(right => switched[right] !== false), ...added];
}

/** What ordinary members may do unless an administrator has switched it. */
export const usualRights = (chat: Chat): readonly ChatRight[] =>
  chat.isChannel ? rightsByRole.channel.subscriber : rightsByRole.group.member;
