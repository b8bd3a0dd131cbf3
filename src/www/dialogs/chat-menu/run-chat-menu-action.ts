/*
 * Turns a menu action into the thunk that carries it out. `runChatMenuAction` looks the action up
 * in a table; some entries return a chat command directly, others open a dialog, and clearing,
 * blocking and leaving go through `confirmThenRun`, which holds the command back until the user
 * agrees.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { leaveChat } from "#www/chats/commands/group-chats.ts";
import { setChatMuted } from "#www/chats/commands/mute-chat.ts";
import { toggleChatPin } from "#www/chats/commands/pin-chats.ts";
import { clearChatHistory, markChatSeen, markChatUnseen } from "#www/chats/commands/read-state.ts";
import { updateBlockedUsers } from "#www/chats/commands/user-commands.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { getPartnerGuid } from "#www/chats/selectors/partner-selectors.ts";
import { openAddMembersDialog } from "#www/dialogs/add-members/add-members-dialog.tsx";
import { openReportDialog } from "#www/dialogs/report/report-dialog.tsx";
import type { UiHit } from "#www/foundations/ui-logger/ui-logger.tsx";
import { openContactCard } from "#www/shell/openers/open-contact-card.ts";
import { openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import type { AppThunk } from "#www/state/types.ts";
import type { ChatMenuAction } from "./chat-menu-items.ts";

/**
 * `confirmKey` names both the popup's heading and its button; `textKey` is the question between
 * them.
 */
interface Confirmation {
  textKey: string;
  confirmKey: string;
  command: AppThunk<unknown>;
}

/**
 * The command is already built when the popup opens, but it is dispatched only from `onConfirm`,
 * so cancelling leaves the chat as it was.
 */
const confirmThenRun =
  ({ textKey, confirmKey, command }: Confirmation): AppThunk =>
  dispatch => {
    dispatch(
      openConfirmPopup({
        head: i18n(confirmKey),
        children: i18n(textKey),
        confirmText: i18n(confirmKey),
        destructive: true,
        onConfirm: () => void dispatch(command),
      }),
    );
  };

/**
 * The guid is looked up when the thunk runs, which for BLOCK is after the confirmation.
 */
const setPartnerBlocked =
  (chatId: string, isBlocked: boolean): AppThunk<unknown> =>
  (dispatch, getState) => {
    const guid = getPartnerGuid(getState(), chatId);
    // Without a partner guid nothing is dispatched.
    return guid && dispatch(updateBlockedUsers([guid], isBlocked));
  };

/**
 * `hit` reaches `toggleChatPin` because that function stands in the table itself; the arrow
 * functions take the chat id and ignore it.
 */
const commands: Record<ChatMenuAction, (chatId: string, hit?: UiHit) => AppThunk<unknown>> = {
  TOGGLE_PIN: toggleChatPin,
  MUTE: chatId => setChatMuted(chatId, true),
  UNMUTE: chatId => setChatMuted(chatId, false),
  SEEN: chatId => markChatSeen(chatId),
  UNSEEN: chatId => markChatUnseen(chatId),
  ADD_MEMBERS: chatId => openAddMembersDialog(chatId),
  VIEW_INFO: chatId => openContactCard({ chatId }),
  CLEAR_HISTORY: chatId =>
    confirmThenRun({
      textKey: "chat.message_clear_history",
      confirmKey: "chat.menu.clear_history",
      command: clearChatHistory(chatId),
    }),
  // The extra arrow delays the opening until dispatch; without it the dialog would open while the
  // action is still being looked up.
  REPORT: chatId => () => openReportDialog({ chatId }),
  BLOCK: chatId =>
    confirmThenRun({
      textKey: "chat.confirm_block",
      confirmKey: "chat.block",
      command: setPartnerBlocked(chatId, true),
    }),
  UNBLOCK: chatId => setPartnerBlocked(chatId, false),
  LEAVE: chatId => {
    // The kind is the prefix of both keys: a channel asks with "channel.confirm_leave" under
    // "channel.leave".
    const kind = isChannelId(chatId) ? "channel" : "chat";
    return confirmThenRun({
      textKey: `${kind}.confirm_leave`,
      confirmKey: `${kind}.leave`,
      command: leaveChat(chatId),
    });
  },
};

export const runChatMenuAction = (action: ChatMenuAction, chatId: string, hit?: UiHit): AppThunk<unknown> =>
  commands[action](chatId, hit);
