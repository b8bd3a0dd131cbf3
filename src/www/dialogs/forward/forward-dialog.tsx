import { useEffect, useMemo, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getSearchListItem } from "#www/search/model/search-list-item.ts";
import { getSearchRowKey } from "#www/search/model/search-result.ts";
import { useSearchRowHeights } from "#www/search/views/use-search-row-heights.ts";
import { LegacyEmptyList } from "#www/shell/components/lists/legacy-empty-list.tsx";
import { SearchInput } from "#www/shell/components/search-input/search-input.tsx";
import { UserListItem } from "#www/shell/components/user-list-item/user-list-item.tsx";
import { forwardActions } from "#www/state/slices/forward.ts";
import { useAppDispatch, useAppSelector, useAppStore, useShallowSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { VirtualList } from "#www/uikit/kit/virtual-list/virtual-list.tsx";
import type { VirtualListHandle } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { ListKeyboardNavigation } from "#www/uikit/services/focus/list-keyboard-navigation.tsx";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { getContentKinds } from "./forward-content.ts";
import { type ForwardTarget, filterFoundTargets, getKnownTargets } from "./forward-targets.ts";
import { forwardToChat } from "./forward-to-chat.ts";
import { searchForwardTargets } from "./search-targets.ts";
import "./forward-dialog.css";

const block = appBlock("forward-dialog");
const searchDelay = 300;

function TargetRow({ target, onChoose }: { target: ForwardTarget; onChoose: (chatId: string) => void }) {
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
function useTargets(messagesKeys: readonly MessageKey[]): readonly ForwardTarget[] {
  const store = useAppStore();
  const { suggest, prevStatus } = useAppSelector(state => state.forward);
  const kinds = useMemo(() => getContentKinds(store.getState(), messagesKeys), [store, messagesKeys]);
  // The chats keep their places while one of them is looked for.
  const known = useMemo(() => getKnownTargets(store.getState(), kinds), [store, kinds]);
  const found = useMemo(() => filterFoundTargets(store.getState(), suggest, kinds), [store, suggest, kinds]);
  return prevStatus === "idle" ? known : found;
}

interface TargetListProps {
  readonly messagesKeys: readonly MessageKey[];
  readonly onChoose: (chatId: string) => void;
}

function TargetList({ messagesKeys, onChoose }: TargetListProps) {
  const targets = useTargets(messagesKeys);
  const isAnswered = useAppSelector(({ forward }) => ["ok", "error"].includes(forward.requestStatus));
  const getRowHeight = useSearchRowHeights();
  const list = useRef<VirtualListHandle<ForwardTarget>>(null);
  return (
    <ListKeyboardNavigation enabled controllerRef={list}>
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
            renderEmpty={isAnswered ? () => <LegacyEmptyList title={i18n("chatlist.not_found")} /> : undefined}
            emptyFullscreen
            ARIALive="polite"
            tabIndex={0}
          />
        </section>
      )}
    </ListKeyboardNavigation>
  );
}

/** Takes the messages to another chat. */
function ForwardDialog({ messagesKeys }: { messagesKeys: readonly MessageKey[] }) {
  const dispatch = useAppDispatch();
  const { close } = useViewControls();
  const isSearching = useAppSelector(({ forward }) => forward.requestStatus === "progress");
  useEffect(() => () => void dispatch(forwardActions.clearSuggest()), [dispatch]);
  const choose = (chatId: string) => {
    close();
    dispatch(forwardToChat(chatId, messagesKeys));
  };
  return (
    <ModalPanel title={i18n("chat.plural_forward_dialog_title", null, messagesKeys.length)} withoutBack>
      <div className={block()}>
        <SearchInput
          placeholder={i18n("chat.search_by_chat_name")}
          debounce={searchDelay}
          showLoader={isSearching}
          onFetch={query => void dispatch(searchForwardTargets(query))}
        />
        <TargetList messagesKeys={messagesKeys} onChoose={choose} />
      </div>
    </ModalPanel>
  );
}

export const openForwardDialog = (messagesKeys: readonly MessageKey[]): void =>
  modalsManager.open({
    component: ForwardDialog,
    props: { messagesKeys },
    options: { fullscreen: false, autofocus: true },
  });
