/*
 * Decides from experiment flags whether chat folders and their extras are available; a flag that
 * is not set counts as off.
 */
import { isAnonymousUser } from "#www/chats/model/user-model.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { isWorkspaceMode } from "#www/foundations/page/environment.ts";
import type { RootState } from "#www/state/types.ts";

export const isFoldersEnabled = (state: RootState): boolean =>
  Boolean(getExperimentFlag(state, "enableFolders", false)) &&
  !isWorkspaceMode() &&
  !isAnonymousUser(state.users.get(state.authId));

/**
 * The flag alone is not enough: in workspace mode or for an anonymous user this stays false with
 * it on.
 */
export const isFolderExcludeSectionEnabled = (state: RootState): boolean =>
  Boolean(getExperimentFlag(state, "enableFolderExcludeSection", false)) && isFoldersEnabled(state);

export const isPinChatInFoldersEnabled = (state: RootState): boolean =>
  Boolean(getExperimentFlag(state, "enablePinChatInFolders", false)) && isFoldersEnabled(state);
