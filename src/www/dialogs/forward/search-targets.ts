/*
 * Runs the search for forward targets and keeps its query, status and results in the forward
 * slice. An empty query clears the results without a request.
 */
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { forwardActions } from "#www/state/slices/forward.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

const mostResults = 10;

/** Looks for people and chats; the answer to an older question is dropped. */
export const searchForwardTargets =
  (query: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!query) {
      dispatch(forwardActions.clearSuggest());
      return;
    }
    // Reads the state anew after the request: if "an" was sent and the query is "ann" by then, the
    // answer to "an" changes nothing.
    const isAwaited = () => {
      const { query: latest, requestStatus } = getState().forward;
      return latest === query && requestStatus === "progress";
    };
    // The former suggestions are passed along, so they stay while the new request runs.
    dispatch(forwardActions.search({ suggest: getState().forward.suggest, query, requestStatus: "progress" }));
    try {
      const answer = await registryApi.search({ query, entities: ["users_and_chats"], limit: mostResults });
      const suggest = answer.users_and_chats?.items ?? [];
      if (isAwaited()) dispatch(forwardActions.search({ suggest, query, requestStatus: "ok" }));
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "searchForwardTargets" });
      // A failure is logged in any case, but empties the suggestions only if its query is still
      // the current one.
      if (isAwaited()) dispatch(forwardActions.search({ suggest: [], query, requestStatus: "error" }));
    }
  };
