/*
 * Puts together the screen of one chat or thread: header, bars, messages and bottom, inside a
 * window that also takes dropped files. Flags and rights for the window come from the store, and
 * the hooks and the effect tend to the chat while it is open. All of it hangs on the id: a new one
 * leaves the old chat, enters the next and builds the window afresh.
 */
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
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { selectionActions } from "#www/state/slices/selection.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { ChatBottom } from "./chat-bottom.tsx";
import { ChatWindow } from "./chat-window.tsx";
import { useChatOrganization } from "./use-chat-organization.ts";
import { useMissedEdits } from "./use-missed-edits.ts";

/**
 * A thread has its header whatever the flags say; a chat loses it if either flag is on.
 * `threadOpenned` speaks of a thread other than this one: with T active, the chat beside it gets
 * true and T itself false.
 */
function containerState(state: RootState, chatId: string) {
  const isOn = (flag: string) => Boolean(getExperimentFlag(state, flag, false));
  const { activeThreadId } = state.threads;
  return {
    withHeader: isThreadId(chatId) || !(isOn("disableChatList") || isOn("disableChatHeader")),
    attachFilesEnabled: canAttachFiles(state, chatId),
    attachImagesEnabled: canAttachImages(state, chatId),
    disableAutofocus: isOn("disableAutoFocus"),
    threadOpenned: activeThreadId !== undefined && activeThreadId !== chatId,
  };
}

/** One chat or thread: who it is with, what was said, and the place to answer. Another chat takes the focus anew. */
export function ChatContainer({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const isThread = isThreadId(chatId);
  // Everything but `withHeader` goes on to the window, so a field added to `containerState`
  // becomes a prop there.
  const { withHeader, ...windowState } = useShallowSelector(state => containerState(state, chatId), [chatId]);
  useMissedEdits(chatId);
  useChatOrganization(chatId);
  // On a switch React runs the old cleanup before the new effect, so one chat is left before the
  // next is entered. Clearing the selection there keeps it from outlasting its chat.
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
      {...windowState}
      onDropFiles={files => dispatch(offerFiles(chatId, files))}
    >
      {withHeader && <ChatHeaderContainer chatId={chatId} />}
      <PinnedMessageContainer chatId={chatId} />
      <TranslationBar chatId={chatId} />
      <SpamSuggestBar chatId={chatId} />
      <MessageList chatId={chatId} />
      <ChatBottom chatId={chatId} />
    </ChatWindow>
  );
}
