/*
 * Draws what the global search offers while its term is empty: recommended people, then the
 * history with a button that clears it. The people come in as a prop, while the history is read
 * from the store and vanishes as soon as it is empty. With no virtual list here to steer, the
 * screen gives the surrounding keyboard navigation a controller of its own, so that one path of
 * arrow keys covers both parts.
 */
import { type Ref, useImperativeHandle, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getRecentSearchEntities } from "#www/chats/selectors/recent-search.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { SearchItemContainer } from "#www/search/views/search-item-container.tsx";
import { ListHeader } from "#www/shell/components/lists/list-header.tsx";
import { recentSearchActions } from "#www/state/slices/recent-search.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import type { ListNavigationController } from "#www/uikit/services/focus/list-keyboard-navigation.tsx";
import { RecommendedContacts } from "./recommended-contacts.tsx";

/** What was found and opened lately. */
function SearchHistory({ isFirst }: { isFirst: boolean }) {
  const dispatch = useAppDispatch();
  const recent = useShallowSelector(getRecentSearchEntities);
  // Drops the heading and its button along with the rows, so pressing "Clear" removes the whole
  // section.
  if (recent.length === 0) return null;
  return (
    <section aria-label={i18n("common.recent_search")}>
      <ListHeader
        size="large"
        isFirst={isFirst}
        text={i18n("common.recent_search")}
        buttonText={i18n("common.clear")}
        onClick={() => dispatch(recentSearchActions.clear())}
        tabIndex={TabIndexSlot.SEARCH_LIST}
        uiLoggerScope="btn_clear"
      />
      <UiLoggerScope name="recent_search">
        {recent.map(({ item }) => (
          <SearchItemContainer
            key={item.entity === "chat" ? item.data.chat_id : item.data.guid}
            item={item}
            withoutMembersCount
            highlightActiveChat
          />
        ))}
      </UiLoggerScope>
    </section>
  );
}

interface SearchZeroScreenProps {
  contacts: readonly UserRecord[];
  /**
   * Receives the navigation controller and not the DOM element, which stays private in `screen`.
   */
  ref: Ref<ListNavigationController>;
}

/** Before anything is typed: people to write to, and what was opened from the search before. */
export function SearchZeroScreen({ contacts, ref }: SearchZeroScreenProps) {
  const screen = useRef<HTMLDivElement>(null);
  // Nodes are looked up at each call, so people and history rows that have come or gone are
  // accounted for. Of three people, the one at tab index 0 is kept and the two at -1 inside the
  // `ul` are left out. Outside a `ul` even -1 is kept, which lets the arrows reach history rows
  // that Tab skips.
  useImperativeHandle(ref, () => ({
    // Up and down lead past the people, of whom one is reached by Tab.
    getFocusableNodes: () => [
      ...(screen.current?.querySelectorAll<HTMLElement>("[tabindex]:not(ul [tabindex='-1'])") ?? []),
    ],
  }));
  // The history heading counts as first only when no people stand above it, so the screen never
  // has two first headings.
  return (
    <div ref={screen} className={appBlock("search-feed")("zero-screen")}>
      {contacts.length > 0 && <RecommendedContacts contacts={contacts} />}
      <SearchHistory isFirst={contacts.length === 0} />
    </div>
  );
}
