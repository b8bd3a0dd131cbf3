/*
 * Shows a thread and looks after its life on the screen. While mounted it marks the thread as
 * active and keeps it in sync; ChatRoute gets a loader that fetches it and a selector that tells
 * when it is there. A failure is reported to the embedding page and replaces the route with a
 * message. Until the thread is open, a separate close button offers a way out.
 */
import { useCallback, useEffect, useState } from "react";
import { LoggableError } from "#shared/errors/loggable-error.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import { ChatRoute } from "#www/chat-screen/window/chat-route.tsx";
import { focusComposer } from "#www/chats/commands/focus-composer.ts";
import { ChatAccessError } from "#www/chats/model/chat-access-errors.ts";
import { getCurrentChatId } from "#www/chats/navigation/navigate.ts";
import type { ThreadView } from "#www/chats/ports.ts";
import { isLoadedThread } from "#www/chats/selectors/thread-selectors.ts";
import { parentWindow } from "#www/foundations/embedding/parent-window.ts";
import { LegacyEmptyList } from "#www/shell/components/lists/legacy-empty-list.tsx";
import { threadsActions } from "#www/state/slices/threads.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { loadThread } from "./load-thread.ts";
import { ThreadCloseButton } from "./thread-close-button.tsx";
import { useThreadSync } from "./use-thread-sync.ts";
import "./thread-container.css";

function reportToEmbeddingPage(error: unknown): void {
  // Anything can be thrown, so a value that is no Error is wrapped to give it a message and a
  // stack.
  const { message, stack } = error instanceof Error ? error : new Error(String(error));
  const additional = error instanceof LoggableError ? error.loggerFields : undefined;
  parentWindow.sendMessage({ type: "chatLoadError", payload: { error: { message, stack }, additional } });
}

/** What is said about one message, beside the chat that it stands in. */
export function ThreadContainer({ threadId, inviteHash, anchor }: ThreadView) {
  const dispatch = useAppDispatch();
  const [failure, setFailure] = useState<{ error: unknown }>();
  // Taken apart into plain values so that a new inviteHash object with the same content does not
  // change the loader below.
  const { hash, timestamp } = inviteHash ?? {};
  useThreadSync(threadId);

  useEffect(() => {
    dispatch(threadsActions.setActiveThreadId({ activeThreadId: threadId }));
    // Also runs when threadId changes: the old thread is closed before the new one is made active.
    return () => {
      dispatch(threadsActions.closeThread());
      // The chat that the thread stood beside goes on where the user was.
      const openChatId = getCurrentChatId();
      if (openChatId) focusComposer(openChatId);
    };
  }, [dispatch, threadId]);

  const loader = useCallback(
    () => loadThread({ threadId, inviteHash: hash === undefined ? undefined : { hash, timestamp }, anchor }),
    [threadId, hash, timestamp, anchor],
  );
  // Gives the id only once the thread is loaded. An invitation without a threadId gives undefined
  // throughout.
  const selector = useCallback(
    (state: RootState) => (threadId && isLoadedThread(state, threadId) ? threadId : undefined),
    [threadId],
  );
  const fail = useCallback((error: unknown) => {
    reportToEmbeddingPage(error);
    // The error is wrapped in an object, so even a thrown undefined counts as a failure.
    setFailure({ error });
  }, []);

  const isOpen = useAppSelector(state => selector(state) !== undefined) && !failure;
  // Access errors may bring their own text; other errors fall back to the general one.
  const textKey = failure?.error instanceof ChatAccessError ? failure.error.i18nKey : undefined;
  return (
    <>
      {!isOpen && (
        <div className="vesk-thread-way-out">
          <ThreadCloseButton />
        </div>
      )}
      {failure ? (
        <LegacyEmptyList title={i18n(textKey ?? "error.cant_open_thread")} center />
      ) : (
        <ChatRoute loader={loader} selector={selector} onFailure={fail} />
      )}
    </>
  );
}
