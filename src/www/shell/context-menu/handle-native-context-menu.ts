import { AppChannel, DictionaryChannel, EditorCommand, type NativeContextMenu } from "#shared/ipc.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { openPopup } from "#www/shell/popups/open-popup.ts";
import type { AppThunk } from "#www/state/types.ts";
import { EditorContextMenu } from "./editor-context-menu.tsx";
import { getMenuContext, getSuggestion, type MenuContext } from "./editor-menu-groups.ts";

/** Names under which the main process knows the commands; the others are called alike. */
const commandNames: Record<string, string> = {
  [EditorCommand.SELECT_ALL]: "selectAll",
  [EditorCommand.COPY_IMAGE]: "copyImage",
};

const sendCommand = (value: string, additional?: object) =>
  appEmitter.emit("ipc", { type: AppChannel.EDITOR_COMMAND, data: { value, additional } });

function runMenuItem(key: string, context: MenuContext, { x, y }: NativeContextMenu): void {
  if (context.kind === "editor") {
    const suggest = getSuggestion(key, context.dictionarySuggestions);
    if (suggest !== undefined) {
      sendCommand("replace", { suggest });
      return;
    }
    if (key === EditorCommand.ADD_TO_DICTIONARY) {
      const data = { newDictionaryWord: context.misspelledWord };
      appEmitter.emit("ipc", { type: DictionaryChannel.ADD_TO_DICTIONARY_KEY, data });
      return;
    }
  }
  sendCommand(commandNames[key] ?? key, { imageX: x, imageY: y });
}

/** The main process tells what lies under a right click that no part of the page took for itself. */
export const handleNativeContextMenu =
  (menu: NativeContextMenu): AppThunk =>
  dispatch => {
    const context = getMenuContext(menu);
    const isForeignFrame = menu.frameURL && menu.frameURL !== menu.pageURL;
    if (!context || isForeignFrame) return;
    const field = document.activeElement;
    const run = (key: string) => {
      // The command goes to whatever has the focus, and the menu has taken it.
      if (field instanceof HTMLElement) field.focus({ preventScroll: true });
      runMenuItem(key, context, menu);
    };
    const anchor = document.elementFromPoint(menu.x, menu.y) ?? document.body;
    dispatch(
      openPopup(
        { component: EditorContextMenu, props: { context, onClickMenuItem: run }, uiLoggerScope: "menu_editor" },
        { anchor, position: { left: menu.x, top: menu.y } },
      ),
    );
  };
