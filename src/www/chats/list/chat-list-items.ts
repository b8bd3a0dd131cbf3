/*
 * Builds the rows of chat lists from the state and hands the list column the same array while
 * nothing in it changed. buildChatListItems joins pinned, regular, recent and recommended rows,
 * takes out regular rows that are pinned already and can number the first ones for hot keys.
 * getMainChatListItems chooses the options for the column and compares the outcome with its last
 * one. Rows may be shared between lists and are compared by identity, so a changed row is a copy
 * and the original stays as it was.
 */
import isEqual from "fast-deep-equal";
import { isChatMember } from "#www/chats/model/chat-model.ts";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getCurrentFolderId } from "#www/chats/selectors/folder-selectors.ts";
import { isCompactChatList } from "#www/chats/selectors/local-settings-selectors.ts";
import { forEachThreadInScope } from "#www/chats/selectors/thread-selectors.ts";
import { getCurrentUser, isRecommendedChatsEnabled } from "#www/chats/selectors/user-selectors.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { isFoldersEnabled } from "#www/state/flags/folder-flags.ts";
import { getChatOrganizationIds } from "#www/state/metastore/chat-organizations.ts";
import type { RootState } from "#www/state/types.ts";
import { type ChatListItem, ChatListRowType } from "./chat-list-item.ts";
import type { ChatListOptions, SelectedFolder } from "./chat-list-options.ts";
import { ListedChats, makeChatRow } from "./listed-chats.ts";
import { getFolderChats, getPinnedChatItems } from "./pinned-chats.ts";
import { getRecentSearchRows } from "./recent-search-rows.ts";
import { getRecommendedRows } from "./recommended-rows.ts";
import { getSpecialRows, mergeSpecialRows } from "./special-rows.ts";

type Items = readonly ChatListItem[];

const noItems: Items = [];
const byTime = (a: ChatListItem, b: ChatListItem) => b.time - a.time;

function getThreadRows(state: RootState, { compact = false, withMarkers = false }: ChatListOptions): ChatListItem[] {
  const rows: ChatListItem[] = [];
  forEachThreadInScope(state, (thread, parent) => {
    const registry = state.messages.chats.get(thread.chat_id);
    const last = registry?.lastKnownTimestamp ?? 0;
    // A thread needs a message later than the start of its history. Both times fall back to 0, so
    // a thread without a registry entry gets no row.
    if (isChatMember(thread, parent) && last > (registry?.historyStartTs ?? 0)) {
      rows.push(makeChatRow(state, thread.chat_id, last, { compact, withMarkers }));
    }
    return undefined;
  });
  return rows.sort(byTime);
}

function getRegularRows(state: RootState, options: ChatListOptions, listedChats: ListedChats): Items {
  const { chatListFilter, compact = false, getTime, includeOnlyThreads, selectedFolder, withMarkers = false } = options;
  // A named folder without known chats gives an empty list. Without this check the filter below
  // would be skipped and the folder would show every chat.
  if (selectedFolder && "folderId" in selectedFolder && !getFolderChats(state, selectedFolder)) {
    return noItems;
  }
  let items: Items = includeOnlyThreads
    ? getThreadRows(state, options)
    : mergeSpecialRows(listedChats.get(state, { compact, withMarkers }), getSpecialRows(state, options));
  // Undefined means that no folder narrows the list, which is different from a folder with an
  // empty set.
  const folderChats = getFolderChats(state, selectedFolder);
  if (folderChats) {
    items = items.filter(({ id }) => folderChats.has(id));
  }
  if (chatListFilter) {
    // A row whose id has no chat record is dropped here too, since the filter needs a chat to
    // judge.
    items = items.filter(({ id }) => {
      const chat = getChat(state, id);
      return !!chat && chatListFilter(chat, state);
    });
  }
  // The rows are copied because the originals may belong to other lists; the new times then
  // require a new sort.
  return getTime ? items.map(item => ({ ...item, time: getTime(item.id, item.time) })).sort(byTime) : items;
}

/** The open chat on top, when no row shows it because the user has not joined it. */
function getUnjoinedRow(state: RootState, options: ChatListOptions, rows: readonly Items[]): Items {
  const { chatListFilter, compact = false, selectedChatId, selectedFolder, withMarkers = false } = options;
  // The order matters for cost: the rows are searched last, after the cheap checks on the options.
  // Threads and chats outside the current organisation get no such row; without a current user the
  // organisation is not checked.
  const isWanted =
    !!selectedChatId &&
    !chatListFilter &&
    !(selectedFolder && "folderId" in selectedFolder) &&
    !!getChat(state, selectedChatId) &&
    !getChat(state, selectedChatId)?.threadData &&
    (!getCurrentUser(state) || getChatOrganizationIds(state, selectedChatId).includes(getCurrentOrgId(state))) &&
    !rows.some(items => items.some(({ id }) => id === selectedChatId));
  return isWanted ? [makeChatRow(state, selectedChatId, Number.POSITIVE_INFINITY, { compact, withMarkers })] : noItems;
}

const hotKeyTypes: ReadonlySet<ChatListRowType> = new Set([
  ChatListRowType.CHAT,
  ChatListRowType.RECOMMENDED_CHAT,
  ChatListRowType.PROMO_CHAT,
]);
const maxHotKeys = 9;
/**
 * Holds one numbered copy for each source row, and lets it go together with that row.
 */
const numberedRows = new WeakMap<ChatListItem, ChatListItem>();

/** A row keeps its numbered copy as long as it keeps its number. */
function numberRow(item: ChatListItem, hotKeyIndex: number): ChatListItem {
  const known = numberedRows.get(item);
  // Moving from number 2 to 3 makes a new copy, while keeping 2 returns the same object, so a
  // comparison by identity sees no change.
  if (known?.hotKeyIndex === hotKeyIndex) {
    return known;
  }
  const numbered = { ...item, hotKeyIndex };
  numberedRows.set(item, numbered);
  return numbered;
}

/**
 * Writes into the array it is given, so that has to be a new one; the rows themselves are
 * replaced, not changed.
 */
function setHotKeys(items: ChatListItem[]): void {
  let used = 0;
  for (const [place, item] of items.entries()) {
    if (hotKeyTypes.has(item.type)) {
      used += 1;
      items[place] = numberRow(item, used);
    }
    // Rows after the ninth numbered one stay without a number, and the rest of a long list need
    // not be walked.
    if (used === maxHotKeys) {
      return;
    }
  }
}

/**
 * For callers that bring no ListedChats of their own; the list column uses a separate one.
 */
const sharedList = new ListedChats();

/** Rows in display order: pinned chats, the chats by time, recent searches, recommended chats. */
export function buildChatListItems(
  state: RootState,
  options: ChatListOptions = {},
  listedChats: ListedChats = sharedList,
): Items {
  const { compact = false, includePinnedChats = true, includeRegularChats = true, selectedFolder } = options;
  const isSignedIn = !!getCurrentUser(state);
  // Stays undefined for the main folder, which then takes the main pins below.
  const folderId = selectedFolder && "folderId" in selectedFolder ? selectedFolder.folderId : undefined;

  const pinned =
    isSignedIn && includePinnedChats
      ? getPinnedChatItems(state, folderId ? { type: "folder", folderId } : { type: "main" }, options)
      : noItems;
  // With a and c pinned, regular rows c, b, a shrink to b, so no chat stands in the list twice.
  const pinnedIds = new Set(pinned.map(({ id }) => id));
  const found = isSignedIn && includeRegularChats ? getRegularRows(state, options, listedChats) : noItems;
  const regular = pinnedIds.size > 0 ? found.filter(({ id }) => !pinnedIds.has(id)) : found;
  // Told before the other parts are added: an open chat without membership or a recommended chat
  // does not make hasChats true.
  options.metaInfoCallback?.({ hasChats: pinned.length + regular.length > 0 });

  const unjoined = options.includeSelectedChatWithoutMembership
    ? getUnjoinedRow(state, options, [pinned, regular])
    : noItems;
  const recent = isSignedIn && options.includeRecentSearch ? getRecentSearchRows(state, compact) : noItems;
  const recommended =
    isSignedIn && options.includeRecommendedChats && !options.chatListFilter
      ? getRecommendedRows(state, compact)
      : noItems;

  // Always a new array, which lets setHotKeys write into it without touching the lists the rows
  // came from.
  const items = [...pinned, ...unjoined, ...regular, ...recent, ...recommended];
  if (options.setHotKeys) {
    setHotKeys(items);
  }
  return items;
}

const mainList = new ListedChats();
/**
 * One result for the whole module: a call with other options replaces it, and the next call is
 * compared with that.
 */
let lastMainItems: Items = noItems;

export interface MainListOptions {
  selectedChatId?: string | undefined;
  metaInfoCallback?: (info: { hasChats: boolean }) => void;
}

/** The list column. The same array comes back while no row changed. */
export function getMainChatListItems(
  state: RootState,
  { selectedChatId, metaInfoCallback }: MainListOptions = {},
): Items {
  const folderId = getCurrentFolderId(state);
  const selectedFolder: SelectedFolder = folderId ? { folderId } : { mainFolder: true };
  const user = getCurrentUser(state);
  // The folder chosen here is handed on only if folders are enabled; recommended chats and the row
  // for an unjoined chat appear only outside a folder.
  const items = buildChatListItems(
    state,
    {
      withMarkers: true,
      includeSeparator: true,
      selectedChatId,
      includeRecommendedChats:
        !folderId && state.localSettings.recommendedChats && !!user && isRecommendedChatsEnabled(state, user),
      includeSelectedChatWithoutMembership: !folderId,
      setHotKeys: !getExperimentFlag(state, "disableNavigation", false),
      compact: isCompactChatList(state),
      selectedFolder: isFoldersEnabled(state) ? selectedFolder : undefined,
      ...(metaInfoCallback && { metaInfoCallback }),
    },
    mainList,
  );
  // The cheap identity check comes first, and a deep comparison runs only for rows that were made
  // anew. One row more or less, or a different order, makes it a new list.
  const isSame =
    items.length === lastMainItems.length &&
    items.every((item, place) => item === lastMainItems[place] || isEqual(item, lastMainItems[place]));
  // The old array is kept when the rows are equal, so callers can tell by identity alone that
  // nothing has to be drawn again.
  lastMainItems = isSame ? lastMainItems : items;
  return lastMainItems;
}
