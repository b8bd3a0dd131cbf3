/*
 * Carries out editing commands that a page asks for and tells the page what was under a right
 * click. installEditor is called with each window and sets up the context menu report and the
 * spell checker; handleEditorMessages registers the listeners, which act on the webContents that
 * the message came with. Payloads arrive as unknown and are checked before use; what does not fit
 * is dropped without an answer.
 */
import type { BrowserWindow } from "electron";
import { onMessage } from "#main/ipc/ipc.ts";
import { getSettingSync } from "#main/settings/settings.ts";
import { AppChannel, DictionaryChannel, type NativeContextMenu } from "#shared/ipc.ts";
import { validators } from "#shared/validation/validators.ts";

/**
 * The satisfies clause checks the signatures yet keeps the exact key names, from which isCommand
 * takes its type.
 */
const commands = {
  undo: contents => contents.undo(),
  redo: contents => contents.redo(),
  cut: contents => contents.cut(),
  copy: contents => contents.copy(),
  paste: contents => contents.paste(),
  delete: contents => contents.delete(),
  selectAll: contents => contents.selectAll(),
  // The word comes out of a message, so a missing or mistyped one makes the command do nothing.
  replace: (contents, { suggest }) => typeof suggest === "string" && contents.replaceMisspelling(suggest),
  copyImage: (contents, { imageX, imageY }) =>
    typeof imageX === "number" && typeof imageY === "number" && contents.copyImageAt(imageX, imageY),
} satisfies Record<string, (contents: BrowserWindow["webContents"], additional: Record<string, unknown>) => unknown>;

/**
 * Object.hasOwn keeps inherited names out: "constructor" can be reached on the object but is no
 * command.
 */
const isCommand = (value: unknown): value is keyof typeof commands =>
  typeof value === "string" && Object.hasOwn(commands, value);

/** The page draws the menu itself; what the engine knows of the clicked place it learns from here. */
function sendContextMenu(window: BrowserWindow): void {
  window.webContents.on("context-menu", (_event, params) => {
    const { x, y, frameURL, pageURL, isEditable, editFlags, hasImageContents } = params;
    const { misspelledWord, dictionarySuggestions } = params;
    const menu = { x, y, frameURL, pageURL, isEditable, editFlags, hasImageContents, misspelledWord };
    window.webContents.send(AppChannel.CONTEXT_MENU, { ...menu, dictionarySuggestions } satisfies NativeContextMenu);
  });
}

export function installEditor(window: BrowserWindow): void {
  sendContextMenu(window);
  // Any value but "disabled" switches the checker on, a missing setting too. The switch belongs to
  // the session, so windows with the same session share it.
  window.webContents.session.setSpellCheckerEnabled(getSettingSync("spellchecker") !== "disabled");
}

export function handleEditorMessages(): void {
  const record = validators.is.object;
  onMessage(AppChannel.EDITOR_COMMAND, (payload, { webContents }) => {
    if (!record.validate(payload)) return;
    const { value, additional } = payload as { value?: unknown; additional?: unknown };
    // Commands such as undo need no details, so unusable ones become an empty object and do not
    // stop the command.
    const details = record.validate(additional) ? (additional as Record<string, unknown>) : {};
    if (isCommand(value)) commands[value](webContents, details);
  });
  onMessage(DictionaryChannel.ADD_TO_DICTIONARY_KEY, (payload, { webContents }) => {
    // Destructuring null or undefined would throw, hence the empty object.
    const { newDictionaryWord: word } = (payload ?? {}) as { newDictionaryWord?: unknown };
    if (typeof word === "string" && word !== "") webContents.session.addWordToSpellCheckerDictionary(word);
  });
}
