/*
 * Defines the look of each selection menu item and the permission check that decides whether it is
 * shown. The table of items is the source of the id type, while a separate list gives their order
 * and grouping. Building the menu runs the checks over that list for the given messages.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import * as permissions from "#www/chats/selectors/selection-permissions.ts";
import type { RootState } from "#www/state/types.ts";
import { type ActionLook, filterGroups } from "./action-groups.ts";

interface SelectionItemDefinition extends ActionLook {
  readonly isShown: (state: RootState, messages: readonly MessageRecord[]) => boolean;
}

/**
 * "as const satisfies" checks each entry against the definition and still keeps the literal keys,
 * from which SelectionMenuAction is derived.
 */
const selectionMenuItems = {
  REPLY_SELECTED: { textKey: "common.reply", icon: "reply-outline", isShown: permissions.canReplySelected },
  FORWARD_SELECTED: { textKey: "common.forward", icon: "forward-outline", isShown: permissions.canForwardSelected },
  COPY_MESSAGES_SELECTED: { textKey: "common.copy", icon: "copy-outline", isShown: permissions.canCopySelected },
  PIN_SELECTED: {
    textKey: "common.pin_message",
    icon: "pin-outline",
    needsConnection: true,
    isShown: permissions.canPinSelected,
  },
  UNSELECT: { textKey: "menu.clear_selection", icon: "close-outline", isShown: () => true },
  REMOVE_SELECTED: {
    textKey: "common.remove",
    icon: "trash-outline",
    destructive: true,
    isShown: permissions.canRemoveSelected,
  },
} as const satisfies Record<string, SelectionItemDefinition>;

export type SelectionMenuAction = keyof typeof selectionMenuItems;
/**
 * The wider return type lets callers read optional fields such as destructive on any item, also on
 * those that leave them out.
 */
export const getSelectionItem = (id: SelectionMenuAction): SelectionItemDefinition => selectionMenuItems[id];

/**
 * The count picks the plural form of the inner phrase, which is then placed into the outer one.
 */
export const getSelectionTitle = (count: number): string =>
  i18n("chat.selected_messages", { plural_messages: i18n("chat.plural_messages", null, count) });

/**
 * An id that is missing here is never offered, and the types do not tell: a new item has to be
 * added both to the table and to a group.
 */
const groups: readonly (readonly SelectionMenuAction[])[] = [
  ["REPLY_SELECTED", "FORWARD_SELECTED"],
  ["COPY_MESSAGES_SELECTED", "PIN_SELECTED", "UNSELECT"],
  ["REMOVE_SELECTED"],
];

/** What can be done with the messages together, in groups. */
export const buildSelectionMenuActions = (
  state: RootState,
  messages: readonly MessageRecord[],
): SelectionMenuAction[][] => filterGroups(groups, id => getSelectionItem(id).isShown(state, messages));
