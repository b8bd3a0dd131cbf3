/*
 * Opens a row chosen in the global search and settles whether the search stays open. A message is
 * jumped to and the search is left as it is; a user or a chat is navigated to, added to the recent
 * searches, and the search is closed. `openFirstResult` regroups the stored results and hands the
 * first real row to `openSearchResult`.
 */
import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import type { UiHit } from "#www/foundations/ui-logger/ui-logger.tsx";
import { groupSearchResults } from "#www/search/model/group-search-results.ts";
import type { ChatResult, SearchResult } from "#www/search/model/search-result.ts";
import { recentSearchActions } from "#www/state/slices/recent-search.ts";
import { globalSearchKey, searchActions } from "#www/state/slices/search.ts";
import type { AppThunk } from "#www/state/types.ts";

const logParams = { source: "global_search" };

export function openSearchResult(result: SearchResult | undefined, hit?: UiHit): AppThunk {
  return (dispatch, getState) => {
    // Lets `openFirstResult` pass on what `find` returned without checking it.
    if (!result) return;
    if (result.entity === "message") {
      const { chatId, timestamp } = result.data;
      // The list stays, so that the next message found is one step away.
      dispatch(goToMessage({ chatId, timestamp, align: "top", hit }));
      return;
    }
    if (result.entity === "user") {
      navigateToChat({ guid: result.data.guid, logParams }, hit);
    } else {
      navigateToChat({ ...getChatTarget(result, isChatSubscribed(getState(), result.data.chat_id)), logParams }, hit);
    }
    dispatch(recentSearchActions.add(result));
    dispatch(searchActions.toggle(globalSearchKey, false));
  };
}

/** A chat that one has not joined yet opens through its link. */
function getChatTarget({ data }: ChatResult, isSubscribed: boolean) {
  // A chat not joined and without an invite hash still opens by its id. With the hash "h", a
  // subscriber gets `{ chatId }` and anyone else `{ inviteHash: "h" }`.
  return isSubscribed || !data.invite_hash ? { chatId: data.chat_id } : { inviteHash: data.invite_hash };
}

/** What stands at the top of the global search. */
export const openFirstResult =
  (hit?: UiHit): AppThunk =>
  (dispatch, getState) => {
    const state = getState();
    // Grouped rows include headings, so the first row may be a delimiter, which cannot be opened;
    // the `find` below skips it.
    const rows = groupSearchResults(state, state.search[globalSearchKey]?.results ?? {});
    dispatch(
      openSearchResult(
        rows.find(row => row.entity !== "delimiter"),
        hit,
      ),
    );
  };
