/*
 * Creates private chats and groups and tells their members. Both functions add the chat to the
 * world first and then send `you_added` to one member at a time, because the chat is converted for
 * each reader. Asking for a private chat that exists returns it, while each call for a group makes
 * a new one. Only a group starts with a system message, which follows the notices so that members
 * hear of the chat before its first message.
 */
import { randomBytes } from "node:crypto";
import type { Chat, ChatRecord, Member } from "#service/model/chat.ts";
import { newGroupId, privateChatId } from "#service/model/ids.ts";
import type { World } from "#service/model/world.ts";
import { toRegistryChat } from "#service/wire/wire-chat.ts";
import { toRegistryUser } from "#service/wire/wire-person.ts";
import { postSystemMessage } from "./post-message.ts";
import { syncState } from "./sync-state.ts";

/**
 * Twelve random bytes become 16 characters that need no escaping in a link.
 */
export const newInviteHash = () => randomBytes(12).toString("base64url");

/** The chat of two people; with oneself it holds what one saves. */
export function createPrivateChat(world: World, guid: string, other: string): Chat {
  const id = privateChatId(guid, other);
  const known = world.chats.get(id);
  // Nobody is told again about a chat that exists.
  if (known) return known;
  // The other side gets a copy, so that a later change to one membership leaves the other alone.
  // In a chat with oneself both keys are equal and one member remains.
  const member: Member = { role: "member", version: 1 };
  const chat = world.addChat({
    id,
    version: 1,
    name: "",
    description: "",
    members: { [guid]: member, [other]: { ...member } },
  });
  for (const [reader, partner] of [
    [guid, other],
    [other, guid],
  ] as const) {
    const person = world.people.get(partner);
    // A partner who is not among the people leaves the notice without `user`.
    const data = { ...toRegistryChat(world, chat, reader), ...(person && { user: toRegistryUser(person) }) };
    syncState(world, [reader], { type: "you_added", data }, guid);
    // Both pairs are the same in a chat with oneself, and a second round would repeat the notice.
    if (guid === other) break;
  }
  return chat;
}

export interface NewChat extends Pick<ChatRecord, "name" | "description" | "isPublic" | "avatarId"> {
  channel: boolean;
  /** Beside who creates it. */
  members: readonly string[];
}

export function createGroup(world: World, by: string, { channel, members, ...fields }: NewChat): Chat {
  const usual: Member = { role: channel ? "subscriber" : "member", version: 1 };
  // Unknown guids are dropped. The creator is spread in last, so the admin role wins even if
  // `members` names them too.
  const chat = world.addChat({
    ...fields,
    id: newGroupId(channel),
    version: 1,
    inviteHash: newInviteHash(),
    members: {
      ...Object.fromEntries(members.filter(guid => world.people.has(guid)).map(guid => [guid, { ...usual }])),
      [by]: { role: "admin", version: 1 },
    },
  });
  for (const guid of chat.memberGuids) {
    syncState(world, [guid], { type: "you_added", data: toRegistryChat(world, chat, guid) }, by);
  }
  const { name, description } = chat.record;
  postSystemMessage(world, chat, by, { ChatCreatedInfo: { InitialInfo: { Name: name, Description: description } } });
  return chat;
}
