import { useEffect, useRef } from "react";
import { ignoreCanceled, makeCancelable } from "#shared/async/cancellation.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import { ChatAccessDeniedError } from "#www/chats/model/chat-access-errors.ts";
import { canRead } from "#www/chats/model/chat-relations.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { chatOpenTimer } from "#www/foundations/telemetry/chat-open-timer.ts";
import type { ChatRouteProps } from "#www/shell/routing/chat-route-props.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { ChatAccessBoundary } from "./chat-access-boundary.tsx";
import { ChatContainer } from "./chat-container.tsx";
import { ChatLogScope } from "./chat-log-scope.tsx";

const neverBusy = () => false;

/** Finds the chat that an address names, and shows it. */
export function ChatRoute(props: ChatRouteProps) {
  const { loader, selector, timestamp, useMiddleware = neverBusy, onFailure } = props;
  const fail = useEventCallback((error: unknown) => {
    chatOpenTimer.fail();
    onFailure(error);
  });
  const dispatch = useAppDispatch();
  const chatId = useShallowSelector(selector, [selector]);
  const isReadable = useShallowSelector(state => canRead(getChat(state, chatId)), [chatId]);

  useEffect(() => {
    if (chatId) return;
    const loading = makeCancelable(dispatch(loader()));
    loading.catch(ignoreCanceled(fail));
    return () => loading.cancel();
  }, [chatId, loader, dispatch, fail]);

  useEffect(() => {
    if (chatId && !isReadable) fail(new ChatAccessDeniedError({ chatId }));
  }, [chatId, isReadable, fail]);

  const isBusy = useMiddleware(chatId, timestamp);
  useEffect(() => {
    if (isBusy || !chatId || !isReadable || !timestamp) return;
    // The message's place in the address has done its work: coming back leads to where one read last.
    dispatch(goToMessage({ chatId, timestamp, align: "top", forceRedirect: true, redirect: true }));
  }, [isBusy, chatId, isReadable, timestamp, dispatch]);

  // An open chat stays in view while it goes to another of its messages.
  const shownChatId = useRef<string>(undefined);
  const isShown = !!chatId && isReadable && !isBusy && (!timestamp || shownChatId.current === chatId);
  useEffect(() => {
    shownChatId.current = isShown ? chatId : undefined;
  }, [isShown, chatId]);
  if (!isShown) {
    return <Loader visible conversation appearanceDelay={200} ARIALabel={i18n("common.loading")} />;
  }
  return (
    <ChatAccessBoundary key={chatId} onFailure={fail}>
      <ChatLogScope chatId={chatId}>
        <ChatContainer chatId={chatId} />
      </ChatLogScope>
    </ChatAccessBoundary>
  );
}
