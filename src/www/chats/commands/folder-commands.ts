/*
 * Selects, creates, edits, reorders and deletes chat folders. Changes are handed to changeFolders
 * or changeFolder as functions from the present folders to the next ones, so they build on what is
 * there when they run. The selected folder is kept apart from these, in the chat list slice. An
 * optional `hit` is called before the change is dispatched, so it tells of the attempt and not of
 * the outcome.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { generateUuid } from "#shared/random/random-id.ts";
import { moveItem } from "#shared/values/collections.ts";
import type { CustomFolderRecord, MainFolderRecord } from "#www/chats/model/folder-model.ts";
import { chatsPorts } from "#www/chats/ports.ts";
import { getCurrentFolderId, getCustomFolder, getFolderChatIds } from "#www/chats/selectors/folder-selectors.ts";
import type { UiHit } from "#www/foundations/ui-logger/ui-logger.tsx";
import { chatListActions } from "#www/state/slices/chat-list.ts";
import type { AppThunk } from "#www/state/types.ts";
import { changeFolder, changeFolders, dropForeignPins, isChatInFolder } from "./change-folders.ts";
import { markChatSeen } from "./read-state.ts";

type Kept = AppThunk<Promise<boolean>>;

/**
 * The main folder has no id of its own here: undefined as the selected folder stands for it.
 */
export const selectMainFolder =
  (hit?: UiHit): AppThunk =>
  dispatch => {
    hit?.("select_folder", { main: true });
    dispatch(chatListActions.setFolder(undefined));
  };

export const selectFolder =
  ({ id }: Pick<CustomFolderRecord, "id">, hit?: UiHit): AppThunk =>
  dispatch => {
    hit?.("select_folder", { id });
    dispatch(chatListActions.setFolder(id));
  };

/**
 * What a caller may set. The id is generated on creation and the pins start out empty, so neither
 * can be overwritten through an edit.
 */
export type FolderValues = Omit<CustomFolderRecord, "id" | "pinned_chat_ids">;

export const createFolder =
  (values: FolderValues, hit?: UiHit): Kept =>
  dispatch => {
    const folder: CustomFolderRecord = { ...values, id: generateUuid(), pinned_chat_ids: [] };
    hit?.("create_folder", { id: folder.id });
    // A new folder goes to the end of the list.
    return dispatch(changeFolders(folders => ({ ...folders, custom_folders: [...folders.custom_folders, folder] })));
  };

export const updateFolder =
  (folderId: string, values: Partial<FolderValues>, hit?: UiHit): Kept =>
  (dispatch, getState) => {
    hit?.("edit_folder", { id: folderId });
    // The pins are checked against the merged folder, after the new values are laid over the old
    // ones, since it is the new rules that decide which pins still belong.
    return dispatch(changeFolder(folderId, folder => dropForeignPins(getState(), { ...folder, ...values })));
  };

export const updateMainFolder =
  (mainFolder: MainFolderRecord, hit?: UiHit): Kept =>
  dispatch => {
    hit?.("edit_folder", { main: true });
    // The main folder is replaced as a whole, not merged, so the caller passes the complete
    // record.
    return dispatch(changeFolders(folders => ({ ...folders, main_folder: mainFolder })));
  };

/** The folder takes the place of the other one. */
export const reorderFolders =
  (folderId: string, targetId: string, done?: () => void, hit?: UiHit): AppThunk<Promise<void>> =>
  async dispatch => {
    hit?.("reorder_folders", { id: folderId });
    await dispatch(
      changeFolders(folders => {
        // Positions are looked up in the list that the updater receives. With ids a, b, c, moving
        // a onto c calls moveItem with 0 and 2.
        const ids = folders.custom_folders.map(({ id }) => id);
        const moved = moveItem(folders.custom_folders, ids.indexOf(folderId), ids.indexOf(targetId));
        return { ...folders, custom_folders: moved };
      }),
    );
    // Runs whatever the change resolved to; only a rejection skips it.
    done?.();
  };

export const removeFolder =
  (folderId: string, hit?: UiHit): Kept =>
  async (dispatch, getState) => {
    hit?.("delete_folder", { id: folderId });
    // The selection falls back to the main folder before the removal, so the chat list does not
    // point at a folder that is gone. It stays there even if the removal does not go through.
    if (getCurrentFolderId(getState()) === folderId) {
      dispatch(chatListActions.setFolder(undefined));
    }
    // The id also leaves the exclusions of the main folder, which would otherwise keep naming a
    // deleted folder. Without a main folder record the value stays undefined.
    return dispatch(
      changeFolders(({ custom_folders, main_folder }) => ({
        custom_folders: custom_folders.filter(({ id }) => id !== folderId),
        main_folder: main_folder && {
          excluded_folder_ids: main_folder.excluded_folder_ids.filter(id => id !== folderId),
        },
      })),
    );
  };

export const confirmDeleteFolder =
  (folderId: string, hit?: UiHit, onDone?: () => void): AppThunk =>
  (dispatch, getState) => {
    // An unknown folder opens no popup, because its name is needed for the title.
    const folder = getCustomFolder(getState(), folderId);
    if (folder) {
      dispatch(
        chatsPorts.openConfirmPopup({
          head: i18n("folders.delete_confirm.title", { name: folder.name }),
          children: i18n("folders.delete_confirm.description"),
          confirmText: i18n("common.remove"),
          cancelText: i18n("folders.delete_confirm.cancel_button"),
          // `onDone` runs as soon as the removal is started and does not wait for its result.
          onConfirm: () => {
            void dispatch(removeFolder(folderId, hit));
            onDone?.();
          },
        }),
      );
    }
  };

export const markFolderSeen =
  (folderId: string, hit?: UiHit): AppThunk =>
  (dispatch, getState) => {
    hit?.("mark_folder_seen", { id: folderId });
    // The ids are collected once before the loop, so marking one chat as seen does not change
    // which chats are visited.
    for (const chatId of getFolderChatIds(getState(), folderId)) {
      dispatch(markChatSeen(chatId));
    }
  };

type IdList = "included_chat_ids" | "included_type_ids" | "excluded_chat_ids" | "excluded_type_ids";

/**
 * Builds a command that takes one id out of the given rule list. The folder's pins are checked
 * again afterwards, as its rules have changed.
 */
const dropFromFolder =
  (list: IdList) =>
  (folderId: string, id: string, hit?: UiHit): Kept =>
  (dispatch, getState) => {
    hit?.("edit_folder", { id: folderId });
    return dispatch(
      changeFolder(folderId, folder =>
        dropForeignPins(getState(), { ...folder, [list]: folder[list].filter(each => each !== id) }),
      ),
    );
  };

export const removeChatFromFolder = dropFromFolder("included_chat_ids");
export const removeTypeFromFolder = dropFromFolder("included_type_ids");
export const removeExcludedChatFromFolder = dropFromFolder("excluded_chat_ids");
export const removeExcludedTypeFromFolder = dropFromFolder("excluded_type_ids");

/** The last rule of a folder stays: without any it would take in nothing. */
export const canRemoveChatFromFolder = (folder: CustomFolderRecord, chatId: string): boolean =>
  folder.included_type_ids.length > 0 || folder.included_chat_ids.some(id => id !== chatId);

/** Takes the chat into the folder or out of it, whatever the folder's types say of it. */
export const toggleChatInFolder =
  (folderId: string, chatId: string, hit?: UiHit): Kept =>
  (dispatch, getState) => {
    const state = getState();
    // Membership is judged by the whole outcome of the folder's rules: a chat that is in only
    // through its type counts as inside too.
    const isInside = getFolderChatIds(state, folderId).includes(chatId);
    hit?.(isInside ? "remove_chat_from_folder" : "add_chat_to_folder", { id: folderId, chatId });
    return dispatch(
      changeFolder(folderId, folder => {
        // The chat is taken out of both lists first, so it ends up in one of them at most and
        // never twice.
        const unnamed = {
          ...folder,
          included_chat_ids: folder.included_chat_ids.filter(id => id !== chatId),
          excluded_chat_ids: folder.excluded_chat_ids.filter(id => id !== chatId),
        };
        // Adding a chat by name pushes no other chat out, so the pins need no check here.
        if (!isInside) {
          return { ...unnamed, included_chat_ids: [...unnamed.included_chat_ids, chatId] };
        }
        // Without its name in the lists the chat may still get in by type, and then it has to be
        // excluded explicitly. A chat that was in by name alone is out already, so
        // excluded_chat_ids stays without it.
        const isLeft = !isChatInFolder(state, unnamed, chatId);
        const excluded_chat_ids = isLeft ? unnamed.excluded_chat_ids : [...unnamed.excluded_chat_ids, chatId];
        return dropForeignPins(state, { ...unnamed, excluded_chat_ids });
      }),
    );
  };
