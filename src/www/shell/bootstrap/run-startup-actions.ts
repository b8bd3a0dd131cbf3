import { pasteIntoCompose } from "#www/chats/commands/open-chat-target.ts";
import { getRouteChatTarget } from "#www/chats/navigation/current-location.ts";
import { takeCgiParam } from "#www/foundations/page/cgi-params.ts";
import { ChatTaskStage, chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import type { AppStore } from "#www/state/types.ts";

/** The page may be opened with a text for the chat that its address names. */
export function runStartupActions({ dispatch }: AppStore): void {
  const target = getRouteChatTarget();
  const text = target && takeCgiParam("text");
  if (!text) return;
  chatTaskScheduler.addTask({
    params: target,
    stage: ChatTaskStage.CHAT_ENTERED,
    tag: "pasteMessageFromCGI",
    callback: chatId => void dispatch(pasteIntoCompose(chatId, text)),
  });
}
