/*
 * Turns the parts of an address into a loader, which fetches the chat, and a selector, which finds
 * its id in the store, and hands both to the chatRoute screen. ChatPlace stands in between: once
 * the screen reports a failure, the reason is drawn in its place. The join route adds two effects
 * and otherwise works as a route by invite hash. Loaders are memoized, since ChatPlace tells
 * addresses apart by the loader's identity.
 */
import { useCallback, useEffect, useState } from "react";
import { createCancelTokenSource } from "#shared/async/cancellation.ts";
import { joinAutomatically } from "#www/chats/commands/join-chat.ts";
import { openThread } from "#www/chats/commands/open-thread.ts";
import { resolveChat } from "#www/chats/commands/resolve-chat.ts";
import { resolveOneTimeToken } from "#www/chats/commands/resolve-one-time-token.ts";
import type { NavigationTarget } from "#www/chats/navigation/navigation-target.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { Screen } from "#www/shell/lazy/screen.tsx";
import { appController } from "#www/state/controllers/app-controller.ts";
import { ChatTaskStage, chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import { resolveChatTarget } from "#www/state/selectors/resolve-chat-target.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import type { AppThunk, RootState } from "#www/state/types.ts";
import { ChatFailure } from "./chat-failure.tsx";
import type { ChatRouteProps } from "./chat-route-props.ts";
import { useCanonicalRedirect } from "./use-canonical-redirect.ts";

/** The chat, or why the user cannot have it. */
function ChatPlace(props: Omit<ChatRouteProps, "onFailure">) {
  const { loader } = props;
  const [failure, setFailure] = useState<{ loader: unknown; error: unknown }>();
  // Closes over its own loader, so a late failure of an earlier address is filed under that
  // address and not shown for the present one.
  const fail = useCallback((error: unknown) => setFailure({ loader, error }), [loader]);
  // Each address has a loader of its own, so what failed there says nothing about the next one.
  if (failure?.loader === loader) return <ChatFailure error={failure.error} />;
  return <Screen name="chatRoute" {...props} onFailure={fail} />;
}

/** Most chats come with the synchronisation; only what it did not bring is asked for. */
const resolveAfterSync =
  (target: NavigationTarget): AppThunk<Promise<void>> =>
  async dispatch => {
    await appController.waitForInitialAppSync();
    await dispatch(resolveChat(target));
  };

interface TargetRouteProps {
  /** The one field by which the address names the chat. */
  by: "chatId" | "alias" | "guid" | "nickname" | "inviteHash";
  value: string;
  timestamp?: number | undefined;
}

export function TargetRoute({ by, value, timestamp }: TargetRouteProps) {
  // A new function here would count as a new address and hide a failure already shown, so its
  // identity changes just with by and value.
  const loader = useCallback(() => resolveAfterSync({ [by]: value }), [by, value]);
  const selector = useCallback(
    (state: RootState) => getChat(state, resolveChatTarget(state, { [by]: value }))?.chat_id,
    [by, value],
  );
  return <ChatPlace loader={loader} selector={selector} timestamp={timestamp} useMiddleware={useCanonicalRedirect} />;
}

export function LinkTokenRoute({ token }: { token: string }) {
  // The factory is passed uncalled, so the source is made once per mount; the effect below cancels
  // it when the route is left.
  const [source] = useState(createCancelTokenSource);
  useEffect(() => () => source.cancel(), [source]);
  const loader = useCallback(() => resolveOneTimeToken({ token, cancelToken: source.token }), [token, source]);
  // Yields undefined until the store maps the token to a chat that it also knows.
  const selector = useCallback(
    (state: RootState) => getChat(state, state.chatsMeta.oneTimeTokenToChatId.get(token))?.chat_id,
    [token],
  );
  return <ChatPlace loader={loader} selector={selector} />;
}

interface JoinRouteProps {
  inviteHash: string;
  autoJoinHash: string | undefined;
  timestamp: number | undefined;
  threadMessageTimestamp: number | undefined;
}

export function JoinRoute({ inviteHash, autoJoinHash, timestamp, threadMessageTimestamp }: JoinRouteProps) {
  const dispatch = useAppDispatch();

  useEffect(() => {
    if (autoJoinHash) dispatch(joinAutomatically(inviteHash, autoJoinHash));
  }, [dispatch, inviteHash, autoJoinHash]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the link names its thread once
  useEffect(() => {
    // Both are needed: timestamp goes into the thread's data, threadMessageTimestamp is where to
    // open within it.
    if (!timestamp || !threadMessageTimestamp) return;
    // The address holds a hash and not the chat's id, so the task is filed under the invite hash
    // and gets the id through its callback.
    chatTaskScheduler.addTask({
      params: { inviteHash },
      stage: ChatTaskStage.CHAT_ENTERED,
      tag: "useOpenThread",
      callback: chatId =>
        dispatch(openThread({ timestamp: threadMessageTimestamp, threadData: { chatId, timestamp } })),
    });
  }, []);
  return <TargetRoute by="inviteHash" value={inviteHash} timestamp={timestamp} />;
}
