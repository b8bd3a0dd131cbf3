/*
 * Lists the named shortcuts with their text keys, combinations and groups. The two helpers resolve
 * each combination for the current system while the module loads, so readers of the table get one
 * finished descriptor and need not choose between systems. The `satisfies` check at the end tests
 * the entries without widening their names, which is what lets the type of valid names be derived
 * from the table. An entry only describes a shortcut; it is heard once something subscribes with
 * its descriptor.
 */
import { type HotkeyDescriptor, type PartialHotkey, platformHotkeyDescriptor } from "./hotkey-descriptor.ts";

export const HotkeyGroup = { GLOBAL: 0, QUICK_ACCESS_PANEL: 1 } as const;
/**
 * One name for value and type: the type is the union of the numbers above, so a new group needs
 * only a new entry there.
 */
export type HotkeyGroup = (typeof HotkeyGroup)[keyof typeof HotkeyGroup];

export interface HotkeyDefinition {
  /**
   * May be absent: `CloseAllChats` and `FocusOnFirstFoundedElement`, both disabled, have no text.
   */
  textI18nKey?: string;
  /**
   * Every flag is filled in, and a false one means that the modifier must not be held. The key
   * "Digit" is only a stem: it matches no event until a position is added, as in "Digit" and 3
   * giving "Digit3".
   */
  descriptor: HotkeyDescriptor;
  /** Kept out of the settings' list, as is what no screen listens to yet. */
  disabled?: boolean;
  groupId: HotkeyGroup;
}

/**
 * Both groups use the command key with KeyU, KeyC and KeyF, so a combination does not identify an
 * entry; only its name does.
 */
const { GLOBAL, QUICK_ACCESS_PANEL } = HotkeyGroup;

/** Ctrl, and the command key on macOS. */
const command = (key: string, modifiers: Partial<PartialHotkey> = {}) =>
  platformHotkeyDescriptor({ all: { key, ctrl: true, ...modifiers }, mac: { key, meta: true, ...modifiers } });
/**
 * There is no macOS variant here, so Ctrl remains Ctrl there. That sets "Digit" with Ctrl apart
 * from `command("Digit")` on macOS, where the latter needs the command key; on other systems the
 * two are the same combination.
 */
const everywhere = (key: string, modifiers: Partial<PartialHotkey> = {}) =>
  platformHotkeyDescriptor({ all: { key, ...modifiers } });

/** The shortcuts that the user can learn. */
export const hotkeyTable = {
  ChooseSuggestedChatByIndex: {
    textI18nKey: "hotkeys.open_chat_by_number",
    descriptor: command("Digit"),
    disabled: false,
    groupId: GLOBAL,
  },
  ChooseChatWithOneselfByZero: {
    textI18nKey: "hotkeys.open_chat_saved_messages",
    descriptor: command("Digit0"),
    disabled: false,
    groupId: GLOBAL,
  },
  ChooseSuggestedItemByIndex: {
    textI18nKey: "hotkeys.choose_suggest_by_number",
    descriptor: everywhere("Digit", { ctrl: true }),
    groupId: GLOBAL,
  },
  CloseAllChats: { descriptor: everywhere("Escape"), disabled: true, groupId: GLOBAL },
  FocusMessagesSearch: { textI18nKey: "hotkeys.search_messages_in_chat", descriptor: command("KeyF"), groupId: GLOBAL },
  FocusThreadMessagesSearch: {
    textI18nKey: "chat_info.search_in_thread",
    descriptor: command("KeyF", { shift: true }),
    groupId: GLOBAL,
  },
  GlobalSearchByF3: { textI18nKey: "hotkeys.global_search", descriptor: everywhere("F3"), groupId: GLOBAL },
  CopySelectedMessages: { textI18nKey: "hotkeys.copy_selected_messages", descriptor: command("KeyC"), groupId: GLOBAL },
  ReplyToPreviousMessage: {
    textI18nKey: "hotkeys.reply_to_previous_message",
    descriptor: command("ArrowUp"),
    groupId: GLOBAL,
  },
  ReplyToNextMessage: {
    textI18nKey: "hotkeys.reply_to_next_message",
    descriptor: command("ArrowDown"),
    groupId: GLOBAL,
  },
  OpenFileUploader: { textI18nKey: "hotkeys.open_file_uploader", descriptor: command("KeyU"), groupId: GLOBAL },
  FocusOnFirstFoundedElement: { descriptor: everywhere("ArrowDown"), disabled: true, groupId: GLOBAL },
  FocusToChatList: {
    textI18nKey: "hotkeys.focus_on_first_visible_chat",
    descriptor: everywhere("F1", { shift: true }),
    groupId: GLOBAL,
  },
  FocusToChat: {
    textI18nKey: "hotkeys.focus_on_first_visible_message",
    descriptor: everywhere("F2", { shift: true }),
    groupId: GLOBAL,
  },
  OpenSettings: { textI18nKey: "hotkeys.open_settings", descriptor: command(","), disabled: false, groupId: GLOBAL },
  OpenQuickAccessPanel: {
    textI18nKey: "hotkeys.quick_access_panel.enable",
    descriptor: command("KeyG"),
    disabled: true,
    groupId: QUICK_ACCESS_PANEL,
  },
  FocusQAPAllSearch: {
    textI18nKey: "hotkeys.quick_access_panel.global_filter",
    descriptor: command("KeyU"),
    disabled: true,
    groupId: QUICK_ACCESS_PANEL,
  },
  FocusQAPMessagesSearch: {
    textI18nKey: "hotkeys.quick_access_panel.messages_search",
    descriptor: command("KeyM"),
    disabled: true,
    groupId: QUICK_ACCESS_PANEL,
  },
  FocusQAPParticipantsSearch: {
    textI18nKey: "hotkeys.quick_access_panel.participants_search",
    descriptor: command("KeyP"),
    disabled: true,
    groupId: QUICK_ACCESS_PANEL,
  },
  FocusQAPChatsSearch: {
    textI18nKey: "hotkeys.quick_access_panel.chats_search",
    descriptor: command("KeyC"),
    disabled: true,
    groupId: QUICK_ACCESS_PANEL,
  },
  FocusQAPFilesSearch: {
    textI18nKey: "hotkeys.quick_access_panel.files_search",
    descriptor: command("KeyF"),
    disabled: true,
    groupId: QUICK_ACCESS_PANEL,
  },
  FocusQAPLinksSearch: {
    textI18nKey: "hotkeys.quick_access_panel.links_search",
    descriptor: command("KeyL"),
    disabled: true,
    groupId: QUICK_ACCESS_PANEL,
  },
} satisfies Record<string, HotkeyDefinition>;

/**
 * Follows the table, so renaming an entry turns each outdated name in typed code into a compile
 * error.
 */
export type HotkeyName = keyof typeof hotkeyTable;
