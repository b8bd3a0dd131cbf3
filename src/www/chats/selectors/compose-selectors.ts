/*
 * Reads the state of the message composer: the draft entry of a chat, whether its message goes out
 * silently, and which layout the editor takes. The first two go by chat id, the layout by a flag
 * and a local setting that hold for all chats.
 */
import { NotificationBehaviour } from "#shared/protocol/wire-enums.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { isSendingSilentMessagesEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { type ComposeEntry, ComposeMode } from "#www/state/slices/compose.ts";
import type { RootState } from "#www/state/types.ts";
import { isEditorToolbarVisible } from "./local-settings-selectors.ts";

/**
 * Shared by all chats without an entry, so it must not be changed in place.
 */
const emptyCompose: ComposeEntry = { mode: ComposeMode.NEW };

export const getCompose = (state: RootState, chatId: string): ComposeEntry => state.compose.get(chatId) ?? emptyCompose;

/** Whether the next message makes no sound; nothing where that cannot be chosen. */
export function isComposeSilent(state: RootState, chatId: string): boolean | undefined {
  const { mode, notificationBehaviour } = getCompose(state, chatId);
  // An edit cannot be made silent. The result has three values: undefined means no choice, false
  // means a choice of sound, so callers must not treat them alike.
  const canChoose = mode !== ComposeMode.EDIT && isSendingSilentMessagesEnabled(state);
  return canChoose ? notificationBehaviour === NotificationBehaviour.MUTED : undefined;
}

export const isRichTextEditorEnabled = (state: RootState): boolean =>
  !!getExperimentFlag(state, "enableRichTextEditor", false);

const plainLayout = { oneLineLayout: true, formattingRules: false };
const richLayout = { oneLineLayout: true, formattingRules: true };
const richLayoutWithToolbar = { oneLineLayout: false, formattingRules: true };

export function getComposerLayout(state: RootState) {
  // The toolbar setting counts only with the rich editor on.
  if (!isRichTextEditorEnabled(state)) {
    return plainLayout;
  }
  return isEditorToolbarVisible(state) ? richLayoutWithToolbar : richLayout;
}
