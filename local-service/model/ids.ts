/*
 * Builds ids for people and chats and reads back what a chat id tells. The form carries the kind
 * of chat: two guids joined by an underscore for a private one, `t.` for a thread, `c.` for a
 * channel.
 */
import { createHash, randomUUID } from "node:crypto";

/** The same name always gives the same id, so that seeded people keep theirs in every profile. */
export function uuidOf(name: string): string {
  const hex = createHash("sha256").update(name).digest("hex");
  // The fixed 4 and a fill the version and variant places of a UUID, so hash digits 12 and 16 are
  // left out.
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-4${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20, 32)}`;
}

export function privateChatId(guid: string, other: string): string {
  // Sorted, so that both sides arrive at the same id.
  return guid < other ? `${guid}_${other}` : `${other}_${guid}`;
}

export const threadId = (chatId: string, timestamp: number) => `t.${timestamp}.${chatId}`;

export const newGroupId = (channel: boolean, namespace = 0) => `${channel ? "c" : "g"}.${namespace}.${randomUUID()}`;

const privateId = /^([0-9a-f-]{36})_([0-9a-f-]{36})$/;

export function privateMembers(chatId: string): [string, string] | undefined {
  const match = privateId.exec(chatId);
  return match?.[1] && match[2] ? [match[1], match[2]] : undefined;
}

export function parseThreadId(chatId: string): { chatId: string; timestamp: number } | undefined {
  const match = /^t\.(\d+)\.(.+)$/.exec(chatId);
  return match?.[1] && match[2] ? { chatId: match[2], timestamp: Number(match[1]) } : undefined;
}

export const isChannelId = (chatId: string) => chatId.startsWith("c.");
