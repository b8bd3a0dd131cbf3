/*
 * Draws a modal panel that searches the messages of one chat and jumps to the one chosen. The
 * store's search entry for `chatId` holds the term, the results and the loading flags: the field
 * writes the term there and starts `runSearch`, and the list is drawn from what comes back. The
 * entry is switched on by an effect after mounting and off again on unmounting, so rendering has
 * to cope with its absence. Enter in the field and a press on a row both end in `open`.
 */
import { useEffect, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { cancelSearch, hasSearchFailed, runSearch } from "#www/search/actions/run-search.ts";
import { getResultItems, type MessageResult } from "#www/search/model/search-result.ts";
import { chatListRowHeight } from "#www/shell/components/chat-list-item/chat-list-row-height.ts";
import { LegacyEmptyList } from "#www/shell/components/lists/legacy-empty-list.tsx";
import { SearchInput } from "#www/shell/components/search-input/search-input.tsx";
import { searchActions } from "#www/state/slices/search.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { VirtualList } from "#www/uikit/kit/virtual-list/virtual-list.tsx";
import type { VirtualListHandle } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { ListKeyboardNavigation } from "#www/uikit/services/focus/list-keyboard-navigation.tsx";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { useTypography } from "#www/uikit/services/typography/typography-table.ts";
import { MessageResultItem } from "./message-result-item.tsx";
import "./quick-access-panel.css";

const block = appBlock("quick-access-panel");
/**
 * Within one chat a row is known by its timestamp alone, so two results with the same timestamp
 * would share a key.
 */
const getKey = ({ data }: MessageResult) => String(data.timestamp);

/** Finds messages of one chat. What was found goes when the panel closes. */
export function QuickAccessPanel({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const { hit } = useUiLogger();
  const { close } = useViewControls();
  const getTabIndex = useGetTabIndex();
  const typography = useTypography();
  const list = useRef<VirtualListHandle<MessageResult>>(null);
  // Can be undefined, as on a first render: the effect that switches the entry on runs only after
  // it. That is why the code below reads it with `?.` and fallbacks.
  const search = useShallowSelector(state => state.search[chatId], [chatId]);

  // Runs again when `chatId` changes, closing the old entry before opening the new one. The cancel
  // comes first in the cleanup: it takes the request out of the pending map, so that its later
  // rejection does not dispatch `finish` for an entry already switched off.
  useEffect(() => {
    dispatch(searchActions.toggle(chatId, true));
    return () => {
      cancelSearch(chatId);
      dispatch(searchActions.toggle(chatId, false));
    };
  }, [dispatch, chatId]);

  // Only the messages are taken, since `runSearch` asks for nothing else when the scope is a chat.
  const results = search ? getResultItems<MessageResult>(search.results, "messages") : [];
  // Works from the chat id and the timestamp alone, so it needs nothing of the search entry, which
  // goes when the panel unmounts.
  const open = ({ timestamp }: MessageRecord) => {
    close();
    dispatch(goToMessage({ chatId, timestamp, align: "top", hit }));
  };
  const title = i18n(isThreadId(chatId) ? "chat_info.search_in_thread" : "chat_info.search_in_chat");
  // An answer without hits still carries empty lists, while a failed request leaves none;
  // `hasSearchFailed` goes by that difference to pick the message.
  const renderEmpty = () =>
    search && hasSearchFailed(search) ? (
      <LegacyEmptyList title={i18n("error.request")} />
    ) : (
      <LegacyEmptyList
        title={i18n("common.search_not_found")}
        description={i18n("common.search_not_found_secondary_text")}
      />
    );
  // Tab leads from the field (0) to the close button (1) and then to the list (2). The empty view
  // is handed over only once a search is fetched and there is a term, so a panel just opened does
  // not claim that nothing was found.
  return (
    <ModalPanel title={title} noHeader autoheight testTag="quick-access-panel">
      <div className={block()}>
        <div className={block("search")}>
          <SearchInput
            className={block("field")}
            value={search?.term ?? ""}
            placeholder={title}
            tabIndex={getTabIndex(0)}
            addonStart={<SpriteIcon id="search-outline" size="sm" color="secondary" />}
            showLoader={search?.isFetching ?? false}
            onInputUpdated={term => dispatch(searchActions.updateInputData(chatId, { term }))}
            onFetch={term => void dispatch(runSearch({ chatId, query: term.trim(), hit }))}
            onKeyDown={event => {
              // Enter opens the top row and does nothing while there are no results. With an input
              // method, as for Japanese, Enter may only confirm the word being composed;
              // `isComposing` keeps that press from opening a message.
              const [first] = results;
              if (event.key === "Enter" && first && !event.nativeEvent.isComposing) open(first.data);
            }}
            testTag="chat-search-input"
          />
          <SpriteIconButton
            iconId="close-outline"
            ARIALabel={i18n("common.close")}
            tabIndex={getTabIndex(1)}
            onClick={close}
            uiLoggerScope="btn_close"
          />
        </div>
        <ListKeyboardNavigation
          controllerRef={list}
          activationHotKeyName="FocusOnFirstFoundedElement"
          baseTabIndex={getTabIndex(2)}
        >
          {ref => (
            <section ref={ref} className={block("results")} aria-label={i18n("common.search_results")}>
              <VirtualList
                ref={list}
                items={results}
                getKey={getKey}
                getRowHeight={() => chatListRowHeight(typography, false)}
                renderRow={({ item }) => (
                  <li data-forward-focus-to-child>
                    <MessageResultItem message={item.data} onSelect={open} />
                  </li>
                )}
                renderEmpty={search?.isFetched && search.term ? renderEmpty : undefined}
                emptyFullscreen
                ARIALive="polite"
                tabIndex={getTabIndex(2)}
              />
            </section>
          )}
        </ListKeyboardNavigation>
      </div>
    </ModalPanel>
  );
}
