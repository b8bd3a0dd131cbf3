/*
 * Decides which actions the menu of a message offers, and in what order and grouping. A table
 * gives each action its look and a predicate. Building the menu takes two steps: the kind of
 * message and the selection mode pick one fixed layout of groups, then the predicates drop the
 * actions that do not apply. An action therefore appears only if it is in the chosen layout and
 * its predicate agrees.
 */
import { isCallInfoMessage, isEphemeralMessage, isMeetingInfoMessage } from "#www/chats/model/message-kinds.ts";
import { getReactionsTotal } from "#www/chats/model/message-reactions.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { canMarkChatUnseen, isSeenTimeChatId } from "#www/chats/selectors/chat-kinds.ts";
import { canDownloadFilesInChat, canShareFromChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import * as permissions from "#www/chats/selectors/message-permissions.ts";
import { canShowUserReactions, isReadsCountVisible } from "#www/chats/selectors/reaction-selectors.ts";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import { isRegularSelectionMode } from "#www/message-view/selection/message-selection.ts";
import { isSelectionInsideMessage } from "#www/message-view/selection/selection-in-message.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import type { RootState } from "#www/state/types.ts";
import { type ActionLook, filterGroups } from "./action-groups.ts";
import { getMenuFile } from "./menu-file.ts";

interface MenuItemDefinition extends ActionLook {
  /**
   * Gets the current state, the message and what was pointed at. It is asked while the list is
   * built, so it should only read and have no effects.
   */
  readonly isShown: (state: RootState, message: MessageRecord, meta: MessageMenuMeta) => boolean;
}

/** Everything that the menu of a message can hold: its look, and when it is there. */
const messageMenuItems = {
  SHOW_IN_CHAT: { textKey: "common.show_in_chat", icon: "chat-in-outline", isShown: () => true },
  REPLY: { textKey: "common.reply", icon: "reply-outline", isShown: permissions.canReplyToMessage },
  WRITE_IN_THREAD: {
    textKey: "common.write_in_thread",
    icon: "chat-thread-outline",
    // The screen is checked first; without it the item stays hidden whatever the permissions say.
    isShown: (state, message) => isScreenBuilt("thread") && permissions.canWriteInThread(state, message),
  },
  FORWARD: { textKey: "common.forward", icon: "forward-outline", isShown: permissions.canForwardMessage },
  FORWARD_TO_SAVED: {
    textKey: "common.forward_to_saved",
    icon: "chat-mark-outline",
    isShown: permissions.canForwardToSaved,
  },
  EDIT: { textKey: "common.edit", icon: "edit-outline", isShown: permissions.canEditMessage },
  COPY_TEXT: {
    textKey: "common.copy_text",
    icon: "copy-outline",
    // This item, COPY_SELECTED and COPY_URL exclude each other. Selected text comes first, then a
    // link, then the whole text: with both a selection and a link under the pointer, only
    // COPY_SELECTED can appear.
    isShown: (state, message, { hasSelectedText, url }) =>
      !hasSelectedText && !url && permissions.canCopyMessageText(state, message),
  },
  COPY_SELECTED: {
    textKey: "common.copy_selected_text",
    icon: "copy-outline",
    // Asks for the right to share from the chat, not for the message's own copy permission as
    // COPY_TEXT does.
    isShown: (state, { chatId }, { hasSelectedText }) => !!hasSelectedText && canShareFromChat(state, chatId),
  },
  QUOTE_SELECTED: {
    textKey: "common.quote_selected_text",
    icon: "chat-quote-outline",
    // A quote is sent as a reply, so the right to reply is needed too. The selection must also lie
    // inside this very message, since the flag alone does not tell where the text was selected.
    isShown: (state, message, { hasSelectedText }) =>
      !!hasSelectedText && permissions.canReplyToMessage(state, message) && isSelectionInsideMessage(message),
  },
  COPY_MESSAGE_JOIN_LINK: {
    textKey: "common.copy_message_link",
    icon: "link-outline",
    isShown: permissions.canCopyMessageJoinLink,
  },
  /** Several items, made from the file itself. */
  FILE_ACTIONS: {
    textKey: "common.download",
    icon: "download-outline",
    // Uses the same file lookup as the component that draws these items, so the group is offered
    // only when there is a file to draw them for.
    isShown: (state, message, meta) =>
      canDownloadFilesInChat(state, message.chatId) && getMenuFile(message, meta) !== undefined,
  },
  COPY_URL: {
    textKey: "common.copy_link",
    icon: "copy-outline",
    // Gives way to COPY_SELECTED when text is selected, even if a link was pointed at.
    isShown: (state, { chatId }, { hasSelectedText, url }) =>
      !hasSelectedText && !!url && canShareFromChat(state, chatId),
  },
  SELECT: {
    textKey: "menu.select_message",
    icon: "select-outline",
    isShown: (_state, message) => permissions.isCopyableMessage(message),
  },
  UNVOTE: {
    textKey: "polls.revote",
    icon: "chart-box-outline",
    needsConnection: true,
    // The forwarded key is handed on because the poll may belong to a forwarded message instead of
    // the carrier.
    isShown: (state, message, { forwarded }) => permissions.canUnvote(state, message, forwarded),
  },
  PIN: {
    textKey: "common.pin_message",
    icon: "pin-outline",
    needsConnection: true,
    isShown: permissions.canPinMessage,
  },
  MAKE_IMPORTANT: {
    textKey: "message.make_important",
    icon: "important-outline",
    needsConnection: true,
    isShown: permissions.canMakeImportant,
  },
  REVOKE_IMPORTANT: {
    textKey: "message.revoke_important",
    icon: "important-outline",
    needsConnection: true,
    isShown: permissions.canRevokeImportant,
  },
  MARK_UNSEEN: {
    textKey: "common.mark_unseen",
    icon: "chat-outline",
    needsConnection: true,
    // Both the chat and the message have to allow it.
    isShown: (state, message) => canMarkChatUnseen(state, message.chatId) && permissions.canMarkUnseen(state, message),
  },
  USER_REACTIONS: {
    textKey: "menu.user_reactions",
    icon: "heart-outline",
    // Reactions count only when there is at least one, but a visible reads count is enough by
    // itself, even at zero. The open menu then asks for the number and takes the line away if none
    // comes.
    isShown: (state, message) =>
      (canShowUserReactions(state, message) && getReactionsTotal(message) > 0) ||
      // The number may only come while the menu is open.
      isReadsCountVisible(state, message),
  },
  SEEN_TIME: {
    textKey: "menu.seen_time",
    icon: "read-outline",
    // Does not ask whether the time is known yet; the menu loads a missing time after it opens.
    isShown: (state, message) => isSeenTimeChatId(message.chatId) && permissions.isSeenInfoAvailable(state, message),
  },
  COPY_CALL_GUID: {
    textKey: "common.copy_call_guid",
    icon: "copy-outline",
    isShown: (_state, message) => isCallInfoMessage(message),
  },
  COPY_MEETING_ID: {
    textKey: "common.copy_call_guid",
    icon: "copy-outline",
    // Shares text and icon with COPY_CALL_GUID. The two layouts that hold these actions are
    // separate, so they do not appear together.
    isShown: (_state, message) => isMeetingInfoMessage(message),
  },
  REPORT: {
    textKey: "common.report_message",
    icon: "warning-outline",
    needsConnection: true,
    isShown: permissions.canReportMessage,
  },
  REMOVE: { textKey: "common.remove", icon: "trash-outline", destructive: true, isShown: permissions.canRemoveMessage },
} as const satisfies Record<string, MenuItemDefinition>;

/**
 * Derived from the table's keys, which "as const satisfies" keeps exact while checking each entry.
 * A new entry becomes a valid action at once, but is offered only after it is also placed in one
 * of the layouts below.
 */
export type MessageMenuAction = keyof typeof messageMenuItems;
/**
 * Widens the exact entry to the common type, so callers can read optional fields such as the
 * destructive mark on any action.
 */
export const getMenuItem = (id: MessageMenuAction): MenuItemDefinition => messageMenuItems[id];

type Groups = readonly (readonly MessageMenuAction[])[];

/**
 * The layout for ordinary messages; order here is order on screen. Alternatives such as
 * MAKE_IMPORTANT and REVOKE_IMPORTANT stand side by side and are left to their predicates.
 */
const groups: Groups = [
  ["REPLY", "WRITE_IN_THREAD", "FORWARD", "FORWARD_TO_SAVED", "EDIT", "UNVOTE"],
  ["QUOTE_SELECTED", "COPY_TEXT", "COPY_SELECTED", "COPY_URL", "COPY_MESSAGE_JOIN_LINK", "SELECT"],
  ["FILE_ACTIONS"],
  ["PIN", "MAKE_IMPORTANT", "REVOKE_IMPORTANT", "MARK_UNSEEN"],
  ["USER_REACTIONS", "SEEN_TIME"],
  ["REPORT", "REMOVE"],
];
/** Above its thread a message is read; what is written to it goes to the thread. */
const threadParentGroups: Groups = [
  ["SHOW_IN_CHAT", "FORWARD", "FORWARD_TO_SAVED", "UNVOTE"],
  ["COPY_TEXT", "COPY_SELECTED", "COPY_URL", "COPY_MESSAGE_JOIN_LINK"],
  ["FILE_ACTIONS"],
  ["USER_REACTIONS", "SEEN_TIME"],
  ["REPORT"],
];
/** The backend knows nothing of these messages, so only their words can be used. */
const ephemeralGroups: Groups = [["COPY_TEXT", "COPY_SELECTED", "COPY_URL"]];
/**
 * Calls and meetings offer nothing but their identifier, and that holds in selection mode too.
 */
const callGroups: Groups = [["COPY_CALL_GUID"]];
const meetingGroups: Groups = [["COPY_MEETING_ID"]];
/** While messages are being selected, another one can only join them. */
const unselectedGroups: Groups = [["SELECT"]];

/**
 * The order of the checks matters. Special messages come before the selection mode and keep their
 * layout while others are being selected; the parent of a thread does so as well. An ephemeral
 * message stays limited to its text even if it also matches a later check.
 */
function getOfferedGroups(state: RootState, message: MessageRecord, { isThreadParent }: MessageMenuMeta): Groups {
  if (isEphemeralMessage(message)) return ephemeralGroups;
  if (isCallInfoMessage(message)) return callGroups;
  if (isMeetingInfoMessage(message)) return meetingGroups;
  if (isThreadParent) return threadParentGroups;
  return isRegularSelectionMode(state) ? unselectedGroups : groups;
}

/** What can be done with one message, in groups. */
export const buildMessageMenuActions = (
  state: RootState,
  message: MessageRecord,
  meta: MessageMenuMeta = {},
): MessageMenuAction[][] =>
  filterGroups(getOfferedGroups(state, message, meta), id => getMenuItem(id).isShown(state, message, meta));
