import type { KeyboardEvent } from "react";
import { cancelQuote } from "#www/chat-screen/quote/quote-block.tsx";
import { editFromCompose, moveReplyTarget } from "#www/chats/commands/compose-commands.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { ComposeMode } from "#www/state/slices/compose.ts";
import type { AppStore } from "#www/state/types.ts";

/** Keys of the composer that concern other messages than the one being written. True when the key was one of them. */
export function handleComposeKey(event: KeyboardEvent<HTMLTextAreaElement>, store: AppStore, chatId: string): boolean {
  const isCommand = event.ctrlKey || event.metaKey;
  const isTaken = () => {
    if (event.key === "ArrowUp" && isCommand) return store.dispatch(moveReplyTarget(chatId, "up"));
    if (event.key === "ArrowDown" && isCommand) return store.dispatch(moveReplyTarget(chatId, "down"));
    if (event.key === "ArrowUp" && !event.currentTarget.value) return store.dispatch(editFromCompose(chatId));
    if (event.key !== "Escape" || getCompose(store.getState(), chatId).mode === ComposeMode.NEW) return false;
    return store.dispatch(cancelQuote(chatId));
  };
  if (isTaken() === false) return false;
  event.preventDefault();
  event.stopPropagation();
  return true;
}
