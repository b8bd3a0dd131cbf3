/*
 * Turns the id of a chosen menu item into the command that carries it out on the selected
 * messages. The thunk reads the selected keys once, builds a table of handlers around them and
 * runs the one asked for. Reply and forward pass a login gate, pin and remove a phone
 * confirmation, while copy and unselect run directly.
 */
import { ensurePhoneConfirm, requireLogin } from "#www/chats/commands/registration-gates.ts";
import { openForwardDialog } from "#www/dialogs/forward/forward-dialog.tsx";
import { getSelectedMessageKeys } from "#www/message-view/selection/message-selection.ts";
import { copySelectedMessages, pinSelected, replyToSelected } from "#www/message-view/selection/selection-commands.ts";
import { selectionActions } from "#www/state/slices/selection.ts";
import type { AppThunk } from "#www/state/types.ts";
import { confirmRemoval } from "./message-menu-actions.ts";
import type { SelectionMenuAction } from "./selection-menu-items.ts";

/** Does with the selected messages what an item says. */
export const runSelectionMenuAction =
  (action: SelectionMenuAction, chatId: string): AppThunk =>
  (dispatch, getState) => {
    // Taken before any gate opens, so forwarding and removal work on the messages that were
    // selected at the click.
    const keys = getSelectedMessageKeys(getState());
    const clear = () => dispatch(selectionActions.clear());
    // The purpose is only the middle of the log source: "reply" gives
    // "web_messenger__reply_messages". withPhone takes the whole ending instead.
    const withLogin = (purpose: string, run: () => void) =>
      dispatch(requireLogin(run, { source: `web_messenger__${purpose}_messages` }));
    const withPhone = (source: string, run: () => void) =>
      void dispatch(ensurePhoneConfirm(run, { chatId, source: `web_messenger__${source}` }));
    // The Record type demands a handler for every id of the items table, so a new item without one
    // does not compile.
    const actions: Record<SelectionMenuAction, () => void> = {
      REPLY_SELECTED: () => withLogin("reply", () => dispatch(replyToSelected())),
      FORWARD_SELECTED: () =>
        withLogin("forward", () => openForwardDialog({ messagesKeys: keys, source: "from_menu_multi" })),
      COPY_MESSAGES_SELECTED: () => void dispatch(copySelectedMessages(chatId)),
      PIN_SELECTED: () => withPhone("pin_message", () => dispatch(pinSelected())),
      UNSELECT: clear,
      // The clearing callback is handed over with the keys instead of being called here, as the
      // removal still has to be confirmed.
      REMOVE_SELECTED: () => withPhone("remove_messages", () => dispatch(confirmRemoval(keys, clear))),
    };
    actions[action]();
  };
