import { useEffect } from "react";
import { PinnedMessageContainer } from "#www/chat-screen/bars/pinned-message-bar.tsx";
import { SpamSuggestBar } from "#www/chat-screen/bars/spam-suggest-bar.tsx";
import { TranslationBar } from "#www/chat-screen/bars/translation-bar.tsx";
import { canAttachFiles, canAttachImages } from "#www/chat-screen/composer/attach-files.ts";
import { ChatHeaderContainer } from "#www/chat-screen/header/chat-header-container.tsx";
import { MessageList } from "#www/chat-screen/list/message-list.tsx";
import { offerFiles } from "#www/chat-screen/upload/upload-files-modal.tsx";
import { handleChatEntered, handleChatLeft } from "#www/chats/commands/chat-visits.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { selectionActions } from "#www/state/slices/selection.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { ChatBottom } from "./chat-bottom.tsx";
import { ChatWindow } from "./chat-window.tsx";
import { useChatOrganization } from "./use-chat-organization.ts";
import { useMissedEdits } from "./use-missed-edits.ts";

/** One chat or thread: who it is with, what was said, and the place to answer. Another chat takes the focus anew. */
export function ChatContainer({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const isThread = isThreadId(chatId);
  const withFiles = useAppSelector(state => canAttachFiles(state, chatId));
  const withImages = useAppSelector(state => canAttachImages(state, chatId));
  useMissedEdits(chatId);
  useChatOrganization(chatId);
  useEffect(() => {
    dispatch(handleChatEntered(chatId));
    return () => {
      handleChatLeft(chatId);
      dispatch(selectionActions.clear());
    };
  }, [chatId, dispatch]);
  return (
    <ChatWindow
      key={chatId}
      chatId={chatId}
      isThread={isThread}
      attachFilesEnabled={withFiles}
      attachImagesEnabled={withImages}
      onDropFiles={files => dispatch(offerFiles(chatId, files))}
    >
      <ChatHeaderContainer chatId={chatId} />
      <PinnedMessageContainer chatId={chatId} />
      <TranslationBar chatId={chatId} />
      <SpamSuggestBar chatId={chatId} />
      <MessageList chatId={chatId} />
      <ChatBottom chatId={chatId} />
    </ChatWindow>
  );
}
