/*
 * Answers questions about people and changes the caller's own record. Lists are filtered from the
 * people in World and cut to a limit. Changes set a field on the shared Person object and then go
 * through changePerson, which saves the record and announces it, so a new setting should take the
 * same way.
 */
import { syncState } from "#service/actions/sync-state.ts";
import type { Person } from "#service/model/person.ts";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { partnerOf } from "#service/wire/wire-chat.ts";
import { toRegistryUser } from "#service/wire/wire-person.ts";
import { limitParam, optionalText, textList } from "./params.ts";
import type { RegistryContext, RegistryMethods } from "./registry.ts";
import { matchesPerson } from "./search-methods.ts";

/**
 * The guid of the request may belong to nobody known; this turns that case into a 401 for the
 * methods that need the caller's record.
 */
export const self = ({ world, guid }: RegistryContext): Person => {
  const person = world.people.get(guid);
  if (!person) throw new HttpRefusal(401, "unauthorized");
  return person;
};

/** Everybody the user has a private chat with. */
function contactsOf(world: World, guid: string): Person[] {
  // Chats that are not private, partners who are unknown or robots, and a private chat with
  // oneself all give an empty list, which flatMap removes.
  return [...world.chatsOf(guid)].flatMap(chat => {
    const partner = chat.isPrivate && world.people.get(partnerOf(chat, guid) ?? "");
    return partner && partner.guid !== guid && !partner.robot ? [partner] : [];
  });
}

/**
 * Everybody but the caller and the robots, whether or not they share a chat.
 */
const colleagues = (world: World, guid: string) =>
  [...world.people.values()].filter(person => person.guid !== guid && !person.robot);

export const userMethods: RegistryMethods = {
  request_user: context => ({ user: toRegistryUser(self(context), true) }),
  get_current_user: ({ guid }) => ({ guid }),
  // Unknown guids are skipped, so the answer may be shorter than the request and positions need
  // not match. Only the caller's own record is built with the second argument true.
  get_users: ({ world, guid }, params) => ({
    users: textList(params.guids).flatMap(id => {
      const person = world.people.get(id);
      return person ? [toRegistryUser(person, id === guid)] : [];
    }),
  }),
  get_contacts: ({ world, guid }) => ({
    contacts: contactsOf(world, guid).map(person => ({
      guid: person.guid,
      contact_name: person.displayName,
      display_name: person.displayName,
      version: person.version,
      deleted: false,
    })),
  }),
  purge_contacts: () => ({}),
  get_recommended_users: ({ world, guid }, params) => ({
    users: colleagues(world, guid)
      .slice(0, limitParam(params, 20))
      .map(person => toRegistryUser(person)),
  }),
  suggest_users: ({ world, guid }, params) => ({
    users: colleagues(world, guid)
      .filter(person => matchesPerson(person, optionalText(params, "term") ?? ""))
      .slice(0, limitParam(params, 30))
      .map(person => toRegistryUser(person)),
  }),
  // Nothing is looked up: each guid sent, known or not, gets an empty list of gaps, and duplicates
  // fall together into one key.
  get_bulk_gap_user_info: (_, params) => Object.fromEntries(textList(params.guids).map(guid => [guid, { gaps: [] }])),
  onboard_user: context => {
    const person = self(context);
    person.onboarded = true;
    changePerson(context.world, person);
    return { user: toRegistryUser(person, true) };
  },
  get_discovery_status: context => discoveryOf(self(context)),
  enable_discovery: context => discover(context, true),
  disable_discovery: context => discover(context, false),
};

function discoveryOf(person: Person) {
  return person.discoverable
    ? { state: "bound_to_current", user: toRegistryUser(person, true) }
    : { state: "not_bound" };
}

/**
 * Both directions share this path. It does not compare with the old value, so switching on twice
 * still raises the version and sends another reload.
 */
function discover(context: RegistryContext, discoverable: boolean) {
  const person = self(context);
  person.discoverable = discoverable;
  changePerson(context.world, person);
  return discoveryOf(person);
}

/**
 * Call this after the field is set. The version rises first, so that the saved record and the
 * user_reload event both carry the new number; a change made after this call would be in neither
 * of them.
 */
export function changePerson(world: World, person: Person): void {
  person.version += 1;
  world.savePerson(person);
  syncState(world, [person.guid], { type: "user_reload", data: toRegistryUser(person, true) }, person.guid);
}
