/*
 * Puts the subscribe, search and close buttons side by side; search takes the thread's id as a
 * chat id.
 */
import { ChatSearchButton } from "#www/chat-screen/header/chat-search-button.tsx";
import { ThreadCloseButton } from "./thread-close-button.tsx";
import { ThreadSubscribeButton } from "./thread-subscribe-button.tsx";

export const ThreadHeaderActions = ({ threadId }: { threadId: string }) => (
  <>
    <ThreadSubscribeButton threadId={threadId} />
    <ChatSearchButton chatId={threadId} />
    <ThreadCloseButton />
  </>
);
