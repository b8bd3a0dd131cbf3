/*
 * Lists, searches and changes the people of a chat. The reading methods first resolve the chat
 * with the read right, then build a sorted or filtered list of people and cut it to the limit only
 * at the end. A change picks the right it needs from the request itself, applies what privacy
 * settings permit and reports the rest. The id of a thread takes a path of its own, where joining
 * means following.
 */
import { changeMembers } from "#service/actions/change-chat.ts";
import { followThread } from "#service/actions/threads.ts";
import type { Chat } from "#service/model/chat.ts";
import { parseThreadId } from "#service/model/ids.ts";
import type { Person } from "#service/model/person.ts";
import { isAllowed } from "#service/model/privacy.ts";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { toRegistryChat } from "#service/wire/wire-chat.ts";
import { toRegistryUser } from "#service/wire/wire-person.ts";
import { checkVersion } from "./chat-methods.ts";
import { chatParam, limitParam, optionalText, textList, textParam } from "./params.ts";
import type { Params, RegistryMethods } from "./registry.ts";
import { matchesPerson } from "./search-methods.ts";

const page = 50;
const roleNames = ["admin", "member", "subscriber"] as const;

/**
 * Guids without a known person disappear through the flatMap. That also makes a new array, so the
 * sort does not reorder the chat's own memberGuids. The order by name is what the paging in
 * get_chat_members relies on.
 */
function membersOf(world: World, chat: Chat): Person[] {
  return chat.memberGuids
    .flatMap(guid => world.people.get(guid) ?? [])
    .sort((a, b) => a.displayName.localeCompare(b.displayName));
}

/**
 * Takes the chat first and returns a mapper, so that it can be passed straight to map. The role
 * comes from the chat's record, not from the person.
 */
const toMember = (chat: Chat) => (person: Person) => ({
  ...toRegistryUser(person),
  role: chat.record.members[person.guid]?.role,
});

/**
 * People who are neither members nor robots. Membership is read from the record here, and the
 * result keeps the order of world.people, unsorted.
 */
const outsiders = (world: World, chat: Chat, query: string) =>
  [...world.people.values()].filter(
    person => !chat.record.members[person.guid] && !person.robot && matchesPerson(person, query),
  );

export const memberMethods: RegistryMethods = {
  get_chat_members: ({ world, guid }, params) => {
    const chat = chatParam(world, guid, params, "read");
    const roles = textList(params.roles);
    // An empty or missing list of roles means no filter.
    const members = membersOf(world, chat).filter(
      person => roles.length === 0 || roles.includes(chat.record.members[person.guid]?.role ?? ""),
    );
    // The page begins after the person named by guid_offset. Found at index 49, it gives 50, the
    // first person of the next page; not found gives -1 + 1 = 0, so a request without an offset
    // starts at the top.
    const after = members.findIndex(person => person.guid === params.guid_offset) + 1;
    const users = members.slice(after, after + limitParam(params, page)).map(toMember(chat));
    return { users, groups: [], departments: [] };
  },
  search_chat_members: ({ world, guid }, params) => {
    const chat = chatParam(world, guid, params, "read");
    const found = membersOf(world, chat).filter(person => matchesPerson(person, optionalText(params, "query") ?? ""));
    return { users: found.slice(0, limitParam(params, page)).map(toMember(chat)), groups: [], departments: [] };
  },
  get_members_and_contacts_suggest: ({ world, guid }, params) => {
    const chat = chatParam(world, guid, params, "read");
    const query = optionalText(params, "query") ?? "";
    const members = membersOf(world, chat).filter(person => matchesPerson(person, query));
    // Members come before outsiders, and the cut follows the joining: with 60 fitting members and
    // a limit of 50 no outsider is shown.
    const users = [
      ...members.map(toMember(chat)),
      ...outsiders(world, chat, query).map(person => toRegistryUser(person)),
    ];
    return { users: users.slice(0, limitParam(params, page)), warnings: { users: [] } };
  },
  get_organization_chat_suggest: ({ world, guid }, params) => {
    const chat = chatParam(world, guid, params, "read");
    // An empty query fits everybody, so this offers all outsiders up to the limit.
    const people = outsiders(world, chat, "").map(person => ({ type: "user", user: toRegistryUser(person) }));
    return { contacts: people.slice(0, limitParam(params, page)) };
  },
  change_chat_members: ({ world, guid }, params) => {
    // For a thread the lists and the role are not read: the caller just follows it, and needs the
    // right to join instead of a right over members.
    if (parseThreadId(textParam(params, "chat_id"))) {
      const thread = chatParam(world, guid, params, "join");
      followThread(world, thread, guid);
      return { chat: toRegistryChat(world, thread, guid), errors: [] };
    }
    const { add, remove } = listsOf(params);
    // An unknown role name becomes undefined and later falls back to "subscriber" in a channel or
    // "member" elsewhere.
    const role = roleNames.find(name => name === params.role);
    const chat = chatParam(world, guid, params, rightFor(params));
    checkVersion(chat, params);
    if (chat.isPrivate) throw new HttpRefusal(400, "bad_request", "A private chat has two members");
    // People already in the chat pass without a privacy check, so their role can be changed even
    // if they accept no invites.
    const isWilling = (user: string) => chat.record.members[user] || isAllowed(world, user, "invites", guid);
    changeMembers(world, chat, guid, {
      add: add.filter(isWilling),
      remove,
      role: role ?? (chat.isChannel ? "subscriber" : "member"),
    });
    // A refused invite does not fail the request: the others are added, and each refused guid
    // comes back with a code.
    const errors = add
      .filter(user => !isWilling(user))
      .map(user => ({ code: "blocked_by_privacy_settings", guid: user }));
    return { chat: toRegistryChat(world, chat, guid), errors };
  },
};

/**
 * A missing users object, or lists of a wrong type, give empty lists rather than an error.
 */
function listsOf(params: Params): { add: string[]; remove: string[] } {
  const users = (params.users ?? {}) as { add?: unknown; remove?: unknown };
  return { add: textList(users.add), remove: textList(users.remove) };
}

/**
 * Granting the admin role needs change_role, whatever the lists hold.
 */
function rightFor(params: Params) {
  if (params.role === "admin") return "change_role";
  return listsOf(params).remove.length > 0 ? "remove_users" : "add_users";
}
