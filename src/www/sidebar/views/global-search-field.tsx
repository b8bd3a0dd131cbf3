/*
 * Runs the global search from its input field. The search lives in the store under one key, and
 * whether an entry exists there decides whether the search is open. Typing updates the term, and
 * the request follows after a pause or at once on Enter. Enter only records a wish, which is
 * fulfilled when the answer to the current term is there. A failed search waits for the connection
 * to open and is then asked again.
 */
import { type RefObject, useEffect, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { getCurrentChatId } from "#www/chats/navigation/navigate.ts";
import { connectionState, TransportStatus } from "#www/foundations/connection/connection-state.ts";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { openFirstResult } from "#www/search/actions/open-search-result.ts";
import { cancelSearch, hasSearchFailed, runSearch } from "#www/search/actions/run-search.ts";
import { SearchInput } from "#www/shell/components/search-input/search-input.tsx";
import { getGlobalSearch, globalSearchKey, searchActions } from "#www/state/slices/search.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { useAppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";

interface GlobalSearchFieldProps {
  inputRef: RefObject<HTMLInputElement | null>;
  openChatId?: string | undefined;
  onFocus: () => void;
  onBlur: () => void;
}

/** Opens the search with its history, asks as one types, and closes it again. */
export function GlobalSearchField({ inputRef, openChatId, onFocus, onBlur }: GlobalSearchFieldProps) {
  const dispatch = useAppDispatch();
  const { hit } = useUiLogger();
  const search = useShallowSelector(getGlobalSearch);

  const open = () => {
    // A search that is already open is left alone, so clicking into the field again does not
    // disturb its term.
    if (!search) dispatch(searchActions.updateInputData(globalSearchKey, { zeroScreenVisible: true }));
  };
  const close = () => {
    cancelSearch(globalSearchKey);
    dispatch(searchActions.toggle(globalSearchKey, false));
  };
  // With nothing asked for, the chat list comes back as soon as one goes on elsewhere.
  const closeIfEmpty = useEventCallback(() => {
    // Compares with the empty string on purpose: without an open search the term is undefined, and
    // there is nothing to close.
    if (search?.term === "") close();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another chat is what one goes on with
  useEffect(closeIfEmpty, [openChatId]);

  // Keeps the term as typed, while the query is sent trimmed. For `oak ` with a trailing space the
  // request says `oak`, but the comparison with the term in the store still matches.
  const askedTerm = useRef("");
  const isFirstWanted = useRef(false);
  const updateTerm = (term: string) => {
    // Whoever types on after Enter no longer wants the first result of the earlier term.
    isFirstWanted.current = false;
    dispatch(searchActions.updateInputData(globalSearchKey, { term, zeroScreenVisible: term === "" }));
  };
  const ask = (term: string) => {
    askedTerm.current = term;
    void dispatch(runSearch({ chatId: globalSearchKey, query: term.trim(), hit }));
  };
  const openFirst = () => {
    // Opens only after Enter, with an answer present, no request running and the term unchanged
    // since it was asked. If `oa` was asked and the field now says `oak`, the results still belong
    // to `oa` and nothing opens.
    if (!isFirstWanted.current || !search?.isFetched || search.isFetching || askedTerm.current !== search.term) return;
    // Taken back before opening, because this runs after every render and would otherwise open the
    // result again.
    isFirstWanted.current = false;
    dispatch(openFirstResult(hit));
  };
  // Whoever types fast has pressed Enter before the answer is there.
  useEffect(openFirst);
  const failedTerm = search && hasSearchFailed(search) ? search.term : undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: what failed is asked again as it was asked
  useEffect(() => {
    if (failedTerm === undefined) return;
    const askAgain = (status: TransportStatus) => status === TransportStatus.OPEN && ask(failedTerm);
    // Subscribed only while a failure stands. React calls the returned function when the failed
    // term changes or the field goes away.
    return connectionState.onStatusChanged.subscribe(askAgain);
  }, [failedTerm]);
  // Focus by itself does not open the search, so the hotkey has to do both.
  const enter = () => {
    open();
    if (inputRef.current) focusManager.setFocus(inputRef.current);
  };
  useAppHotkey({
    name: "GlobalSearchByF3",
    eventName: "keydown",
    isGlobal: true,
    preventDefault: true,
    listener: enter,
  });

  return (
    <SearchInput
      inputRef={inputRef}
      value={search?.term ?? ""}
      debounce={300}
      tabIndex={TabIndexSlot.GLOBAL_SEARCH_ENTRYPOINT}
      testTag="global-search"
      addonStart={<SpriteIcon id="search-outline" size="sm" color="secondary" />}
      addonEnd={
        search && (
          <SpriteIconButton
            iconId="close-outline"
            size="sm"
            paddingless
            ARIALabel={i18n("common.close")}
            tabIndex={TabIndexSlot.GLOBAL_SEARCH_ENTRYPOINT}
            uiLoggerScope="btn_close"
            onClick={close}
          />
        )
      }
      // Who only passes by with the Tab key keeps the chat list.
      onClick={open}
      onFocus={onFocus}
      onBlur={({ relatedTarget }) => {
        onBlur();
        // An empty search closes only when focus moves into the main area. Moving to the close
        // button or to the results leaves it open, and so does a blur without a new target.
        if (relatedTarget?.closest("main")) closeIfEmpty();
      }}
      showLoader={search?.isFetching ?? false}
      onInputUpdated={updateTerm}
      onFetch={ask}
      onKeyDown={event => {
        // While an input method is composing, Enter confirms the characters and must not open
        // anything.
        if (event.key === "Enter" && search?.term && !event.nativeEvent.isComposing) {
          isFirstWanted.current = true;
          // If this term was asked already, its answer may be there and no further render may
          // come, so it is tried right away. Otherwise the request goes out without waiting for
          // the 300 ms pause.
          if (askedTerm.current === search.term) openFirst();
          else ask(search.term);
        }
        // Without an open search Escape is not touched here and reaches the hotkeys outside the
        // field.
        if (event.key !== "Escape" || !search) return;
        event.stopPropagation();
        close();
        // Back to where one was: the open chat, if there is one.
        const chatId = getCurrentChatId();
        if (chatId) focusManager.autofocus({ scope: chatId, inputsPreferred: true, root: true });
        else event.currentTarget.blur();
      }}
    />
  );
}
