/*
 * Puts the sidebar column together. It reads the route, the layout, the readiness of the app and
 * one experiment flag, and hands `SidebarLayout` a render function for each piece. Those functions
 * receive readiness and visibility back from the layout component, which thus controls when a
 * piece is drawn. The search field and the search feed are separate pieces, so the state they
 * share is held here.
 */
import { useRef, useState } from "react";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { SearchFeedContainer } from "#www/search/feed/search-feed-container.tsx";
import { PartErrorBoundary } from "#www/shell/errors/part-error-boundary.tsx";
import { ChatListHeader } from "#www/shell/headers/chat-list-header.tsx";
import { HeaderButtons } from "#www/shell/headers/header-buttons.tsx";
import { useShellLayout } from "#www/shell/layout/use-shell-layout.ts";
import { useLocation } from "#www/shell/routing/use-location.ts";
import { useOpenChatId } from "#www/shell/routing/use-open-chat.ts";
import { selectAppReady } from "#www/shell/selectors.ts";
import { ChatListContainer } from "#www/sidebar/chat-list/chat-list-container.tsx";
import { isLegacySidebarVisible } from "#www/sidebar/model/is-legacy-sidebar-visible.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { GlobalSearchField } from "./global-search-field.tsx";
import { SidebarLayout } from "./sidebar-layout.tsx";
import { ThreadListEntrypoint } from "./thread-list-entrypoint.tsx";

/** Decides which pieces the column shows. */
export function SidebarContainer() {
  const location = useLocation();
  const openChatId = useOpenChatId();
  const messengerReady = useShallowSelector(selectAppReady);
  // The flag defaults to false, so the search field shows unless the experiment turns it off. The
  // header buttons stay either way.
  const disableGlobalSearch = useShallowSelector(state =>
    Boolean(getExperimentFlag(state, "disableGlobalSearch", false)),
  );
  const layout = useShellLayout(location.pathname);
  // Set by the search field and read by the search feed.
  const [isSearchInputFocused, setSearchInputFocused] = useState(false);
  // Lets the feed give focus back to the input when the user leaves the results. If the field is
  // not mounted the ref is null and nothing happens.
  const searchField = useRef<HTMLInputElement>(null);
  // Must come after the hooks above, since React needs the same hooks in every render. A
  // suppressed sidebar is unmounted altogether, unlike one that is only not visible.
  if (layout?.sidebarMode === "suppressed") return null;
  // If there is a layout, its mode alone decides visibility, and the path is consulted only
  // without one. On `CHATS_PATH` with no layout the column is therefore visible. The search feed
  // draws nothing until the app is ready, whereas the chat list is rendered before that and told
  // so. It has an error boundary of its own, so a failure while rendering it does not take down
  // the header and the search.
  return (
    <UiLoggerScope name="sidebar">
      <SidebarLayout
        visible={layout ? layout.sidebarMode === "visible" : isLegacySidebarVisible(location.pathname)}
        chatListVisible={layout?.chatListVisible}
        touchSidebarStack={layout?.isTouchSidebarStack}
        hideWhenInvisible={layout?.isTouchSidebarStack}
        messengerReady={messengerReady}
        renderChatListHeader={() => <ChatListHeader />}
        renderGlobalSearchEntrypoint={ready => (
          <UiLoggerScope name="global_search">
            {!disableGlobalSearch && (
              <GlobalSearchField
                inputRef={searchField}
                openChatId={openChatId}
                onFocus={() => setSearchInputFocused(true)}
                onBlur={() => setSearchInputFocused(false)}
              />
            )}
            <HeaderButtons messengerReady={ready} />
          </UiLoggerScope>
        )}
        renderSearchFeed={(ready, onResultVisibilityChange) =>
          ready && (
            <UiLoggerScope name="global_search">
              <SearchFeedContainer
                isSearchInputFocused={isSearchInputFocused}
                onResultVisibilityChange={onResultVisibilityChange}
                onLeave={() => searchField.current && focusManager.focus(searchField.current, {}, true)}
              />
            </UiLoggerScope>
          )
        }
        renderThreadListEntrypoint={shown => <ThreadListEntrypoint shown={shown} />}
        renderChatList={(ready, className, shown) => (
          <PartErrorBoundary name="chat-list">
            <ChatListContainer messengerReady={ready} className={className} shown={shown} />
          </PartErrorBoundary>
        )}
      />
    </UiLoggerScope>
  );
}
