/*
 * Builds the rows for the pinned chats of a list or folder, and finds the set of chats that a
 * folder narrows a list to. Pins come in from the folder selectors, pass the listing test of the
 * ordinary list and leave as chat rows marked as pinned, with an optional separator after them.
 */
import { isChatHidden } from "#www/chats/selectors/chat-selectors.ts";
import {
  type ChatListScope,
  getFolderIndex,
  getMainFolderIndex,
  getPinnedChatIds,
} from "#www/chats/selectors/folder-selectors.ts";
import type { FolderChats } from "#www/state/metastore/metastore.ts";
import type { RootState } from "#www/state/types.ts";
import { type ChatListItem, getSeparatorRow } from "./chat-list-item.ts";
import type { ChatListOptions, SelectedFolder } from "./chat-list-options.ts";
import { makeChatRow } from "./listed-chats.ts";
import { createListedTest } from "./listed-test.ts";

/** The chats of a folder; nothing where no folder narrows the list. */
export function getFolderChats(state: RootState, folder: SelectedFolder | undefined): FolderChats | undefined {
  if (!folder) {
    return undefined;
  }
  if ("folderId" in folder) {
    return getFolderIndex(state, folder.folderId)?.chats;
  }
  // Only excluded folders keep chats out of the main one.
  const main = getMainFolderIndex(state);
  return main?.excludedFolders?.length ? main.chats : undefined;
}

/** Pinned chats in the order that the user gave them. */
export function getPinnedChatItems(state: RootState, scope: ChatListScope, options: ChatListOptions): ChatListItem[] {
  const { chatListFilter, compact = false, includeSeparator, selectedChatId } = options;
  // A folder's own pins are held against that folder, whatever folder the options name.
  const folder = scope.type === "folder" ? { folderId: scope.folderId } : options.selectedFolder;
  const isListed = createListedTest(state);
  const scopeChats = getFolderChats(state, folder);
  const items = getPinnedChatIds(state, scope).flatMap(chatId => {
    // A pin may name a chat that the store does not hold; it gives no row. The open chat stays
    // even when hidden, but must still pass the folder, listing and filter tests.
    const chat = state.chats.get(chatId);
    const isShown =
      chat &&
      (!scopeChats || scopeChats.has(chatId)) &&
      isListed(chat) &&
      (!chatListFilter || chatListFilter(chat, state)) &&
      (chatId === selectedChatId || !isChatHidden(state, chat));
    // Time is 0 because the pin order decides here, not activity.
    return isShown ? { ...makeChatRow(state, chatId, 0, { compact, withMarkers: true }), pinned: true } : [];
  });
  return includeSeparator && items.length > 0 ? [...items, getSeparatorRow(compact)] : items;
}
