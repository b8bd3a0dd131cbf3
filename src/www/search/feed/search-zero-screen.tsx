import { i18n } from "#shared/i18n/i18n.ts";
import { getRecentSearchEntities } from "#www/chats/selectors/recent-search.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { SearchItemContainer } from "#www/search/views/search-item-container.tsx";
import { ListHeader } from "#www/shell/components/lists/list-header.tsx";
import { recentSearchActions } from "#www/state/slices/recent-search.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";

/** Before anything is typed: what was found and opened lately. */
export function SearchZeroScreen() {
  const dispatch = useAppDispatch();
  const recent = useShallowSelector(getRecentSearchEntities);
  if (recent.length === 0) return null;
  return (
    <div className={appBlock("search-feed")("zero-screen")}>
      <ListHeader
        size="large"
        isFirst
        text={i18n("common.recent_search")}
        buttonText={i18n("common.clear")}
        onClick={() => dispatch(recentSearchActions.clear())}
        tabIndex={0}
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
    </div>
  );
}
