/*
 * Checks which item keys a native click leads to, and how a replacement key is turned back into a
 * word. Each case changes only a few fields of one shared click on a misspelled word in an
 * editable field.
 */
import { expect, test } from "vitest";
import type { NativeContextMenu } from "#shared/ipc.ts";
import { getEditorMenuGroups, getMenuContext, getSuggestion } from "./editor-menu-groups.ts";

const flags = { canUndo: false, canRedo: false, canCut: true, canCopy: true, canPaste: true, canDelete: true };
const click: NativeContextMenu = {
  x: 1,
  y: 1,
  frameURL: "",
  pageURL: "https://files/",
  isEditable: true,
  hasImageContents: false,
  misspelledWord: "wrod",
  dictionarySuggestions: ["word", "rod", "wood", "wrote", "road", "world"],
  editFlags: { ...flags, canSelectAll: true },
};
/**
 * Keeps the grouping but drops texts and disabled states, so undo and redo appear in the expected
 * lists although their flags are false.
 */
const keysOf = (menu: NativeContextMenu, withSpellchecker = false) => {
  const context = getMenuContext(menu);
  return context && getEditorMenuGroups(context, withSpellchecker).map(({ items }) => items.map(({ key }) => key));
};

test("offers what the clicked place can do", () => {
  const editing = [["undo", "redo", "cut", "copy", "paste", "select_all"], ["delete"]];
  expect(keysOf(click)).toEqual(editing);
  // Six words are suggested but only five keys are expected, so the last one is cut off.
  const replacements = [0, 1, 2, 3, 4].map(index => `replace_misspelled:${index}`);
  expect(keysOf(click, true)).toEqual([[...replacements, "add_to_dictionary"], ...editing]);
  // Copying is possible here as well, so this also shows that an image goes before a selection.
  expect(keysOf({ ...click, isEditable: false, hasImageContents: true })).toEqual([["copy_image"]]);
  expect(keysOf({ ...click, isEditable: false })).toEqual([["copy"]]);
  expect(keysOf({ ...click, isEditable: false, editFlags: { ...click.editFlags, canCopy: false } })).toBeUndefined();
});

test("an item of a suggestion stands for that word", () => {
  expect(getSuggestion("replace_misspelled:1", click.dictionarySuggestions)).toBe("rod");
  // Index 7 lies beyond the six suggestions.
  expect(getSuggestion("replace_misspelled:7", click.dictionarySuggestions)).toBeUndefined();
  expect(getSuggestion("cut", click.dictionarySuggestions)).toBeUndefined();
});
