/*
 * Fills a world with bulk data: 1500 strangers, each with a private chat with anna, then group
 * chats of five colleagues, the last of them very long. Both loops create the chat first and then
 * hand it to write, which appends the messages and sets how far anna has read. All names and
 * sentences draw from one shared random, so an added draw shifts what comes after it.
 */
import { appendMessage } from "#service/actions/post-message.ts";
import { skipLocal } from "#service/clock.ts";
import type { Chat } from "#service/model/chat.ts";
import { privateChatId, uuidOf } from "#service/model/ids.ts";
import type { World } from "#service/model/world.ts";
import { pick, randomFrom } from "#service/pictures/random.ts";
import { guidOf } from "./guid-of.ts";
import { seededPeople } from "./people.ts";

const chatCount = 5000;
const longChatMessages = 100_000;
const strangers = 1500;
/**
 * In microseconds, the unit of now below, which is Date.now() times 1000.
 */
const minute = 60_000_000;

const firstNames = [
  "Ada",
  "Bruno",
  "Chiara",
  "Dmitri",
  "Elif",
  "Farid",
  "Greta",
  "Hugo",
  "Ines",
  "Jakub",
  "Kaori",
  "Lars",
];
const lastNames = ["Aalto", "Brandt", "Costa", "Dufour", "Eriksen", "Fischer", "Greco", "Horvat", "Ivanova", "Jensen"];
const subjects = ["Shelves", "Lamps", "Floors", "Keys", "Budget", "Glass", "Paint", "Chairs", "Windows", "Signs"];
const places = [
  "harbour branch",
  "old town",
  "school library",
  "university",
  "archive",
  "museum",
  "station",
  "hospital",
];
const verbs = ["measured", "ordered", "painted", "moved", "checked", "repaired", "counted", "cleaned"];
const things = ["the long table", "36 shelves", "two windows", "the return desk", "all lamps", "the old clock"];

/** For measuring: thousands of chats of the first person, and one chat that takes long to scroll through. */
export function seedManyChats(world: World): void {
  const random = randomFrom("many chats");
  const anna = guidOf("anna");
  const sentence = () => `${pick(random, firstNames)} ${pick(random, verbs)} ${pick(random, things)}.`;
  // The first five entries must include anna, because write saves a read mark for her in these
  // chats too.
  const colleagues = seededPeople.slice(0, 5).map(({ login }) => guidOf(login));
  const now = Date.now() * 1000;

  const write = (chat: Chat, authors: readonly string[], count: number, from: number, step: number) => {
    for (let index = 0; index < count; index++) {
      const timestamp = skipLocal(Math.floor(from + index * step));
      // The index makes the payload id differ for each message of a chat, even where two sentences
      // are the same.
      const plain = { ChatId: chat.id, PayloadId: uuidOf(`${chat.id} ${index}`), Text: { MessageText: sentence() } };
      appendMessage(world, chat, pick(random, authors), { plain }, timestamp);
    }
    // The draw of 0 to 11 minus 8 is cut off at 0, so nine times in twelve the newest message is
    // the read one, and otherwise one to three stay unread. In a private chat of 3 messages, three
    // unread gives index -1, finds nothing and saves no mark.
    const last = chat.messages[count - 1 - Math.max(0, Math.floor(random() * 12) - 8)];
    if (last) {
      const { timestamp, seqNo } = last;
      world.saveRead(chat, anna, { timestamp, seqNo, version: 0, at: timestamp });
    }
  };

  for (let index = 0; index < strangers; index++) {
    const name = `${pick(random, firstNames)} ${pick(random, lastNames)}`;
    const guid = uuidOf(`stranger ${index}`);
    world.savePerson({
      guid,
      uid: String(100_000 + index),
      login: `person${index}`,
      version: 1,
      displayName: name,
      avatarId: `user_avatar/dalvek/${guid}`,
      registration: "U",
      lastSeen: now - index * minute,
    });
    const members = { [anna]: { role: "member", version: 1 }, [guid]: { role: "member", version: 1 } } as const;
    const chat = world.addChat({ id: privateChatId(anna, guid), version: 1, name: "", description: "", members });
    write(chat, [anna, guid], 3, now - index * 9 * minute - 10 * minute, minute);
  }
  // The bound is inclusive: 1500 to 5000 makes 3501 groups, so 5001 chats with the private ones,
  // and index 5000 is the long one.
  for (let index = strangers; index <= chatCount; index++) {
    const isLong = index === chatCount;
    const chat = world.addChat({
      id: `g.0.${uuidOf(`large ${index}`)}`,
      version: 1,
      name: isLong ? "One hundred thousand messages" : `${pick(random, subjects)}, ${pick(random, places)} ${index}`,
      description: "",
      members: Object.fromEntries(colleagues.map(guid => [guid, { role: "member" as const, version: 1 }])),
    });
    // Each step is 1000 microseconds short of five minutes, so the last of the 100,000 messages
    // lies about 6 minutes 40 seconds before now.
    if (isLong) write(chat, colleagues, longChatMessages, now - longChatMessages * 5 * minute, 5 * minute - 1000);
    else write(chat, colleagues, 4, now - index * 7 * minute, minute);
  }
}
