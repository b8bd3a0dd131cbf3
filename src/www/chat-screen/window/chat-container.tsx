import { useEffect } from "react";
import { ComposeContainer } from "#www/chat-screen/composer/compose-container.tsx";
import { ChatHeaderContainer } from "#www/chat-screen/header/chat-header-container.tsx";
import { MessageList } from "#www/chat-screen/list/message-list.tsx";
import { getSelectionSource, SelectedMessagesPanel } from "#www/chat-screen/selection/selected-messages-panel.tsx";
import { handleChatEntered, handleChatLeft } from "#www/chats/commands/chat-visits.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { getSelectedMessageKeys } from "#www/message-view/selection/message-selection.ts";
import { selectionActions } from "#www/state/slices/selection.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { ChatWindow } from "./chat-window.tsx";

/** One chat or thread: who it is with, what was said, and the place to answer. Another chat takes the focus anew. */
export function ChatContainer({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const isSelecting = useAppSelector(state => getSelectedMessageKeys(state, getSelectionSource(chatId)).length > 0);
  useEffect(() => {
    dispatch(handleChatEntered(chatId));
    return () => {
      handleChatLeft(chatId);
      dispatch(selectionActions.clear());
    };
  }, [chatId, dispatch]);
  return (
    <ChatWindow key={chatId} chatId={chatId} isThread={isThreadId(chatId)}>
      <ChatHeaderContainer chatId={chatId} />
      <MessageList chatId={chatId} />
      {isSelecting ? <SelectedMessagesPanel chatId={chatId} /> : <ComposeContainer chatId={chatId} />}
    </ChatWindow>
  );
}
