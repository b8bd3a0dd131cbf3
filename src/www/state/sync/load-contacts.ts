/*
 * Asks the registry for the contacts and the recommended chats and puts each answer into the
 * store. Both thunks log a failed request as a warning and still resolve, so a caller may start
 * them without waiting or catching.
 */
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { recommendedChatsActions } from "#www/state/slices/recommended-chats.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

export const loadContacts = (): AppThunk<Promise<void>> => async dispatch => {
  try {
    dispatch(sharedActions.setContacts(await retry(() => registryApi.getContacts(), { cancelInOffline: true })));
  } catch (error) {
    logAppError(error, { level: "warn", source: "backend", sourceMethod: "loadContacts" });
  }
};

export const loadRecommendedChats = (): AppThunk<Promise<void>> => async dispatch => {
  // Asked once, without `retry`, so a single failure ends this run: the status then goes from
  // "progress" to "error".
  dispatch(recommendedChatsActions.setStatus("progress"));
  try {
    const { chats } = await registryApi.getRecommendedChats();
    dispatch(sharedActions.setRecommendedChats(chats));
  } catch (error) {
    dispatch(recommendedChatsActions.setStatus("error"));
    logAppError(error, { level: "warn", source: "backend", sourceMethod: "loadRecommendedChats" });
  }
};
