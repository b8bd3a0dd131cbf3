import { useEffect } from "react";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import { ComposeContainer } from "../composer/compose-container.tsx";
import { ChatHeaderContainer } from "../header/chat-header-container.tsx";
import { MessageList } from "../list/message-list.tsx";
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
