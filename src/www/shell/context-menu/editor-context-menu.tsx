/*
 * Renders the groups from getEditorMenuGroups as one menu, with the spellchecker switch read from
 * the store. It runs no command itself: a click only reports the key of the item.
 */
import { Fragment } from "react";
import { isDesktopSpellcheckerEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { ListSeparator } from "#www/uikit/kit/list-item/list-separator.tsx";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { getEditorMenuGroups, type MenuContext } from "./editor-menu-groups.ts";

interface EditorContextMenuProps {
  context: MenuContext;
  /**
   * Gets a command name or a numbered replacement key, which getSuggestion can turn back into the
   * word.
   */
  onClickMenuItem: (key: string) => void;
}

/** What a right click on a text field, a picture or a marked text offers. */
export function EditorContextMenu({ context, onClickMenuItem }: EditorContextMenuProps) {
  const withSpellchecker = useAppSelector(isDesktopSpellcheckerEnabled);
  return (
    <Menu>
      {getEditorMenuGroups(context, withSpellchecker).map(({ id, items }, index) => (
        <Fragment key={id}>
          {index > 0 && <ListSeparator padded secondary />}
          {items.map(({ key, text, disabled }) => (
            <MenuItem key={key} text={text} disabled={disabled} onClick={() => onClickMenuItem(key)} />
          ))}
        </Fragment>
      ))}
    </Menu>
  );
}
