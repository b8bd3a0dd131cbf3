import { useEffect } from "react";
import { ComposeContainer } from "#www/chat-screen/composer/compose-container.tsx";
import { ChatHeaderContainer } from "#www/chat-screen/header/chat-header-container.tsx";
import { MessageList } from "#www/chat-screen/list/message-list.tsx";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import { ChatWindow } from "./chat-window.tsx";

/** One chat or thread: who it is with, what was said, and the place to answer. */
export function ChatContainer({ chatId }: { chatId: string }) {
  useEffect(() => {
    chatTaskScheduler.handleEnter(chatId);
    return () => chatTaskScheduler.handleLeave(chatId);
  }, [chatId]);
  return (
    <ChatWindow chatId={chatId} isThread={isThreadId(chatId)}>
      <ChatHeaderContainer chatId={chatId} />
      <MessageList chatId={chatId} />
      <ComposeContainer chatId={chatId} />
    </ChatWindow>
  );
}
