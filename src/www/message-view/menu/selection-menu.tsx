/*
 * Renders the menu for a multiple selection. Groups and title are computed once from the store
 * when the menu mounts, and each item dispatches its action for the chat when clicked. Only the
 * forward item gets a submenu.
 */
import { useState } from "react";
import { getSelectedMessages } from "#www/message-view/selection/message-selection.ts";
import { useAppDispatch, useAppStore } from "#www/state/store-hooks.ts";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { ActionItem } from "./action-item.tsx";
import { useFastForward } from "./fast-forward-menu.tsx";
import { MenuGroups } from "./menu-groups.tsx";
import { runSelectionMenuAction } from "./selection-menu-actions.ts";
import {
  buildSelectionMenuActions,
  getSelectionItem,
  getSelectionTitle,
  type SelectionMenuAction,
} from "./selection-menu-items.ts";

/** What can be done with all selected messages at once. */
export function SelectionMenu({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const fastForward = useFastForward();
  // The initializer runs only on the first render and reads the store without subscribing, so
  // items do not appear, vanish or move under the pointer while the menu is open. The action
  // itself reads the selected keys at the click, not from this snapshot.
  const [{ groups, title }] = useState(() => {
    const state = store.getState();
    const messages = getSelectedMessages(state);
    return { groups: buildSelectionMenuActions(state, messages), title: getSelectionTitle(messages.length) };
  });
  const renderItem = (action: SelectionMenuAction) => (
    <ActionItem
      key={action}
      menu="selection-menu"
      action={action}
      look={getSelectionItem(action)}
      submenu={action === "FORWARD_SELECTED" ? fastForward : undefined}
      onClick={() => dispatch(runSelectionMenuAction(action, chatId))}
    />
  );
  return (
    <Menu ARIALabel={title} testTag="selection-menu">
      <MenuGroups groups={groups} renderItem={renderItem} />
    </Menu>
  );
}
