/*
 * Names the chat or thread for whatever is logged below it, and reports each one once when it is
 * shown. The reporting component draws nothing; it sits inside the scope so that its own hit is
 * logged from there.
 */
import { type ReactNode, useEffect } from "react";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { getChatTypeForLog } from "#www/chats/selectors/chat-kinds.ts";
import { getChat, isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import { chatOpenTimer } from "#www/foundations/telemetry/chat-open-timer.ts";
import { UiLoggerScope, useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { useAppStore } from "#www/state/store-hooks.ts";

/**
 * Reported when the store knows no namespace for the chat.
 */
const noNamespace = -1;

function ShownChatLog({ chatId }: { chatId: string }) {
  const store = useAppStore();
  const { hit } = useUiLogger();
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each chat that is shown
  useEffect(() => {
    // Read once instead of subscribed to: the report tells how things stood when the chat
    // appeared, and later changes do not send another.
    const state = store.getState();
    const details = {
      namespace: getChat(state, chatId)?.namespace ?? noNamespace,
      subscribed: isChatSubscribed(state, chatId),
      navigationChain: chatOpenTimer.events,
    };
    if (isThreadId(chatId)) hit("thread_shown", details);
    else hit("chat_shown", { type: getChatTypeForLog(state, chatId), ...details });
  }, [chatId]);
  return null;
}

/** What is reported from inside tells in which chat it happened. */
export function ChatLogScope({ chatId, children }: { chatId: string; children: ReactNode }) {
  // A thread's id goes under `threadId`, so it is not mistaken for a chat's.
  const scope = isThreadId(chatId) ? { name: "thread", threadId: chatId } : { name: "chat", chatId };
  return (
    <UiLoggerScope {...scope}>
      <ShownChatLog chatId={chatId} />
      {children}
    </UiLoggerScope>
  );
}
