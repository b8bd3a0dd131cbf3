import { focusManager } from "#www/uikit/services/focus/manager.ts";

/** Whoever acts on a message of the chat often goes on by writing. */
export const focusComposer = (chatId: string): void =>
  void focusManager.autofocus({ scope: chatId, inputsPreferred: true, root: true });
