import type { ThreadData } from "./chat-record.ts";

/** The one place that knows how a chat id is written. Ids hold no "/", because link templates put them in as they are. */

const privatePattern = /^([^._/]+)_([^._/]+)$/;
const threadPattern = /^t\.(\d+)\.(.+)$/;
const namespacePattern = /^[gcb]\.(\d+)\../;

export const isPrivateChatId = (chatId: string): boolean => privatePattern.test(chatId);
export const isThreadId = (chatId: string): boolean => chatId.startsWith("t.") && threadPattern.test(chatId);
export const isChannelId = (chatId: string): boolean => chatId.startsWith("c.");
export const isBusinessChatId = (chatId: string): boolean => chatId.startsWith("b.");

/** Sorted, so that both sides of the conversation and the backend arrive at the same id. */
export function makePrivateChatId(guidA: string, guidB: string): string {
  return guidA < guidB ? `${guidA}_${guidB}` : `${guidB}_${guidA}`;
}

/** The two guids of a private chat id, the same one twice for the chat with oneself; empty for other ids. */
export function privateChatGuids(chatId: string): string[] {
  const match = privatePattern.exec(chatId);
  return match?.[1] && match[2] ? [match[1], match[2]] : [];
}

export function partnerGuidFromChatId(privateChatId: string, authId: string): string | undefined {
  const guids = privateChatGuids(privateChatId);
  return guids.find(guid => guid !== authId) ?? guids[0];
}

export function makeThreadId({ chatId, timestamp }: ThreadData): string {
  return `t.${timestamp}.${chatId}`;
}

export function decodeThreadId(threadId: string): ThreadData | undefined {
  const match = threadPattern.exec(threadId);
  return match?.[1] && match[2] ? { chatId: match[2], timestamp: Number(match[1]) } : undefined;
}

/** A thread lies in the namespace of its parent chat. */
export function getChatNamespace(chatId: string): number | null {
  const parentId = decodeThreadId(chatId)?.chatId ?? chatId;
  const match = namespacePattern.exec(parentId);
  return match ? Number(match[1]) : null;
}

export const chatNamespaceOf = (chatId: string): number | undefined => getChatNamespace(chatId) ?? undefined;
