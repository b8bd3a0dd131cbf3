/*
 * Shows the author and text of the message a thread hangs on, as a bar that leads to that message
 * when clicked. Both strings are derived from the store by parentState, so the bar follows changes
 * to the message.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { ChatBarLayout, FirstDescription, QuoteMark, SecondDescription } from "#www/chat-screen/bars/chat-bar.tsx";
import { goToThreadParent } from "#www/chats/commands/go-to-readable-message.ts";
import { decodeThreadId } from "#www/chats/model/chat-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getMessageAuthorDisplayName, getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";

function parentState(state: RootState, threadId: string) {
  // The message itself comes first; the copy kept with the thread's chat steps in when the message
  // is not in the store.
  const message = getMessage(state, decodeThreadId(threadId)) ?? getChat(state, threadId)?.threadParentMessage;
  return message && { author: getMessageAuthorDisplayName(state, message), text: getMessagePlainText(state, message) };
}

/** The message that the thread is about. */
export function ThreadParentBar({ threadId }: { threadId: string }) {
  const dispatch = useAppDispatch();
  // parentState builds a new object on each call; the shallow comparison of its two strings
  // prevents needless renders.
  const parent = useShallowSelector(state => parentState(state, threadId), [threadId]);
  // Neither source has the message, so there is no bar at all.
  if (!parent) return null;
  return (
    <ChatBarLayout
      border
      onClick={() => dispatch(goToThreadParent(threadId))}
      label={`${i18n("threads.a11y.go_to_parent_message")}: ${parent.author} ${parent.text}`}
      testTag="thread-parent"
    >
      <QuoteMark>
        <FirstDescription>{parent.author}</FirstDescription>
        <SecondDescription>{parent.text}</SecondDescription>
      </QuoteMark>
    </ChatBarLayout>
  );
}
