import type { KeyboardEvent } from "react";
import { removeQuote } from "#www/chat-screen/quote/remove-quote.ts";
import { editFromCompose, moveReplyTarget } from "#www/chats/commands/compose-commands.ts";
import type { AppStore } from "#www/state/types.ts";

/** Keys of the composer that concern other messages than the one being written. True when the key was one of them. */
export function handleComposeKey(event: KeyboardEvent<HTMLTextAreaElement>, store: AppStore, chatId: string): boolean {
  const { key, currentTarget } = event;
  const isCommand = event.ctrlKey || event.metaKey;
  if (key === "ArrowUp" || key === "ArrowDown") {
    if (isCommand) store.dispatch(moveReplyTarget(chatId, key === "ArrowUp" ? "up" : "down"));
    return isCommand || (key === "ArrowUp" && !currentTarget.value && store.dispatch(editFromCompose(chatId)));
  }
  return key === "Escape" && store.dispatch(removeQuote(chatId));
}
