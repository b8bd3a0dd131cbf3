/*
 * Turns a written chat script into stored messages: `playChat` adds the chat, spreads each day's
 * lines over invented times, appends them one by one, then sets the pin and the read marks. A line
 * with a thread opens a second chat, whose lines take the same path again. The `Lines` map is
 * shared by the chats played into one world, so a reply or forward finds its source only if that
 * line was played earlier.
 */
import { createHash } from "node:crypto";
import { appendMessage } from "#service/actions/post-message.ts";
import { skipLocal } from "#service/clock.ts";
import type { Chat } from "#service/model/chat.ts";
import { privateChatId, threadId, uuidOf } from "#service/model/ids.ts";
import type { Message } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import { randomFrom } from "#service/pictures/random.ts";
import { toForwarded } from "#service/wire/wire-message.ts";
import type { WirePlainMessage } from "#shared/protocol/client-message.ts";
import { guidOf } from "./guid-of.ts";
import { type Day, type Line, type LineDetails, reactionIds, type SeededChat } from "./script.ts";

/**
 * In microseconds, like the timestamps here; `Date` values are multiplied by 1000 to match.
 */
const minute = 60_000_000;

/** Lines that other chats pass on, by chat key and line id. */
export type Lines = Map<string, Message>;

/**
 * The id depends on the script alone, so `seedBuckets` can work it out again without the chat. A
 * named chat gets `c.0.` or `g.0.` before a uuid made from its key. An unnamed one is identified
 * by its first two members, and a single member is paired with itself.
 */
export function seededChatId({ key, name, members, channel }: SeededChat): string {
  if (name) return `${channel ? "c" : "g"}.0.${uuidOf(`chat ${key}`)}`;
  const [first = "", second = first] = members;
  return privateChatId(guidOf(first), guidOf(second));
}

export function playChat(world: World, script: SeededChat, lines: Lines): Chat {
  const { name = "", description = "", members, channel, key } = script;
  const usual = channel ? "subscriber" : "member";
  // In a named channel the first login is admin and the rest are subscribers; without a name
  // everybody is a plain member.
  const roleOf = (index: number) => (name && index === 0 ? "admin" : usual);
  const chat = world.addChat({
    id: seededChatId(script),
    version: 1,
    name,
    description,
    members: Object.fromEntries(
      members.map((login, index) => [guidOf(login), { role: name ? roleOf(index) : "member", version: 1 }]),
    ),
    ...(name && { inviteHash: createHash("sha256").update(key).digest("base64url").slice(0, 16) }),
    ...(script.isPublic && { isPublic: true }),
    ...(script.alias && { alias: script.alias }),
  });
  // One generator serves the chat and its threads, so an extra draw anywhere changes what the
  // later lines get.
  const random = randomFrom(key);
  for (const day of script.days) {
    const times = timesOf(day, random);
    for (const [index, line] of day.lines.entries()) playLine(world, chat, line, times[index] ?? 0, key, lines, random);
  }
  const pinned = script.pinned && lines.get(`${key} ${script.pinned}`);
  if (pinned) chat.record.pinned = pinned.timestamp;
  for (const login of members) markRead(world, chat, guidOf(login), script.unread?.[login] ?? 0);
  world.saveChat(chat);
  return chat;
}

/** Today's lines have all been said already, however early it is. */
function timesOf({ daysAgo, at, lines }: Day, random: () => number): number[] {
  const [hours = 9, minutes = 0] = at.split(":").map(Number);
  const start = new Date();
  start.setDate(start.getDate() - daysAgo);
  start.setHours(hours, minutes, 0, 0);
  let time = start.getTime() * 1000;
  const times = lines.map(([, , details], index) => {
    if (index > 0) time += Math.round((details?.after ?? 0.3 + random() * 3) * minute);
    return skipLocal(time + Math.floor(random() * 30 * 1_000_000));
  });
  // How far the day's last line runs past a moment 1 to 41 minutes ago. If it falls at 15:00 and
  // that moment is 14:30, the whole day moves back 30 minutes and the gaps between lines stay.
  const late = (times.at(-1) ?? 0) - (Date.now() * 1000 - Math.floor((1 + random() * 40) * minute));
  return late > 0 ? times.map(value => skipLocal(value - late)) : times;
}

function playLine(
  world: World,
  chat: Chat,
  [from, content, details = {}]: Line,
  time: number,
  key: string,
  lines: Lines,
  random: () => number,
): void {
  // The jitter of up to 30 seconds in `timesOf` can put a line before its predecessor, as the gap
  // may be only 18 seconds. Staying a second behind the last message keeps the chat in order.
  const timestamp = Math.max(time, skipLocal((chat.last?.timestamp ?? 0) + 1_000_000));
  const isSystem = typeof content === "object" && "system" in content;
  // A forward names its chat; a reply looks only in the chat being played, and inside a thread the
  // key is the thread's id.
  const source = lines.get(details.forward?.join(" ") ?? `${key} ${details.reply}`);
  const message = appendMessage(
    world,
    chat,
    guidOf(from),
    isSystem
      ? { system: { ...content.system, ChatId: chat.id } }
      : {
          plain: { ...toPlain(content, details), ChatId: chat.id, PayloadId: uuidOf(`${chat.id} ${timestamp}`) },
          ...(source && { forwarded: [toForwarded(world, source)] }),
        },
    timestamp,
  );
  if (details.id) lines.set(`${key} ${details.id}`, message);
  if (details.deleted) message.deleted = true;
  addAnswers(message, details);
  if (chat.isChannel) message.views = 3 + Math.floor(random() * 40);
  if (details.thread) playThread(world, chat, message, details.thread, lines, random);
}

function toPlain(content: string | WirePlainMessage, details: LineDetails): WirePlainMessage {
  const plain: WirePlainMessage = typeof content === "string" ? { Text: { MessageText: content } } : content;
  const mentioned = new Set<string>();
  // A mention counts only at the start or after white space, and in lower-case letters. The set
  // lists somebody mentioned twice just once.
  const text = plain.Text?.MessageText?.replace(/(?<=^|\s)@([a-z]+)/g, (_, login: string) => {
    mentioned.add(guidOf(login));
    return `@${guidOf(login)}`;
  });
  return {
    ...plain,
    ...(text !== undefined && { Text: { MessageText: text } }),
    ...(mentioned.size > 0 && { MentionedUserIds: [...mentioned] }),
    ...(details.important && { IsImportant: true }),
    ...(details.quote && { ForwardedMessageStyles: [{ Quote: details.quote }] }),
  };
}

function addAnswers(message: Message, { reactions, votes }: LineDetails): void {
  // Reactions and votes share this time: two reactions and one vote come about one, two and three
  // minutes after the message.
  let at = message.timestamp;
  const later = () => {
    at = skipLocal(at + minute);
    return at;
  };
  if (reactions) {
    message.reactions = Object.fromEntries(
      Object.entries(reactions).map(([login, name]) => [guidOf(login), { type: reactionIds[name], at: later() }]),
    );
    message.reactionsVersion = 1;
  }
  if (votes) {
    message.votes = Object.fromEntries(
      Object.entries(votes).map(([login, choices]) => [guidOf(login), { choices: [...choices], at: later() }]),
    );
    message.votesVersion = 1;
  }
}

function playThread(
  world: World,
  parent: Chat,
  message: Message,
  script: readonly Line[],
  lines: Lines,
  random: () => number,
) {
  // Repeated guids, such as an author who answers in the thread, become one entry in
  // `Object.fromEntries`.
  const members = [message.from, ...script.map(([login]) => guidOf(login))];
  const thread = world.addChat({
    id: threadId(parent.id, message.timestamp),
    version: 1,
    name: "",
    description: "",
    members: Object.fromEntries(members.map(guid => [guid, { role: "member" as const, version: 1 }])),
  });
  let time = message.timestamp;
  for (const line of script) {
    time = skipLocal(time + Math.floor((0.5 + random() * 4) * minute));
    playLine(world, thread, line, time, thread.id, lines, random);
  }
}

function markRead(world: World, chat: Chat, guid: string, unread: number): void {
  // With 10 messages and 2 unread this is index 7. In an empty chat, or when everything is unread,
  // the index falls before the start and no read mark is saved.
  const last = chat.messages[chat.messages.length - 1 - unread];
  if (!last) return;
  world.saveRead(chat, guid, { timestamp: last.timestamp, seqNo: last.seqNo, version: 0, at: last.timestamp + minute });
}
