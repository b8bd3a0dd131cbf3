/*
 * Gives a component the typing entries of one chat. useSyncExternalStore compares snapshots by
 * identity, while readEntries can build a new array at each call. The list is therefore held in a
 * memoized source and replaced just when a change names this chat.
 */
import { useMemo, useSyncExternalStore } from "react";
import type { TypingEntry } from "#www/state/controllers/typing-store.ts";
import { type TypingChange, typingStore } from "#www/state/controllers/typing-store.ts";

export type ChatTypingEntry = TypingEntry & { guid: string };

/**
 * Shared by all empty reads, so that going from empty to empty keeps the snapshot and causes no
 * render.
 */
const nobody: readonly ChatTypingEntry[] = [];

const readEntries = (chatId: string): readonly ChatTypingEntry[] => {
  const guids = typingStore.get(chatId);
  if (!guids?.size) return nobody;
  return [...guids].flatMap(guid => {
    const entry = typingStore.getEntry(chatId, guid);
    return entry ? [{ guid, ...entry }] : [];
  });
};

/** Who is typing in one chat; what happens in others is not heard of. */
export function useTypingUsers(chatId: string): readonly ChatTypingEntry[] {
  const source = useMemo(() => {
    let entries = readEntries(chatId);
    return {
      getEntries: () => entries,
      subscribe: (notify: () => void) => {
        const update = ({ chatIds }: TypingChange) => {
          if (!chatIds.has(chatId)) return;
          entries = readEntries(chatId);
          notify();
        };
        return typingStore.onChange.subscribe(update);
      },
    };
  }, [chatId]);
  return useSyncExternalStore(source.subscribe, source.getEntries);
}
