import type { KeyboardEvent } from "react";
import { getComposeQuote } from "#www/chat-screen/quote/compose-quote.ts";
import { editFromCompose, moveReplyTarget } from "#www/chats/commands/compose-commands.ts";
import { cancelQuote, disableUrlPreview } from "#www/chats/commands/compose-options.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { ComposeMode } from "#www/state/slices/compose.ts";
import type { AppStore } from "#www/state/types.ts";

/** Keys of the composer that concern other messages than the one being written. True when the key was one of them. */
export function handleComposeKey(event: KeyboardEvent<HTMLTextAreaElement>, store: AppStore, chatId: string): boolean {
  const { key, currentTarget } = event;
  const isCommand = event.ctrlKey || event.metaKey;
  if (key === "ArrowUp" || key === "ArrowDown") {
    if (isCommand) store.dispatch(moveReplyTarget(chatId, key === "ArrowUp" ? "up" : "down"));
    return isCommand || (key === "ArrowUp" && !currentTarget.value && store.dispatch(editFromCompose(chatId)));
  }
  if (key !== "Escape") return false;
  const hasPreview = !!getComposeQuote(store.getState(), chatId)?.url;
  if (!hasPreview && getCompose(store.getState(), chatId).mode === ComposeMode.NEW) return false;
  store.dispatch(hasPreview ? disableUrlPreview(chatId) : cancelQuote(chatId));
  return true;
}
