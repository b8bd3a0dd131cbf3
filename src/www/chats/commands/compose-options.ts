/*
 * Switches the settings around a message being composed: importance, silence, link preview, what
 * it quotes, and suggestions. The toggles read the current value from the store and dispatch its
 * opposite. Nearly all of it is kept per chat in the compose state, while the toolbar's visibility
 * goes to the local settings and so holds for no particular chat.
 */
import { NotificationBehaviour } from "#shared/protocol/wire-enums.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { isEditorToolbarVisible } from "#www/chats/selectors/local-settings-selectors.ts";
import type { SuggestType } from "#www/foundations/suggest/suggest-type.ts";
import { ComposeMode, composeActions } from "#www/state/slices/compose.ts";
import { updateLocalSettings } from "#www/state/sync/local-settings.ts";
import type { AppThunk } from "#www/state/types.ts";

/** How the next message is sent, beside what it says. */
export const toggleComposeImportant =
  (chatId: string): AppThunk =>
  (dispatch, getState) => {
    dispatch(composeActions.update({ chatId, important: !getCompose(getState(), chatId).important }));
  };

export const toggleComposeSilent =
  (chatId: string): AppThunk =>
  (dispatch, getState) => {
    // Anything but MUTED counts as not silent, an unset value included, so the first toggle mutes.
    const isSilent = getCompose(getState(), chatId).notificationBehaviour === NotificationBehaviour.MUTED;
    const notificationBehaviour = isSilent ? NotificationBehaviour.DEFAULT : NotificationBehaviour.MUTED;
    dispatch(composeActions.update({ chatId, notificationBehaviour }));
  };

export const toggleEditorToolbar = (): AppThunk => (dispatch, getState) => {
  void dispatch(updateLocalSettings({ textEditorToolbarVisible: !isEditorToolbarVisible(getState()) }));
};

/**
 * A plain action and no thunk, since it needs nothing from the state; it only switches the preview
 * off.
 */
export const disableUrlPreview = (chatId: string) => composeActions.update({ chatId, urlPreviewDisabled: true });

/** Drops what the composer answers or forwards; an edit gives back what stood there before. */
export const cancelQuote =
  (chatId: string, previousMode: ComposeMode = ComposeMode.NEW): AppThunk =>
  (dispatch, getState) => {
    if (getCompose(getState(), chatId).mode === ComposeMode.EDIT) {
      dispatch(composeActions.clear({ chatId, restorePrevState: true }));
    } else {
      // EDIT is not a mode to return to here, because the message to edit is cleared in the same
      // update; NEW takes its place.
      const mode = previousMode === ComposeMode.EDIT ? ComposeMode.NEW : previousMode;
      const nothing = { messagesKeys: undefined, sharedAsset: undefined, selectionForQuote: undefined };
      dispatch(composeActions.update({ chatId, mode, ...nothing }));
    }
  };

export const resetSuggestions =
  (chatId: string, kind?: SuggestType): AppThunk =>
  (dispatch, getState) => {
    const { suggestions = [] } = getCompose(getState(), chatId);
    // Without a kind all suggestions go; with one, only those of that type.
    const left = kind ? suggestions.filter(({ type }) => type !== kind) : [];
    // Dispatches only if something was dropped: 3 suggestions with 1 of the kind leave 2, and 2 <
    // 3 updates; with none of the kind 3 < 3 is false.
    if (left.length < suggestions.length) {
      dispatch(composeActions.update({ chatId, suggestions: left }));
    }
  };
