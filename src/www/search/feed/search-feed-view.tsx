/*
 * Draws the body of the global search: the zero screen while the term is empty, a virtual list of
 * results otherwise. Both sit inside one `ListKeyboardNavigation`, which gets the controller of
 * the one on screen, so the arrow keys work in either. Keys that the navigation does not take
 * bubble up to the section, where `leave` hands control back through `onLeave`. What is drawn
 * follows from the props, apart from the history, which the zero screen reads from the store.
 */
import { type KeyboardEvent, type ReactNode, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getSearchRowKey, type SearchRow } from "#www/search/model/search-result.ts";
import { SearchItemContainer } from "#www/search/views/search-item-container.tsx";
import { useSearchRowHeights } from "#www/search/views/use-search-row-heights.ts";
import { LegacyEmptyList } from "#www/shell/components/lists/legacy-empty-list.tsx";
import { ListHeader } from "#www/shell/components/lists/list-header.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { VirtualList } from "#www/uikit/kit/virtual-list/virtual-list.tsx";
import type { RowQuery, VirtualListHandle } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import {
  ListKeyboardNavigation,
  type ListNavigationController,
} from "#www/uikit/services/focus/list-keyboard-navigation.tsx";
import type { HotkeyName } from "#www/uikit/services/hotkeys/hotkey-table.ts";
import { SearchZeroScreen } from "./search-zero-screen.tsx";
import "./search-feed.css";

const block = appBlock("search-feed");

interface SearchFeedViewProps {
  /** Shown before anything is typed. */
  contacts: readonly UserRecord[];
  /**
   * Headings and results in one flat list, in the order in which they are drawn.
   */
  rows: readonly SearchRow[];
  term: string;
  isFetching: boolean;
  isFetched: boolean;
  /**
   * Only chooses the text of the empty view; rows that are present are drawn regardless.
   */
  hasFailed: boolean;
  /**
   * The container sets this only while the search field has the focus; undefined leaves the feed
   * without a hotkey to enter it.
   */
  activationHotKey: HotkeyName | undefined;
  onLeave: () => void;
}

/**
 * Headings lack the focus-forwarding mark that result rows carry. Only a heading at index 0 is
 * drawn as the first one; later headings follow other rows.
 */
const renderRow = ({ item, index }: RowQuery<SearchRow>): ReactNode =>
  item.entity === "delimiter" ? (
    <li>
      <ListHeader size="large" borderless isFirst={index === 0} text={i18n(item.textKey)} />
    </li>
  ) : (
    <li data-forward-focus-to-child>
      <SearchItemContainer item={item} highlightActiveChat />
    </li>
  );

const NothingFound = () => (
  <LegacyEmptyList
    title={i18n("common.search_not_found")}
    description={i18n("common.search_not_found_secondary_text")}
  />
);

/** A search that could not be made says so; it must not look like one that found nothing. */
const SearchFailed = () => <LegacyEmptyList title={i18n("error.request")} />;

export function SearchFeedView(props: SearchFeedViewProps) {
  const { contacts, rows, term, isFetching, isFetched, hasFailed, activationHotKey, onLeave } = props;
  const list = useRef<VirtualListHandle<SearchRow>>(null);
  // Kept apart from `list` because the two views are mounted by turns, and the ref of the absent
  // one is null.
  const zeroScreen = useRef<ListNavigationController>(null);
  const getRowHeight = useSearchRowHeights();
  // Both candidates are defined at module level, so the component type stays the same between
  // renders and React does not mount the view anew.
  const EmptyView = hasFailed ? SearchFailed : NothingFound;
  const leave = (event: KeyboardEvent) => {
    // The list has taken every other step upwards for itself.
    if (event.key !== "Escape" && event.key !== "ArrowUp") return;
    // The event ends here, so that a handler further up does not act on the same Escape or ArrowUp
    // a second time.
    event.preventDefault();
    event.stopPropagation();
    onLeave();
  };
  // The term alone picks the view, so rows passed with an empty term are not drawn. During a first
  // search the loader shows, as there are no rows yet; the empty view waits for `isFetched` and so
  // cannot announce a missing result too early.
  return (
    <ListKeyboardNavigation
      enabled
      controllerRef={term === "" ? zeroScreen : list}
      activationHotKeyName={activationHotKey}
      baseTabIndex={TabIndexSlot.SEARCH_LIST}
    >
      {ref => (
        <section
          ref={ref}
          className={block({ visible: true })}
          onKeyDown={leave}
          aria-label={`${i18n("common.search_results")} ${i18n("common.list_navigation_suggest")}`}
        >
          {term === "" ? (
            <SearchZeroScreen ref={zeroScreen} contacts={contacts} />
          ) : (
            <>
              {/* What was found before stays readable while the next answer is on its way. */}
              <Loader visible={isFetching && rows.length === 0} transparent ARIALabel={i18n("common.search")} />
              <VirtualList
                ref={list}
                items={rows}
                getKey={getSearchRowKey}
                getRowHeight={getRowHeight}
                renderRow={renderRow}
                renderEmpty={isFetched ? () => <EmptyView /> : undefined}
                emptyFullscreen
                ARIALive="polite"
                tabIndex={TabIndexSlot.SEARCH_LIST}
              />
            </>
          )}
        </section>
      )}
    </ListKeyboardNavigation>
  );
}
