import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { getSelectedMessages } from "#www/message-view/selection/message-selection.ts";
import { useCloseSubmenu } from "#www/shell/popups/use-submenu.ts";
import { useAppDispatch, useAppStore } from "#www/state/store-hooks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { useFastForward } from "./fast-forward-menu.tsx";
import { MenuGroups } from "./menu-groups.tsx";
import { runSelectionMenuAction } from "./selection-menu-actions.ts";
import {
  buildSelectionMenuActions,
  getSelectionItem,
  getSelectionTitle,
  type SelectionMenuAction,
} from "./selection-menu-items.ts";
import { useIsConnected } from "./use-is-connected.ts";

/** What can be done with all selected messages at once. */
export function SelectionMenu({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const closeSubmenu = useCloseSubmenu();
  const isConnected = useIsConnected();
  const fastForward = useFastForward();
  const [{ groups, title }] = useState(() => {
    const state = store.getState();
    const messages = getSelectedMessages(state);
    return { groups: buildSelectionMenuActions(state, messages), title: getSelectionTitle(messages.length) };
  });
  const renderItem = (action: SelectionMenuAction) => {
    const { textKey, icon, destructive, needsConnection } = getSelectionItem(action);
    const name = action.toLowerCase();
    return (
      <MenuItem
        key={action}
        text={i18n(textKey)}
        leftAddon={<SpriteIcon id={icon} size="sm" />}
        destructive={destructive}
        disabled={needsConnection && !isConnected}
        onMouseEnter={closeSubmenu}
        {...(action === "FORWARD_SELECTED" && fastForward)}
        closePopupOnClick
        onClick={() => dispatch(runSelectionMenuAction(action, chatId))}
        uiLoggerScope={`btn_${name}`}
        testTag={`selection-menu-${name.replaceAll("_", "-")}`}
      />
    );
  };
  return (
    <Menu ARIALabel={title} testTag="selection-menu">
      <MenuGroups groups={groups} renderItem={renderItem} />
    </Menu>
  );
}
