/*
 * Asks for a chat and forwards messages, media or a text to it. `openForwardDialog` turns the
 * request into a `Forward`, reports it and opens the dialog. Typing dispatches a delayed search
 * whose results and status live in the store's `forward` slice; `useTargets` picks the known chats
 * or the found ones from there. A click on a row, or Enter in the search box, ends in `choose`,
 * which closes the dialog and sends.
 */
import { type KeyboardEvent, useEffect, useMemo, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getChatInviteLink } from "#www/chats/selectors/invite-link.ts";
import { getSearchListItem } from "#www/search/model/search-list-item.ts";
import { getSearchRowKey } from "#www/search/model/search-result.ts";
import { useSearchRowHeights } from "#www/search/views/use-search-row-heights.ts";
import { LegacyEmptyList } from "#www/shell/components/lists/legacy-empty-list.tsx";
import { SearchInput } from "#www/shell/components/search-input/search-input.tsx";
import { UserListItem } from "#www/shell/components/user-list-item/user-list-item.tsx";
import { forwardActions } from "#www/state/slices/forward.ts";
import { useAppDispatch, useAppSelector, useAppStore, useShallowSelector } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { VirtualList } from "#www/uikit/kit/virtual-list/virtual-list.tsx";
import type { VirtualListHandle } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { ListKeyboardNavigation } from "#www/uikit/services/focus/list-keyboard-navigation.tsx";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { type Forward, forwardToChat, makeForward, reportForwardBegun } from "./forward.ts";
import { getContentKinds } from "./forward-content.ts";
import { type ForwardTarget, filterFoundTargets, getKnownTargets } from "./forward-targets.ts";
import { searchForwardTargets } from "./search-targets.ts";
import "./forward-dialog.css";

const block = appBlock("forward-dialog");
/**
 * Passed as the input's debounce, so quick typing causes one search and not one per letter.
 */
const searchDelay = 300;

/**
 * Looks its own data up from the target, so only rows that are rendered pay for it. The shallow
 * comparison spares a render when the selector builds a new object with equal fields.
 */
function TargetRow({ target, onChoose }: { target: ForwardTarget; onChoose: (chatId: string) => void }) {
  // The `chatId` handed to `onChoose` comes from this item, as `chooseFirst` does it too; click
  // and Enter thus agree on the chat.
  const { chatId, guid, name, avatar, markers, text, organization, email } = useShallowSelector(
    state => getSearchListItem(state, target, false),
    [target],
  );
  return (
    <UserListItem
      chatId={chatId}
      guid={guid}
      name={name}
      fallbackAvatar={avatar}
      selfAsSavedMessages
      markers={markers}
      position={text}
      organization={organization}
      email={email}
      onClick={() => onChoose(chatId)}
    />
  );
}

/** The user's chats until a search has been answered, then what it found. */
function useTargets(forward: Forward): readonly ForwardTarget[] {
  const store = useAppStore();
  const { suggest, prevStatus } = useAppSelector(state => state.forward);
  // Depends on the forward alone, which stays the same object for the life of the dialog, so the
  // set of kinds is worked out once and keeps the memos below steady.
  const kinds = useMemo(() => getContentKinds(store.getState(), forward), [store, forward]);
  // The chats keep their places while one of them is looked for.
  const known = useMemo(() => getKnownTargets(store.getState(), kinds), [store, kinds]);
  // Runs again when new suggestions arrive. Both lists leave out by `kinds` what cannot take this
  // content.
  const found = useMemo(() => filterFoundTargets(store.getState(), suggest, kinds), [store, suggest, kinds]);
  // `requestStatus` would not do here: it turns to "progress" with the first search, and the known
  // chats would give way to results that are not there yet.
  return prevStatus === "idle" ? known : found;
}

interface TargetListProps {
  readonly targets: readonly ForwardTarget[];
  readonly onChoose: (chatId: string) => void;
}

/**
 * Shows the targets in a virtual list, with a message in place of the rows when there are none and
 * the search status has one to give.
 */
function TargetList({ targets, onChoose }: TargetListProps) {
  const status = useAppSelector(({ forward: { requestStatus } }) => requestStatus);
  // A search that could not be made must not look like one that found nothing.
  const emptyTextKey = { ok: "chatlist.not_found", error: "error.request", idle: "", progress: "" }[status];
  // A virtual list has to know the height of rows it has not drawn, so this must fit what
  // `TargetRow` renders.
  const getRowHeight = useSearchRowHeights();
  // Shared with the keyboard navigation, which needs the list's own handle because rows out of
  // view may have no element to focus.
  const list = useRef<VirtualListHandle<ForwardTarget>>(null);
  return (
    <ListKeyboardNavigation enabled controllerRef={list} activationHotKeyName="FocusOnFirstFoundedElement">
      {ref => (
        <section ref={ref} className={block("targets")} aria-label={i18n("common.search_result_users_and_chats")}>
          <VirtualList
            ref={list}
            items={targets}
            getKey={getSearchRowKey}
            getRowHeight={getRowHeight}
            renderRow={({ item }) => (
              <li data-forward-focus-to-child>
                <TargetRow target={item} onChoose={onChoose} />
              </li>
            )}
            renderEmpty={emptyTextKey ? () => <LegacyEmptyList title={i18n(emptyTextKey)} /> : undefined}
            emptyFullscreen
            ARIALive="polite"
            tabIndex={0}
          />
        </section>
      )}
    </ListKeyboardNavigation>
  );
}

/** Asks which chat gets it. */
function ForwardDialog({ forward }: { forward: Forward }) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { close } = useViewControls();
  const targets = useTargets(forward);
  const isSearching = useAppSelector(state => state.forward.requestStatus === "progress");
  // The suggestions are in the store and would outlast the dialog. The effect does nothing on
  // mount; its cleanup clears them on unmount, so the next forward does not begin with old
  // results.
  useEffect(() => () => void dispatch(forwardActions.clearSuggest()), [dispatch]);
  // The single way out with a choice, used by rows and by the Enter key.
  const choose = (chatId: string) => {
    close();
    dispatch(forwardToChat(chatId, forward));
  };
  // Enter takes the first target, but not while an input method is composing, when the key merely
  // confirms the characters.
  const chooseFirst = ({ key, currentTarget, nativeEvent }: KeyboardEvent<HTMLInputElement>) => {
    // Read at the key press and not from the last render, so the check sees the newest query. If
    // "ann" has been answered and the box already says "anna", the two differ and Enter does
    // nothing; before any search the status is "idle", and Enter does nothing either.
    const state = store.getState();
    const { query, requestStatus } = state.forward;
    // Until the words typed last are answered, somebody else stands first.
    const isAnswered = requestStatus === "ok" && query === currentTarget.value;
    // Undefined when the list is empty, which the condition below checks for.
    const [first] = targets;
    if (key === "Enter" && !nativeEvent.isComposing && isAnswered && first) {
      choose(getSearchListItem(state, first, false).chatId);
    }
  };
  // Three messages give the plural title with 3. A forward of a text or media alone has no message
  // keys and gets the general title.
  const { length } = forward.messagesKeys;
  const title = length > 0 ? i18n("chat.plural_forward_dialog_title", null, length) : i18n("common.forward");
  return (
    <ModalPanel title={title}>
      <div className={block()}>
        <SearchInput
          placeholder={i18n("chat.search_by_chat_name")}
          debounce={searchDelay}
          showLoader={isSearching}
          onKeyDown={chooseFirst}
          onFetch={query => void dispatch(searchForwardTargets(query))}
        />
        <TargetList targets={targets} onChoose={choose} />
      </div>
    </ModalPanel>
  );
}

/**
 * Takes whatever `makeForward` takes, so a new field in the request needs no change here.
 */
export function openForwardDialog(request: Parameters<typeof makeForward>[0]): void {
  const forward = makeForward(request);
  // Reported at opening, so a forward that the user gives up is counted as begun too.
  reportForwardBegun(forward);
  // The search box can be typed in at once thanks to `autofocus`. No close guard is given, as the
  // dialog holds nothing worth keeping.
  modalsManager.open({
    component: ForwardDialog,
    props: { forward },
    options: { fullscreen: false, autofocus: true },
  });
}

/** Sends others the link that leads to the channel. */
export const shareChannel =
  (chatId: string): AppThunk =>
  (_dispatch, getState) => {
    // The link travels as plain text, without message keys, so the dialog shows the general title.
    const text = getChatInviteLink(getChat(getState(), chatId));
    // A chat without an invite link opens no dialog.
    if (text) openForwardDialog({ text, source: "share_channel" });
  };
