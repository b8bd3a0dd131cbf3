import type { MentionRecord } from "#www/content/markup/mentions.ts";
import { safeLocalStorage } from "#www/foundations/storage/safe-local-storage.ts";
import { userStorageKey } from "#www/foundations/storage/user-storage-key.ts";
import type { ComposeFields } from "#www/state/slices/compose.ts";

export interface UnsavedText {
  readonly text: string;
  readonly mentions: readonly MentionRecord[];
  /** The message that is edited, "0" for a new one. */
  readonly editedId: string;
  /** What it answers; a draft keeps only words. */
  readonly answered?: Pick<ComposeFields, "messagesKeys" | "selectionForQuote"> | undefined;
  /** Milliseconds. */
  readonly date: number;
}

const getKey = (userId: string, chatId: string) => userStorageKey(`${userId}/${chatId}`, "unsaved-text");

/**
 * The words in a composer as they stand. Page storage is written at once, so that they are there again
 * when the page went down before it could save a draft.
 */
export const unsavedText = {
  read: (userId: string, chatId: string) => safeLocalStorage.getJsonItem<UnsavedText>(getKey(userId, chatId)),
  write: (userId: string, chatId: string, value: UnsavedText) =>
    safeLocalStorage.setJsonItem(getKey(userId, chatId), value),
  remove: (userId: string, chatId: string) => safeLocalStorage.removeItem(getKey(userId, chatId)),
};
