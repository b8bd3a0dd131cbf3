/*
 * Fills an empty world with its first content: people, files, written chats, a greeting from each
 * bot, and the settings of each human. One map of lines goes through all the `playChat` calls, so
 * that chats can quote one another. Guids and chat ids are derived from logins and scripts, which
 * lets the settings point at chats without any ids being handed over.
 */
import { allBots } from "#service/bots/all-bots.ts";
import type { Message } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import { channels } from "./chats/channels.ts";
import { groupChats } from "./chats/group-chats.ts";
import { privateChats } from "./chats/private-chats.ts";
import { readingRoom } from "./chats/reading-room.ts";
import { siteDiary } from "./chats/site-diary.ts";
import { guidOf } from "./guid-of.ts";
import { seedManyChats } from "./many-chats.ts";
import { seededFiles } from "./media.ts";
import { seededPeople } from "./people.ts";
import { playChat, seededChatId } from "./play-chat.ts";
import type { SeededChat } from "./script.ts";

/**
 * The order matters: a line can be passed on only by a chat that comes after its own here.
 */
const scripts = [readingRoom, ...groupChats, ...channels, siteDiary, ...privateChats];

export function seedWorld(world: World, large = false): void {
  seedPeople(world);
  for (const [id, { name, type, bytes }] of seededFiles) world.files.add({ id, name, type, owner: "" }, bytes);
  const lines = new Map<string, Message>();
  for (const script of scripts) playChat(world, script, lines);
  for (const script of greetings()) playChat(world, script, lines);
  seedBuckets(world);
  if (large) seedManyChats(world);
}

/** Every bot is in everybody's list, so that a newcomer finds somebody who answers. */
function greetings(): SeededChat[] {
  // One chat for each pair of bot and human, private because it has no name. The first bot wrote 8
  // days ago, the second 9, so the greetings don't all fall on one day.
  return Object.entries(allBots).flatMap(([login, { greeting }], index) =>
    seededPeople
      .filter(person => !person.robot)
      .map(person => ({
        key: `${person.login}-${login}`,
        members: [person.login, login],
        days: [{ daysAgo: 8 + index, at: "09:00", lines: [[login, greeting] as const] }],
      })),
  );
}

function seedPeople(world: World): void {
  // A department's id is its place in this list plus one, so the numbers follow the order in which
  // departments first appear among the people. Reordering the people changes these ids and the
  // uids, which count up from 1001.
  const departments = [...new Set(seededPeople.map(person => person.department))];
  for (const [index, person] of seededPeople.entries()) {
    const { login, name, position, nickname, department, status, robot } = person;
    const guid = guidOf(login);
    world.savePerson({
      guid,
      uid: String(1001 + index),
      login,
      version: 1,
      displayName: name,
      avatarId: `user_avatar/dalvek/${guid}`,
      registration: "U",
      lastSeen: world.clock.next() - index * 7 * 60_000_000,
      ...(nickname && { nickname }),
      ...(position && { position }),
      ...(department && { department: { id: departments.indexOf(department) + 1, name: department } }),
      ...(!robot && { email: `${login}@alderway.example`, phone: `+4670174${String(1200 + index * 37)}` }),
      ...(status && { status: { timestamp: world.clock.next(), value: status } }),
      ...(robot && { robot }),
    });
  }
}

function seedBuckets(world: World): void {
  const idOf = (key: string) => {
    // Searches the written scripts only; a greeting chat can't be found by its key here.
    const script = scripts.find(candidate => candidate.key === key);
    return script ? seededChatId(script) : "";
  };
  for (const { login, robot } of seededPeople) {
    if (robot) continue;
    const guid = guidOf(login);
    const own = login === "anna";
    // Only this login starts with pinned and muted chats; the other humans get the same buckets
    // with nothing in them.
    world.buckets.set(guid, "pinned_chats", { pinned_chats: own ? [idOf("reading-room"), idOf("anna-aylin")] : [] });
    world.buckets.set(guid, "chat_mutings", own ? { [idOf("building")]: { mute: true } } : {});
    world.buckets.set(guid, "hidden_private_chats", {});
    world.buckets.set(guid, "restrictions", { blacklist: [] });
    world.buckets.set(guid, "privacy", { private_chats: 0, invites: 0, calls: 0, online_status: 0, search: 0 });
    world.buckets.set(guid, "sticker_packs", { sticker_packs: ["bench"] });
    world.buckets.set(guid, "custom_user_statuses", {
      statuses: [{ availability: 0, notification_mode: 0, text: "On site", emoji: "🦺" }],
    });
  }
}
