import type { KeyboardEvent } from "react";
import { removeQuote } from "#www/chat-screen/quote/remove-quote.ts";
import { editFromCompose } from "#www/chats/commands/compose-commands.ts";
import type { AppStore } from "#www/state/types.ts";

/** Keys of the composer that concern other messages than the one being written. True when the key was one of them. */
export function handleComposeKey(event: KeyboardEvent<HTMLTextAreaElement>, store: AppStore, chatId: string): boolean {
  const { key, currentTarget, ctrlKey, metaKey } = event;
  if (key === "ArrowUp" && !ctrlKey && !metaKey) {
    return !currentTarget.value && store.dispatch(editFromCompose(chatId));
  }
  return key === "Escape" && store.dispatch(removeQuote(chatId));
}
