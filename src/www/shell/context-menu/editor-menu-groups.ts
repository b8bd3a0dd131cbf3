/*
 * Decides what the context menu offers, without drawing it or running anything. getMenuContext
 * first reduces the native click to an editor, an image or a selection, and getEditorMenuGroups
 * then builds the items for that kind. Replacement items carry the index of their word in the key,
 * and getSuggestion reads it back from the same list.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { EditorCommand, type NativeContextMenu } from "#shared/ipc.ts";

/** What was clicked, as far as a menu can do something with it. */
export type MenuContext =
  | ({ kind: "editor" } & Pick<NativeContextMenu, "editFlags" | "misspelledWord" | "dictionarySuggestions">)
  | { kind: "image" }
  | { kind: "selection" };

export interface EditorMenuItem {
  key: string;
  text: string;
  disabled?: boolean;
}

export interface EditorMenuGroup {
  id: "main" | "spellchecker" | "editor" | "destructive";
  items: EditorMenuItem[];
}

const maxSuggestions = 5;
/**
 * Followed by the index of the word, so that a plain string key is enough to find it again.
 */
const replacement = "replace_misspelled:";

/**
 * The order decides when several apply: an editable field wins over an image, and an image over a
 * selection. Undefined means that there is nothing to offer and no menu should open.
 */
export function getMenuContext(menu: NativeContextMenu): MenuContext | undefined {
  const { isEditable, hasImageContents, editFlags, misspelledWord, dictionarySuggestions } = menu;
  if (isEditable) return { kind: "editor", editFlags, misspelledWord, dictionarySuggestions };
  if (hasImageContents) return { kind: "image" };
  return editFlags.canCopy ? { kind: "selection" } : undefined;
}

/** The suggestion that an item stands for. */
export const getSuggestion = (key: string, suggestions: readonly string[]): string | undefined =>
  key.startsWith(replacement) ? suggestions[Number(key.slice(replacement.length))] : undefined;

export function getEditorMenuGroups(context: MenuContext, withSpellchecker: boolean): EditorMenuGroup[] {
  if (context.kind === "image") {
    return [{ id: "main", items: [{ key: EditorCommand.COPY_IMAGE, text: i18n("menu.copy") }] }];
  }
  if (context.kind === "selection") {
    return [{ id: "main", items: [{ key: EditorCommand.COPY, text: i18n("menu.copy") }] }];
  }
  const { editFlags, misspelledWord, dictionarySuggestions } = context;
  // Commands that are not possible now stay in the menu as disabled items, so its layout does not
  // shift from click to click.
  const item = (key: string, textKey: string, isPossible: boolean) => ({
    key,
    text: i18n(textKey),
    disabled: !isPossible,
  });
  const groups: EditorMenuGroup[] = [
    {
      id: "editor",
      items: [
        item(EditorCommand.UNDO, "menu.undo", editFlags.canUndo),
        item(EditorCommand.REDO, "menu.redo", editFlags.canRedo),
        item(EditorCommand.CUT, "menu.cut", editFlags.canCut),
        item(EditorCommand.COPY, "menu.copy", editFlags.canCopy),
        item(EditorCommand.PASTE, "menu.paste", editFlags.canPaste),
        item(EditorCommand.SELECT_ALL, "menu.select_all", editFlags.canSelectAll),
      ],
    },
    { id: "destructive", items: [item(EditorCommand.DELETE, "menu.delete", editFlags.canDelete)] },
  ];
  // An empty misspelledWord skips the group. A misspelled word without suggestions still gets it,
  // with the dictionary item alone.
  if (withSpellchecker && misspelledWord) {
    // Cutting from the start keeps each index equal to the one in the full list, which
    // getSuggestion relies on: with "word" and "rod", key number 1 means "rod".
    const suggestions = dictionarySuggestions
      .slice(0, maxSuggestions)
      .map((text, index) => ({ key: `${replacement}${index}`, text }));
    const add = { key: EditorCommand.ADD_TO_DICTIONARY, text: i18n("menu.add_to_dictionary") };
    // Put in front, so the corrections come before the editing commands.
    groups.unshift({ id: "spellchecker", items: [...suggestions, add] });
  }
  return groups;
}
