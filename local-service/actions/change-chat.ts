/*
 * Applies changes to a chat's information, members and rights and tells the people concerned. An
 * operation edits the record, raises its version and saves it through saveVersion, and then sends
 * sync updates built from the changed record. That order matters, because the updates carry the
 * new version. Data that depends on the reader is built per person, while the member list goes out
 * once to all. System messages about joining, leaving and changed membership are posted in groups
 * but not in channels.
 */
import type { Chat, ChatRecord, Member } from "#service/model/chat.ts";
import type { World } from "#service/model/world.ts";
import { toChatMember, toRegistryChat } from "#service/wire/wire-chat.ts";
import { wireUsers } from "#service/wire/wire-message.ts";
import { toRegistryUser } from "#service/wire/wire-person.ts";
import { UserAction } from "#shared/protocol/wire-enums.ts";
import { postSystemMessage } from "./post-message.ts";
import { syncState } from "./sync-state.ts";

type Info = Pick<ChatRecord, "name" | "description" | "avatarId" | "alias" | "isPublic" | "inviteHash">;

export function changeInfo(world: World, chat: Chat, by: string, change: Partial<Info>): void {
  const { record } = chat;
  // A copy, since the assignment below changes the record in place and the old values are needed
  // for the comparison.
  const before = { ...record };
  Object.assign(record, change);
  saveVersion(world, chat);
  for (const guid of chat.memberGuids) {
    syncState(world, [guid], { type: "chat_info_changed", data: toRegistryChat(world, chat, guid) }, by);
  }
  // Undefined stands for unchanged. A new alias or invite hash alone leaves all three undefined,
  // so members get the update but no system message.
  const diff = {
    Name: record.name === before.name ? undefined : record.name,
    Description: record.description === before.description ? undefined : record.description,
    AvatarUrl: record.avatarId === before.avatarId ? undefined : record.avatarId,
  };
  if (Object.values(diff).some(value => value !== undefined)) {
    postSystemMessage(world, chat, by, { ChatInfoDiff: diff });
  }
}

export interface MemberChange {
  add: readonly string[];
  remove: readonly string[];
  role: Member["role"];
}

export function changeMembers(world: World, chat: Chat, by: string, { add, remove, role }: MemberChange): void {
  // These three lists are made before anything is written, because they test membership as it was.
  // People the world does not know, and those who are already members, are not added.
  const added = add.filter(guid => world.people.has(guid) && !chat.record.members[guid]);
  // Any differing role counts, so this also covers a step down from admin to member.
  const promoted = add.filter(guid => chat.record.members[guid] && chat.record.members[guid].role !== role);
  const removed = remove.filter(guid => chat.record.members[guid]);
  for (const guid of [...added, ...promoted]) {
    // A newcomer starts at version 1; a member at version 3 goes to 4.
    world.setMember(chat, guid, { role, version: (chat.record.members[guid]?.version ?? 0) + 1 });
  }
  for (const guid of removed) world.setMember(chat, guid, undefined);
  saveVersion(world, chat);
  for (const guid of added) {
    syncState(world, [guid], { type: "you_added", data: toRegistryChat(world, chat, guid) }, by);
  }
  for (const guid of removed) tellRemoved(world, chat, guid, by);
  if (promoted.length > 0) tellRoles(world, chat, by);
  // A mere change of role leaves the list of members as it was and is told through tellRoles
  // alone.
  if (added.length + removed.length > 0) tellMembers(world, chat, by, added, removed);
  if (!chat.isChannel && added.length + removed.length > 0) {
    postSystemMessage(world, chat, by, {
      ParticipantsChangedDiffV2: { AddedUsers: wireUsers(world, added), RemovedUsers: wireUsers(world, removed) },
    });
  }
}

export function joinChat(world: World, chat: Chat, guid: string): void {
  // Joining a second time changes nothing and tells nobody.
  if (chat.record.members[guid]) return;
  world.setMember(chat, guid, { role: chat.isChannel ? "subscriber" : "member", version: 1 });
  saveVersion(world, chat);
  syncState(world, [guid], { type: "you_added", data: toRegistryChat(world, chat, guid) }, guid);
  tellMembers(world, chat, guid, [guid], []);
  if (!chat.isChannel) postSystemMessage(world, chat, guid, { UserAction: UserAction.ENTER_BY_LINK });
}

export function leaveChat(world: World, chat: Chat, guid: string): void {
  if (!chat.record.members[guid]) return;
  // Posted while the person is still a member; joinChat, in turn, posts after adding.
  if (!chat.isChannel) postSystemMessage(world, chat, guid, { UserAction: UserAction.LEAVE });
  world.setMember(chat, guid, undefined);
  saveVersion(world, chat);
  tellRemoved(world, chat, guid, guid);
  tellMembers(world, chat, guid, [], [guid]);
}

export function changeMemberRights(world: World, chat: Chat, by: string, rights: ChatRecord["memberRights"]): void {
  // Rights that are not named in the change keep their value.
  chat.record.memberRights = { ...chat.record.memberRights, ...rights };
  for (const guid of chat.memberGuids) {
    const member = chat.record.members[guid];
    // The chat's rights bear on what a member may do, so the members' own versions rise as well.
    if (member) member.version += 1;
  }
  saveVersion(world, chat);
  tellRoles(world, chat, by);
}

function saveVersion(world: World, chat: Chat): void {
  chat.record.version += 1;
  world.saveChat(chat);
}

function tellRemoved(world: World, chat: Chat, guid: string, by: string): void {
  const data = { chat_id: chat.id, chat_member: toChatMember(world, chat, guid) };
  syncState(world, [guid], { type: "you_removed", data }, by);
}

function tellMembers(world: World, chat: Chat, by: string, added: readonly string[], removed: readonly string[]): void {
  const users = (guids: readonly string[]) =>
    guids.flatMap(guid => {
      const person = world.people.get(guid);
      return person ? [toRegistryUser(person)] : [];
    });
  // Goes to the members as they stand after the change; those who were removed hear of it through
  // tellRemoved.
  syncState(
    world,
    chat.memberGuids,
    {
      type: "members_changed_v2",
      data: {
        chat_id: chat.id,
        version: chat.record.version,
        members_count: chat.memberGuids.length,
        added_users: users(added),
        removed_users: users(removed),
      },
    },
    by,
  );
}

function tellRoles(world: World, chat: Chat, by: string): void {
  // The list of admins is the same for all, while chat_member below describes the receiver.
  const admin = chat.memberGuids.filter(guid => chat.record.members[guid]?.role === "admin");
  for (const guid of chat.memberGuids) {
    const chat_member = toChatMember(world, chat, guid);
    const data = { chat_id: chat.id, version: chat.record.version, roles: { admin }, chat_member };
    syncState(world, [guid], { type: "roles_changed", data }, by);
  }
}
