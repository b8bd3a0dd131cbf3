/*
 * Changes the pinned chats of the list that is currently in scope. Both commands pass changePinned
 * a function from the old ids to the new ones, and it applies that function to the folder's own
 * list or to the pinned_chats bucket. The promise carries the boolean result of that change, or
 * false when the limit stops it.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { moveItem } from "#shared/values/collections.ts";
import {
  type ChatListScope,
  getChatListScope,
  getFoldersConfig,
  getPinnedChatIds,
  isChatPinned,
} from "#www/chats/selectors/folder-selectors.ts";
import type { UiHit } from "#www/foundations/ui-logger/ui-logger.tsx";
import type { AppThunk } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { changeBucket } from "./change-bucket.ts";
import { changeFolder } from "./change-folders.ts";

type ChangeIds = (ids: readonly string[]) => string[];

/** A folder has pinned chats of its own. */
const changePinned = (scope: ChatListScope, change: ChangeIds): AppThunk<Promise<boolean>> =>
  scope.type === "folder"
    ? changeFolder(scope.folderId, folder => ({ ...folder, pinned_chat_ids: change(folder.pinned_chat_ids) }))
    : changeBucket("pinned_chats", data => ({ pinned_chats: change(data?.pinned_chats ?? []) }));

export const toggleChatPin =
  (chatId: string, hit?: UiHit): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const state = getState();
    const scope = getChatListScope(state);
    const isPinned = isChatPinned(state, scope, chatId);
    // The limit holds only for pinning: with a limit of 5 and 5 chats pinned, a sixth is refused,
    // while unpinning still works.
    if (!isPinned && getPinnedChatIds(state, scope).length >= getFoldersConfig(state).max_pinned_chats_per_folder) {
      toastService.show({ text: i18n("folders.pinned_chats_limit.toast") });
      return false;
    }
    hit?.(isPinned ? "unpin_chat" : "pin_chat", { chatId });
    return dispatch(
      changePinned(scope, ids => {
        // Taking the id out first keeps it from appearing twice: pinning c in [a, b] gives [c, a,
        // b], and so does pinning it in [a, b, c].
        const others = ids.filter(id => id !== chatId);
        return isPinned ? others : [chatId, ...others];
      }),
    );
  };

/** The chat takes the place of the other one. */
export const reorderPinnedChat =
  (chatId: string, targetChatId: string, hit?: UiHit): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    hit?.("reorder_pinned_chats", { chatId });
    // The positions are looked up in the list being changed. In [a, b, c], moving c to the place
    // of a calls moveItem with 2 and 0.
    return dispatch(
      changePinned(getChatListScope(getState()), ids => moveItem(ids, ids.indexOf(chatId), ids.indexOf(targetChatId))),
    );
  };
