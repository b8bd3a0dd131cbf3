import type { CustomFolderRecord, OrgFolders } from "#www/chats/model/folder-model.ts";
import { makeFolderMeta, matchesFolder } from "#www/chats/model/folder-model.ts";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getChatBadge, isChatMutedById } from "#www/chats/selectors/conversation-selectors.ts";
import { getFoldersConfig } from "#www/chats/selectors/folder-selectors.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { changeBucket } from "./change-bucket.ts";

const noFolders: OrgFolders = { custom_folders: [] };

/** Changes the folders of the current organisation. */
export const changeFolders =
  (change: (folders: OrgFolders) => OrgFolders): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const orgId = getCurrentOrgId(getState());
    return dispatch(changeBucket("folders", data => ({ ...data, [orgId]: change(data?.[orgId] ?? noFolders) })));
  };

export const changeFolder = (
  folderId: string,
  change: (folder: CustomFolderRecord) => CustomFolderRecord,
): AppThunk<Promise<boolean>> =>
  changeFolders(folders => ({
    ...folders,
    custom_folders: folders.custom_folders.map(folder => (folder.id === folderId ? change(folder) : folder)),
  }));

export function isChatInFolder(state: RootState, folder: CustomFolderRecord, chatId: string): boolean {
  const chat = getChat(state, chatId);
  return (
    !!chat &&
    matchesFolder({
      chat,
      meta: makeFolderMeta(folder, getFoldersConfig(state).types),
      isChatRead: getChatBadge(state, chatId) === 0,
      isChatMuted: isChatMutedById(state, chatId),
      hasMention: !!state.metastore.mentions.byOrg.get(getCurrentOrgId(state))?.chats.has(chatId),
    })
  );
}

/** Chats that a folder no longer takes in are not pinned in it either. */
export const dropForeignPins = (state: RootState, folder: CustomFolderRecord): CustomFolderRecord => ({
  ...folder,
  pinned_chat_ids: folder.pinned_chat_ids.filter(chatId => isChatInFolder(state, folder, chatId)),
});
