/*
 * Reads chat folders and pinned chats for the current organisation. Folder records come from the
 * folders bucket, which getFoldersBucket hides while the feature is off, whereas the chats inside
 * a folder and their counters come from the metastore index. For the settings, ids are turned into
 * entities and then into items with avatars. For the list, getChatListScope and
 * getChatListSections decide which pins apply and where, and getPinnedChatIds reads them.
 */
import type { FolderTypeConfig } from "#config/backend-config-defaults.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import { type AvatarDescriptor, makeAvatar } from "#www/chats/model/avatar-model.ts";
import type { CustomFolderRecord, MainFolderRecord, OrgFolders } from "#www/chats/model/folder-model.ts";
import { isHelpDeskRobot } from "#www/chats/model/user-model.ts";
import { isFoldersEnabled, isPinChatInFoldersEnabled } from "#www/state/flags/folder-flags.ts";
import type { CustomFolderIndex, FolderIndex, MainFolderIndex } from "#www/state/metastore/metastore.ts";
import type { RootState } from "#www/state/types.ts";
import { getChatAvatar } from "./avatar-selectors.ts";
import { getCurrentOrgId } from "./chat-organizations.ts";
import { getChat, getChatTitle } from "./chat-selectors.ts";

/** Where a chat can be pinned: in the strip above the list, or in the list itself. */
export const PinPlace = { HEADER: "header", LIST: "list" } as const;
export type PinPlace = (typeof PinPlace)[keyof typeof PinPlace];

export type ChatListScope = { type: "main" } | { type: "folder"; folderId: string };

/**
 * The fallbacks are constants, so repeated reads return the same object and a comparison by
 * reference sees no change. They must not be modified.
 */
const noFolders: CustomFolderRecord[] = [];
const defaultMainFolder: MainFolderRecord = { excluded_folder_ids: [] };
const mainScope: ChatListScope = { type: "main" };

export const getFoldersConfig = (state: RootState) => state.config.folders;
export const getFolderTypeConfig = (state: RootState, type: string): FolderTypeConfig | undefined =>
  state.config.folders.types[type];

/**
 * Other reads of the bucket go through here, so switching folders off makes them all answer as if
 * no bucket had arrived.
 */
export const getFoldersBucket = (state: RootState) => (isFoldersEnabled(state) ? state.buckets.folders : undefined);
export const hasFoldersBucket = (state: RootState): boolean => !!getFoldersBucket(state);
export const getOrgFolders = (state: RootState): OrgFolders | undefined =>
  getFoldersBucket(state)?.data[getCurrentOrgId(state)];
export const getCustomFolders = (state: RootState): CustomFolderRecord[] =>
  getOrgFolders(state)?.custom_folders ?? noFolders;
/**
 * Undefined means that there is no bucket at all. A bucket without an entry for this organisation
 * gives a main folder that excludes nothing.
 */
export const getMainFolder = (state: RootState): MainFolderRecord | undefined =>
  hasFoldersBucket(state) ? (getOrgFolders(state)?.main_folder ?? defaultMainFolder) : undefined;
export const getCustomFolder = (state: RootState, folderId: string | undefined): CustomFolderRecord | undefined =>
  getCustomFolders(state).find(folder => folder.id === folderId);
export const getCurrentFolderId = (state: RootState): string | undefined => state.chatList.currentFolderId;
export const getMaxFoldersPerOrg = (state: RootState): number => getFoldersConfig(state).max_folders_per_org;
/**
 * The limit is counted per organisation: with a limit of 3, a third folder can be added (2 < 3)
 * but not a fourth.
 */
export const canCreateFolder = (state: RootState): boolean =>
  getCustomFolders(state).length < getMaxFoldersPerOrg(state);

const getOrgFolderIndex = (state: RootState): FolderIndex | undefined =>
  state.metastore.folders.byOrg.get(getCurrentOrgId(state));
export const getFolderIndex = (state: RootState, folderId: string): CustomFolderIndex | undefined =>
  getOrgFolderIndex(state)?.customFolders.get(folderId);
export const getMainFolderIndex = (state: RootState): MainFolderIndex | undefined => getOrgFolderIndex(state)?.main;
/**
 * Builds a new array on every call, so the result cannot be compared by reference.
 */
export const getFolderChatIds = (state: RootState, folderId: string): string[] => [
  ...(getFolderIndex(state, folderId)?.chats.keys() ?? []),
];
/**
 * Counts chats, not messages: counters of 5, 0 and 2 give 2. A folder without an index gives 0.
 */
export const countUnreadChatsInFolder = (state: RootState, folderId: string): number =>
  getFolderIndex(state, folderId)?.chats.count(entry => entry.counter > 0) ?? 0;

/** The types that a folder's settings offer: a folder cannot take in what is read, nor leave out what is not. */
export function getFolderFilterTypes(state: RootState, mode?: "include" | "exclude"): string[] {
  const left: Readonly<Record<string, readonly string[]>> = { include: ["read"], exclude: ["unread", "mentioned"] };
  // Without a mode the set starts empty, and only "support" can be dropped.
  const dropped = new Set(mode && left[mode]);
  // The support type is offered only if a help desk robot is among the known users.
  if (!state.users.some(isHelpDeskRobot)) {
    dropped.add("support");
  }
  // Filtering keeps the order that the configuration gives.
  return getFoldersConfig(state).types_list.filter(type => !dropped.has(type));
}

export const getFolderTypeName = (type: FolderTypeConfig): string =>
  i18n(`folders.chat_type.${type.i18n_key}`, null, undefined, type.name);

export interface FolderTypeEntity {
  entity: "type";
  data: FolderTypeConfig & { id: string };
}

export interface FolderChatEntity {
  entity: "chat";
  data: { chatId: string; name: string; private: boolean; unknown: boolean };
}

export function getFolderTypeEntity(state: RootState, type: string): FolderTypeEntity | undefined {
  const config = getFolderTypeConfig(state, type);
  // The name is set after the spread, so that the translated one replaces the one from the
  // configuration.
  return config && { entity: "type", data: { id: type, ...config, name: getFolderTypeName(config) } };
}

/**
 * A chat missing from the store still gets an entity, marked as unknown and with a placeholder
 * name, so that a folder can list it.
 */
export function getFolderChatEntity(state: RootState, chatId: string): FolderChatEntity {
  const chat = getChat(state, chatId);
  const name = chat ? getChatTitle(state, chatId) : i18n("folders.unknown_chat_name");
  return { entity: "chat", data: { chatId, name, private: !!chat?.private, unknown: !chat } };
}

export interface FolderItem<Entity> {
  item: Entity;
  avatar: AvatarDescriptor;
  entryType: "type" | "chat";
}

export const getFolderTypeItems = (state: RootState, types: readonly string[]): FolderItem<FolderTypeEntity>[] =>
  types.flatMap(type => {
    const item = getFolderTypeEntity(state, type);
    // Types that the configuration does not know are left out, so the result can be shorter than
    // the input. Chats, in contrast, keep one item per id.
    return item ? { item, avatar: makeAvatar(item.data.avatar_id, item.data.name, type), entryType: "type" } : [];
  });

export const getFolderChatItems = (state: RootState, chatIds: readonly string[]): FolderItem<FolderChatEntity>[] =>
  chatIds.map(chatId => ({
    item: getFolderChatEntity(state, chatId),
    avatar: getChatAvatar(state, chatId) ?? makeAvatar(undefined, i18n("folders.unknown_chat_name"), chatId),
    entryType: "chat",
  }));

export function getChatListScope(state: RootState): ChatListScope {
  const folderId = getCurrentFolderId(state);
  // With pinning in folders off, an open folder still gives the main scope, so pins are then read
  // from and compared with the main list.
  return folderId && isPinChatInFoldersEnabled(state) ? { type: "folder", folderId } : mainScope;
}

export function getChatListSections(state: RootState): PinPlace[] {
  const isInFolder = !!getCurrentFolderId(state);
  if (!isInFolder) {
    // Outside folders a chat can be pinned in both places; inside one there is a single place,
    // which the flag picks.
    return [PinPlace.LIST, PinPlace.HEADER];
  }
  return [isPinChatInFoldersEnabled(state) ? PinPlace.LIST : PinPlace.HEADER];
}

/**
 * The main list has its own bucket of pins, while a folder keeps them in its record. The flag is
 * checked again because the scope comes from the caller and need not stem from getChatListScope.
 * An unknown folder has no pins.
 */
export function getPinnedChatIds(state: RootState, scope: ChatListScope): readonly string[] {
  if (scope.type === "main") {
    return state.buckets.pinned_chats?.data.pinned_chats ?? [];
  }
  return isPinChatInFoldersEnabled(state) ? (getCustomFolder(state, scope.folderId)?.pinned_chat_ids ?? []) : [];
}

export const isChatPinned = (state: RootState, scope: ChatListScope, chatId: string): boolean =>
  getPinnedChatIds(state, scope).includes(chatId);
