/*
 * Turns plain descriptors into menu items. The whole descriptor travels as the item's payload, so
 * one shared handler for all items gets it back on a click or hover and can tell by its id which
 * item was meant.
 */
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import type { Props } from "#www/uikit/props.ts";
import { Menu } from "./menu.tsx";
import { MenuItem, MenuItemLink, type MenuItemProps } from "./menu-item.tsx";

/**
 * The id is also the React key, so it must be unique within one list.
 */
export type MenuItemDescriptor<Id extends string = string> = { id: Id; text: string } & Props<{
  icon?: IconId;
  testTag?: string;
  uiLoggerScope?: string;
  destructive?: boolean;
  withSubMenu?: boolean;
  /** The item is disabled while this answers false. */
  enabledPredicate?: () => boolean;
  /** Makes the item a link. */
  url?: string;
  target?: string;
}>;

type ItemsMenuProps<Id extends string> = { items: readonly MenuItemDescriptor<Id>[] } & Props<{
  onSelect?: MenuItemProps<MenuItemDescriptor<Id>>["onClick"];
  onMouseEnter?: MenuItemProps<MenuItemDescriptor<Id>>["onMouseEnter"];
}>;

/** A menu made of a list of descriptions. */
export const ItemsMenu = <Id extends string>({ items, onSelect, onMouseEnter }: ItemsMenuProps<Id>) => (
  <Menu>
    {items.map(item => {
      // Both components take the same item props; the plain item leaves `url` and `target` unused.
      const Item = item.url ? MenuItemLink : MenuItem;
      // The predicate is asked on each render, so a new answer shows only once the menu renders
      // again. Without a predicate the result is undefined, not false, and the item stays enabled.
      return (
        <Item
          key={item.id}
          payload={item}
          text={item.text}
          testTag={item.testTag}
          disabled={item.enabledPredicate?.() === false}
          leftAddon={item.icon && <SpriteIcon id={item.icon} size="sm" />}
          uiLoggerScope={item.uiLoggerScope}
          destructive={item.destructive}
          withSubmenu={item.withSubMenu}
          url={item.url}
          target={item.target}
          onClick={onSelect}
          onMouseEnter={onMouseEnter}
        />
      );
    })}
  </Menu>
);
