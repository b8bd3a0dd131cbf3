/*
 * Turns the description of an action into a menu item with its text, icon, logger scope and test
 * tag. It serves both the menu of one message and that of a selection, and pressing an item closes
 * the popup as well as running the handler.
 */
import type { ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { useIsConnected } from "#www/foundations/connection/use-is-connected.ts";
import { useCloseSubmenu, type useSubmenu } from "#www/shell/popups/use-submenu.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import type { ActionLook } from "./action-groups.ts";

interface ActionItemProps {
  readonly menu: "message-menu" | "selection-menu";
  readonly action: string;
  readonly look: ActionLook;
  readonly onClick: () => void;
  /**
   * Spread after onMouseEnter, so a hover handler in it replaces the one that closes an open
   * submenu.
   */
  readonly submenu?: ReturnType<typeof useSubmenu> | undefined;
  /** In place of the usual text. */
  readonly children?: ReactNode;
}

/** One thing that can be done with a message, or with several. */
export function ActionItem({ menu, action, look, onClick, submenu, children }: ActionItemProps) {
  const closeSubmenu = useCloseSubmenu();
  const isConnected = useIsConnected();
  // For an action COPY_LINK in message-menu the scope is btn_copy_link and the test tag
  // message-menu-copy-link.
  const name = action.toLowerCase();
  return (
    <MenuItem
      text={children ?? i18n(look.textKey)}
      leftAddon={<SpriteIcon id={look.icon} size="sm" />}
      destructive={look.destructive}
      disabled={look.needsConnection && !isConnected}
      onMouseEnter={closeSubmenu}
      {...submenu}
      closePopupOnClick
      onClick={onClick}
      uiLoggerScope={`btn_${name}`}
      testTag={`${menu}-${name.replaceAll("_", "-")}`}
    />
  );
}
