/*
 * Lists the people and robots that the seeded chats refer to by login. The order matters:
 * seedManyChats takes the first five entries as the members of its group chats, and it needs anna
 * among them. The robots stand at the end, after the twelve people. The optional fields are filled
 * unevenly, so code that reads the list meets entries with and without a status, a look or a
 * department.
 */
import type { Look } from "#service/pictures/portrait.ts";
import { UserAvailability, UserNotificationMode } from "#shared/protocol/wire-enums.ts";
import type { WireUserStatus } from "#shared/protocol/wire-user.ts";

/**
 * Only login and name are required. The robots leave out position, department, look and status, so
 * a reader has to cope with each of them being undefined.
 */
export interface SeededPerson {
  /**
   * The key for everything else: guidOf derives the guid from it, and the chat scripts use it for
   * members, authors, reactions and votes. A changed login means a new guid and needs the same
   * change in the scripts. It must be unique, because two equal logins would get one guid.
   */
  login: string;
  /**
   * May be in any script and of any length: the list has Latin, Arabic and Cyrillic names and a
   * long one with a hyphen. Nothing here derives an id from it, so it can change freely.
   */
  name: string;
  position?: string;
  department?: string;
  nickname?: string;
  /**
   * Partial, because entries give only some features: the one with a scarf has no hairColor, and
   * the two with a beard say nothing about glasses.
   */
  look?: Partial<Look>;
  /**
   * Availability and the custom text are independent: mira has a text with DEFAULT, while nour is
   * BUSY without one. Only jonas also sets a NotificationMode.
   */
  status?: WireUserStatus;
  /**
   * Its presence marks a robot, not its content. An empty object, as for echo, is still a robot,
   * so test the field itself and not support, which only helpdesk sets.
   */
  robot?: { support?: boolean };
}

/**
 * Shared constants keep the department text identical for all its members; "Accounting" is written
 * out in both of its entries, so change those two together.
 */
const office = "Project office";
const site = "Site";
const workshop = "Workshop";

/** A firm that fits out libraries. The first is who the documentation and most tests sign in as. */
export const seededPeople: readonly SeededPerson[] = [
  {
    login: "anna",
    name: "Anna Lindqvist",
    position: "Project lead",
    department: office,
    nickname: "anna.l",
    look: {
      hair: "bob",
      hairColor: "#b9803f",
      skin: "#f2cdb0",
      clothes: "#005a6b",
      background: "#efe3b8",
      glasses: false,
    },
  },
  {
    login: "mira",
    name: "Mira Hansen",
    position: "Interior architect",
    department: office,
    nickname: "mira",
    look: {
      hair: "bun",
      hairColor: "#4a3226",
      skin: "#e8b48e",
      clothes: "#c9a24d",
      background: "#cfe6e6",
      glasses: true,
    },
    status: { Availability: UserAvailability.DEFAULT, CustomStatus: { Emoji: "📐", Text: "Drawing until noon" } },
  },
  {
    login: "tomasz",
    name: "Tomasz Wolny",
    position: "Site manager",
    department: site,
    nickname: "wolny",
    look: {
      hair: "short",
      hairColor: "#7a4a2a",
      skin: "#f2cdb0",
      clothes: "#9c4510",
      background: "#d5d9ea",
      beard: true,
    },
  },
  {
    login: "aylin",
    name: "Aylin Demir",
    position: "Cabinetmaker",
    department: workshop,
    nickname: "aylin",
    look: {
      hair: "long",
      hairColor: "#2b211d",
      skin: "#cf9468",
      clothes: "#3f7f5f",
      background: "#ead2c6",
      glasses: false,
    },
  },
  {
    login: "jonas",
    name: "Jonas Falk",
    position: "Electrician",
    department: site,
    nickname: "falk",
    look: {
      hair: "crop",
      hairColor: "#d9b26a",
      skin: "#f6d9c4",
      clothes: "#31444a",
      background: "#d6e3cf",
      glasses: false,
    },
    status: { Availability: UserAvailability.DO_NOT_DISTURB, NotificationMode: UserNotificationMode.DISABLED },
  },
  {
    login: "nour",
    name: "نور الهاشمي",
    position: "Library liaison",
    department: office,
    nickname: "nour",
    look: { hair: "scarf", skin: "#e8b48e", clothes: "#6b5a8e", background: "#e9dcc3", glasses: false },
    status: { Availability: UserAvailability.BUSY },
  },
  {
    login: "konstantina",
    name: "Konstantina Papadimitriou-Alexandropoulou",
    position: "Head of accounting and public funding",
    department: "Accounting",
    nickname: "konstantina",
    look: {
      hair: "curls",
      hairColor: "#8d8f92",
      skin: "#f2cdb0",
      clothes: "#ac4a4e",
      background: "#c9dde8",
      glasses: true,
    },
  },
  {
    login: "alexey",
    name: "Алексей Вершинин",
    position: "Сметчик",
    department: "Accounting",
    nickname: "vershinin",
    look: {
      hair: "side",
      hairColor: "#4a3226",
      skin: "#f6d9c4",
      clothes: "#7c4a3a",
      background: "#d6e3cf",
      glasses: true,
    },
  },
  {
    login: "olga",
    name: "Ольга Савельева",
    position: "Закупки",
    department: office,
    nickname: "saveleva",
    look: {
      hair: "bob",
      hairColor: "#c86a2b",
      skin: "#f6d9c4",
      clothes: "#31444a",
      background: "#e6d3de",
      glasses: false,
    },
    status: { Availability: UserAvailability.AWAY },
  },
  {
    login: "ravi",
    name: "Ravi Menon",
    position: "Lighting designer",
    department: office,
    nickname: "ravi",
    look: {
      hair: "short",
      hairColor: "#2b211d",
      skin: "#a86f48",
      clothes: "#c9a24d",
      background: "#d5d9ea",
      beard: true,
    },
  },
  {
    login: "beatriz",
    name: "Beatriz Carvalho",
    position: "Apprentice",
    department: workshop,
    nickname: "bia",
    look: {
      hair: "curls",
      hairColor: "#2b211d",
      skin: "#cf9468",
      clothes: "#005a6b",
      background: "#efe3b8",
      glasses: false,
    },
    status: { Availability: UserAvailability.DEFAULT, CustomStatus: { Emoji: "🎧", Text: "Sanding, cannot hear you" } },
  },
  {
    login: "kofi",
    name: "Kofi Mensah",
    position: "Driver",
    department: site,
    nickname: "kofi",
    look: {
      hair: "crop",
      hairColor: "#2b211d",
      skin: "#7c4d31",
      clothes: "#3f7f5f",
      background: "#ead2c6",
      glasses: false,
    },
  },
  { login: "helpdesk", name: "Facilities helpdesk", nickname: "helpdesk", robot: { support: true } },
  { login: "echo", name: "Echo", nickname: "echo", robot: {} },
  { login: "metronome", name: "Metronome", nickname: "metronome", robot: {} },
  { login: "sampler", name: "Sampler", nickname: "sampler", robot: {} },
];
