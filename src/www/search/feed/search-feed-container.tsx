/*
 * Links the global search in the store to `SearchFeedView` and decides whether the feed is drawn
 * at all. The search entry, the history and the contacts together give `isOpen`, which is reported
 * to the parent and gates the rendering. Results are grouped into rows here, so the view receives
 * them ready to draw.
 */
import { useEffect, useMemo } from "react";
import { getRecentSearchEntities } from "#www/chats/selectors/recent-search.ts";
import { hasSearchFailed } from "#www/search/actions/run-search.ts";
import { groupSearchResults } from "#www/search/model/group-search-results.ts";
import { getGlobalSearch } from "#www/state/slices/search.ts";
import { useAppStore, useShallowSelector } from "#www/state/store-hooks.ts";
import { SearchFeedView } from "./search-feed-view.tsx";
import { useRecommendedContacts } from "./use-recommended-contacts.ts";

interface SearchFeedContainerProps {
  onResultVisibilityChange: (visible: boolean) => void;
  isSearchInputFocused: boolean;
  /** Back to the field. */
  onLeave: () => void;
}

/** Takes the place of the chat list while the global search is open. */
export function SearchFeedContainer(props: SearchFeedContainerProps) {
  const { onResultVisibilityChange, isSearchInputFocused, onLeave } = props;
  const store = useAppStore();
  const search = useShallowSelector(getGlobalSearch);
  // Selects a boolean instead of the list, so that this selector causes a render only when the
  // history becomes empty or stops being so.
  const hasHistory = useShallowSelector(state => getRecentSearchEntities(state).length > 0);
  const contacts = useRecommendedContacts();
  // With nothing to show before the first letter, the chat list stays.
  const isOpen = search !== undefined && (search.term !== "" || hasHistory || contacts.length > 0);
  // The cleanup also runs before each new report, so going from closed to open calls the callback
  // with false and then true. A callback with a new identity on every render would repeat this
  // each time.
  useEffect(() => {
    onResultVisibilityChange(isOpen);
    return () => onResultVisibilityChange(false);
  }, [isOpen, onResultVisibilityChange]);

  const results = search?.results;
  // State is read through `store` without subscribing, so the rows keep their grouping until the
  // results object changes.
  const rows = useMemo(() => (results ? groupSearchResults(store.getState(), results) : []), [results, store]);

  // Has to stay below the hooks, which React needs to run in the same order on every render.
  if (!search || !isOpen) return null;
  return (
    <SearchFeedView
      contacts={contacts}
      rows={rows}
      term={search.term}
      isFetching={search.isFetching}
      isFetched={search.isFetched}
      hasFailed={hasSearchFailed(search)}
      activationHotKey={isSearchInputFocused ? "FocusOnFirstFoundedElement" : undefined}
      onLeave={onLeave}
    />
  );
}
