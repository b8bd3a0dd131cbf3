/*
 * Answers the registry's requests about chats: finding, creating, changing, joining and leaving
 * them, and the rights of their members. The methods check parameters, permissions and versions
 * first, then leave the change to the shared actions, and mostly return the chat as the caller now
 * sees it. Refusals are thrown as `HttpRefusal`, except in `get_chats_info`, which describes them
 * in its answer.
 */
import { changeInfo, changeMemberRights, joinChat, leaveChat } from "#service/actions/change-chat.ts";
import { createGroup, createPrivateChat, newInviteHash } from "#service/actions/create-chat.ts";
import { leaveThread } from "#service/actions/threads.ts";
import type { Chat, ChatRecord } from "#service/model/chat.ts";
import { privateChatId } from "#service/model/ids.ts";
import { isAllowed } from "#service/model/privacy.ts";
import { switchableRights, usualRights } from "#service/model/rights.ts";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { partnerOf, toRegistryChat } from "#service/wire/wire-chat.ts";
import { toRegistryUser } from "#service/wire/wire-person.ts";
import { chatParam, limitParam, optionalText, personParam, textList, textParam } from "./params.ts";
import type { Params, RegistryMethods } from "./registry.ts";

const maxName = 250;
const maxDescription = 500;
const maxMembers = 1000;

/**
 * Keeps a client from overwriting a change it has not seen: if it read version 1 and the chat is
 * now at 2, it gets a 409. A request without a version passes unchecked.
 */
export function checkVersion(chat: Chat, params: Params): void {
  if (params.version !== undefined && params.version !== chat.record.version) {
    throw new HttpRefusal(409, "chat_version_is_mismatch", `The version is ${chat.record.version}`);
  }
}

/**
 * Looks a chat up by id or, failing that, by alias or invite hash. An id decides alone, even if it
 * finds nothing. There is no check here of what the caller may do with the chat.
 */
export function findLocated(world: World, params: Params): Chat | undefined {
  const { chat_id: id, alias, invite_hash: hash } = params;
  if (typeof id === "string") return world.chats.get(id);
  for (const chat of world.chats.values()) {
    const { record } = chat;
    // Empty values are skipped, or they would match a chat whose own alias or hash is empty.
    if ((alias && record.alias === alias) || (hash && record.inviteHash === hash)) return chat;
  }
  return undefined;
}

/**
 * Accepts 5 to 30 lowercase letters, digits and hyphens that no other chat uses. With `own` given,
 * a chat may send its present alias again.
 */
function checkAlias(world: World, alias: string, own?: Chat): void {
  if (!/^[a-z0-9-]*$/.test(alias)) throw new HttpRefusal(400, "invalid_alias_format");
  if (alias.length < 5) throw new HttpRefusal(400, "alias_too_short");
  if (alias.length > 30) throw new HttpRefusal(400, "alias_too_long");
  const holder = findLocated(world, { alias });
  if (holder && holder !== own) throw new HttpRefusal(409, "alias_occupied");
}

/**
 * Returns only the fields that were sent, so that spreading the result over a record leaves the
 * others as they are. A name of mere spaces is refused, while a missing name passes and is left to
 * the caller to judge.
 */
function infoParams(params: Params): Partial<ChatRecord> {
  const name = optionalText(params, "name")?.trim();
  const description = optionalText(params, "description");
  if (name === "" || (name?.length ?? 0) > maxName || (description?.length ?? 0) > maxDescription) {
    throw new HttpRefusal(400, "bad_request", "The name or the description has a wrong length");
  }
  const avatarId = optionalText(params, "avatar_id");
  // If both spellings are sent, `is_public` wins.
  const isPublic = params.is_public ?? params.public;
  return {
    ...(name !== undefined && { name }),
    ...(description !== undefined && { description }),
    ...(avatarId !== undefined && { avatarId }),
    ...(typeof isPublic === "boolean" && { isPublic }),
  };
}

export const chatMethods: RegistryMethods = {
  // An unknown chat gives an empty list, while one the caller may not read gives an error entry,
  // or the join wall if the request came with an invite hash.
  get_chats_info: ({ world, guid }, params) => {
    const chat = findLocated(world, params);
    if (!chat) return { chats: [] };
    if (world.may(chat, guid, "read")) {
      const partner = world.people.get(partnerOf(chat, guid) ?? "");
      return { chats: [toRegistryChat(world, chat, guid)], users: partner ? [toRegistryUser(partner)] : [] };
    }
    const { id, record } = chat;
    if (params.invite_hash) {
      const chat_info = {
        chat_id: id,
        title: record.name,
        description: record.description,
        members_count: chat.memberGuids.length,
        avatar_id: record.avatarId,
      };
      return { code: "joinwall_is_enabled", chat_info };
    }
    return { chats: [], errors: [{ code: "no_permissions_for_this_chat_operation", chat_id: id, users: [] }] };
  },
  create_private_chat: ({ world, guid }, params) => {
    const partner = personParam(world, params);
    // Privacy settings are asked only for a new chat; an existing one stays within reach even if
    // the partner has since become stricter.
    const isNew = !world.chats.has(privateChatId(guid, partner.guid));
    if (isNew && !isAllowed(world, partner.guid, "private_chats", guid)) {
      throw new HttpRefusal(403, "blocked_by_privacy_settings");
    }
    const chat = createPrivateChat(world, guid, partner.guid);
    return { user: toRegistryUser(partner), chat: toRegistryChat(world, chat, guid) };
  },
  create_chat: ({ world, guid }, params) => {
    const { name, ...info } = infoParams(params);
    if (!name) throw new HttpRefusal(400, "bad_request", "name is missing");
    const members = textList((params.permissions as { users?: unknown } | undefined)?.users);
    // Counts the people asked for, before those who do not accept invites from the caller are
    // dropped without an error.
    if (members.length > maxMembers) throw new HttpRefusal(400, "too_many_members");
    // The order matters: a description that was sent replaces the empty one.
    const chat = createGroup(world, guid, {
      description: "",
      ...info,
      name,
      members: members.filter(member => isAllowed(world, member, "invites", guid)),
      channel: params.channel === true,
    });
    return toRegistryChat(world, chat, guid);
  },
  update_chat: ({ world, guid }, params) => {
    const chat = chatParam(world, guid, params, "change");
    checkVersion(chat, params);
    const alias = optionalText(params, "alias");
    // An empty alias skips the check but is still written below, which takes the chat's alias
    // away.
    if (alias) checkAlias(world, alias, chat);
    // Every check, including those in `infoParams`, is done before this call, so a refused request
    // changes nothing.
    changeInfo(world, chat, guid, { ...infoParams(params), ...(alias !== undefined && { alias }) });
    return toRegistryChat(world, chat, guid);
  },
  check_alias: ({ world }, params) => {
    checkAlias(world, textParam(params, "alias"));
    return {};
  },
  update_invite_hash: ({ world, guid }, params) => {
    const chat = chatParam(world, guid, params, "change");
    // The old link stops working with this, because `findLocated` compares with the present hash
    // only.
    const inviteHash = newInviteHash();
    changeInfo(world, chat, guid, { inviteHash });
    return { invite_hash: inviteHash };
  },
  join_chat: ({ world, guid }, params) => {
    // Only the hash is passed on, so knowing a chat's id is not enough to join it.
    const chat = findLocated(world, { invite_hash: textParam(params, "invite_hash") });
    if (!chat) throw new HttpRefusal(404, "chat_not_found");
    joinChat(world, chat, guid);
    return toRegistryChat(world, chat, guid);
  },
  leave_chat: ({ world, guid }, params) => {
    const chat = chatParam(world, guid, params, "read");
    if (chat.thread) leaveThread(world, chat, guid);
    else leaveChat(world, chat, guid);
    return toRegistryChat(world, chat, guid);
  },
  get_chat_settings: ({ world, guid }, params) => settingsOf(chatParam(world, guid, params, "read")),
  set_chat_settings: ({ world, guid }, params) => {
    const chat = chatParam(world, guid, params, "change_rights");
    checkVersion(chat, params);
    const asked = (params.member_rights ?? {}) as Record<string, unknown>;
    // Unknown rights and values that are not booleans are ignored: `{ write: false, other: 1 }`
    // changes `write` alone.
    const rights = switchableRights.filter(right => typeof asked[right] === "boolean");
    changeMemberRights(world, chat, guid, Object.fromEntries(rights.map(right => [right, asked[right] === true])));
    return settingsOf(chat);
  },
  // Offers public channels that the caller is not a member of. The limit comes after the filter,
  // so chats that do not qualify take up no places.
  get_recommended_chats: ({ world, guid }, params) => ({
    reqid: "local",
    chats: [...world.chats.values()]
      .filter(chat => chat.record.isPublic && chat.isChannel && !chat.record.members[guid])
      .slice(0, limitParam(params, 10))
      .map(chat => toRegistryChat(world, chat, guid)),
  }),
};

/**
 * A right set for this chat counts before the usual one. A stored false must win as well, which is
 * why only a missing value falls back.
 */
function settingsOf(chat: Chat) {
  const usual = usualRights(chat);
  const { memberRights = {} } = chat.record;
  const member_rights = Object.fromEntries(
    switchableRights.map(right => [right, memberRights[right] ?? usual.includes(right)]),
  );
  return { chat_id: chat.id, version: chat.record.version, member_rights };
}
