/*
 * Keeps for each organisation which chats its main and custom folders hold, with their unread
 * counts. It works in two steps: the rules are rebuilt with empty folders when their inputs
 * change, and the contents are filled later in the same dispatch. The feedback flag `foldersMeta`
 * links them, making the second step go through all chats instead of the changed ones. The second
 * step reads unread counts and mentions, so both must be up to date before it runs.
 */
import { Map as ImmutableMap } from "immutable";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { isChatMuted } from "#www/chats/model/chat-unread-count.ts";
import { makeFolderMeta, matchesFolder } from "#www/chats/model/folder-model.ts";
import { isFoldersEnabled } from "#www/state/flags/folder-flags.ts";
import type { RootState } from "#www/state/types.ts";
import { getChatOrganizationIds, getOrganizationScope } from "./chat-organizations.ts";
import type { CustomFolderIndex, FolderChats, FolderIndex, UpdateToken } from "./metastore.ts";
import { type MetastoreUpdater, unite, withMetastore } from "./metastore-update.ts";

const noChats: FolderChats = ImmutableMap();

/**
 * Compared one by one by reference or value, so the order must be the same for both states. A new
 * user record counts as a change, since it may bring other organisations.
 */
const getFolderInputs = (state: RootState) => [
  isFoldersEnabled(state),
  state.buckets.folders?.version,
  state.buckets.folders?.data,
  state.users.get(state.authId),
  state.config.folders,
];

/** Starts the folders anew when their rules changed; their chats follow in `updateFolderContents`. */
export const updateFolderMetadata: MetastoreUpdater = (after, before, { $feedback }) => {
  const user = after.users.get(after.authId);
  if (!user || user.partial_info || !isFoldersEnabled(after)) return after;
  const old = getFolderInputs(before);
  if (getFolderInputs(after).every((input, index) => input === old[index])) return after;

  const byOrg = new Map<number, FolderIndex>();
  // Collected over all organisations, because the open folder may belong to any of them.
  const knownFolderIds = new Set<string>();
  for (const orgId of getOrganizationScope(user).ids) {
    const folders = after.buckets.folders?.data[orgId];
    const customFolders = new Map<string, CustomFolderIndex>();
    for (const folder of folders?.custom_folders ?? []) {
      knownFolderIds.add(folder.id);
      const meta = makeFolderMeta(folder, after.config.folders.types);
      customFolders.set(folder.id, { chats: noChats, meta, updateToken: undefined });
    }
    // An organisation without folder settings still gets an entry, as its main folder has to hold
    // its chats.
    byOrg.set(orgId, {
      main: { chats: noChats, excludedFolders: folders?.main_folder?.excluded_folder_ids, updateToken: undefined },
      customFolders: ImmutableMap(customFolders),
    });
  }
  // The folders are empty now, and without this flag only changed chats would be put back.
  $feedback.foldersMeta = true;
  const { currentFolderId } = after.chatList;
  // The open folder may be gone with the new rules, so the selection is dropped.
  if (currentFolderId !== undefined && !knownFolderIds.has(currentFolderId)) {
    after.chatList = { ...after.chatList, currentFolderId: undefined };
  }
  return withMetastore(after, { folders: { byOrg: ImmutableMap(byOrg) } });
};

/** Puts the chat into the folder, takes it out, or refreshes its count there. */
function placeChat(chats: FolderChats, chatId: string, isIn: boolean, counter: number): FolderChats {
  // The same map comes back when the chat was not in it. Callers take an identical map to mean
  // that nothing changed.
  if (!isIn) return chats.delete(chatId);
  // Setting a new entry with an equal count would make a new map and a needless update.
  return chats.get(chatId)?.counter === counter ? chats : chats.set(chatId, { counter });
}

interface PlacedChat {
  state: RootState;
  chatId: string;
  /** The chat is shown in this organisation. */
  isShown: boolean;
  hasMention: boolean;
  removedChatIds: Set<string>;
  updateToken: UpdateToken;
}

function placeInOrganization(index: FolderIndex, { state, chatId, ...place }: PlacedChat): FolderIndex {
  const { isShown, hasMention, removedChatIds, updateToken } = place;
  // A chat that is not shown here counts as missing, which takes it out of all folders of this
  // organisation.
  const chat = isShown ? state.chats.get(chatId) : undefined;
  const counter = state.metastore.unreadCounters.byChatId.get(chatId, 0);
  const isMuted = isChatMuted(state.buckets.chat_mutings?.data, chatId);

  let { customFolders, main } = index;
  for (const [folderId, folder] of index.customFolders) {
    const { meta } = folder;
    const isIn =
      chat !== undefined && matchesFolder({ chat, meta, isChatRead: counter === 0, isChatMuted: isMuted, hasMention });
    const chats = placeChat(folder.chats, chatId, isIn, counter);
    // An untouched folder keeps its old token, so only folders that changed look changed.
    if (chats === folder.chats) continue;
    if (!isIn) removedChatIds.add(chatId);
    customFolders = customFolders.set(folderId, { ...folder, chats, updateToken });
  }
  // Has to follow the loop, since it asks the custom folders as they are now. A chat that has just
  // left an excluded folder returns to the main one in the same pass.
  const isExcluded = main.excludedFolders?.some(folderId => customFolders.get(folderId)?.chats.has(chatId));
  const chats = placeChat(main.chats, chatId, chat !== undefined && !isExcluded, counter);
  if (chats !== main.chats) {
    if (!chats.has(chatId)) removedChatIds.add(chatId);
    main = { ...main, chats, updateToken };
  }
  // The same index is given back when nothing moved, so that the outer map stays the same too.
  return main === index.main && customFolders === index.customFolders ? index : { main, customFolders };
}

export const updateFolderContents: MetastoreUpdater = (after, before, { $feedback }) => {
  if (!isFoldersEnabled(after)) return after;
  const sets = [
    $feedback.addedChatIds,
    $feedback.changedChatIds,
    $feedback.removedChats,
    $feedback.changedUnreadCounterChatIds,
    $feedback.chatIdsWithOrganizationsChanged,
    $feedback.mentionsChanged,
    $feedback.mutingsChanged,
  ];
  if (!$feedback.foldersMeta && sets.every(set => set.size === 0)) return after;

  const updateToken = {};
  const byOrg = after.metastore.folders.byOrg.withMutations(next => {
    // After a rebuild the removed chats need no visit, because the new folders never held them.
    for (const chatId of $feedback.foldersMeta ? after.chats.keys() : unite(...sets)) {
      if (isThreadId(chatId)) continue;
      // The lookup may name the default organisation even for a chat that is gone, hence the
      // check.
      const shownIn = after.chats.has(chatId) ? getChatOrganizationIds(after, chatId) : [];
      // Includes the organisations from before, so that a chat that moved from one to another is
      // also taken out of the first.
      for (const orgId of new Set([...getChatOrganizationIds(before, chatId), ...shownIn])) {
        const index = next.get(orgId);
        if (!index) continue;
        // One set gathers the removals of an organisation over the whole dispatch, so an existing
        // set is extended and not replaced.
        const removedChatIds = $feedback.removedFromFolderChatIds.get(orgId) ?? new Set<string>();
        $feedback.removedFromFolderChatIds.set(orgId, removedChatIds);
        const hasMention = after.metastore.mentions.byOrg.get(orgId)?.chats.has(chatId) ?? false;
        const isShown = shownIn.includes(orgId);
        const place = { state: after, chatId, isShown, hasMention, removedChatIds, updateToken };
        next.set(orgId, placeInOrganization(index, place));
      }
    }
  });
  // `withMutations` returns the original map when no entry was altered.
  return byOrg === after.metastore.folders.byOrg ? after : withMetastore(after, { folders: { byOrg } });
};
