/*
 * Decides by the class of the error what the user sees when a chat cannot be opened. A
 * SwitchAccountAccessError has a screen of its own. The other two ways draw nothing themselves:
 * they act in an effect, by opening the join wall as a modal or by showing a toast and going to
 * the root.
 */
import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { joinChatWithLogin } from "#www/chats/commands/join-chat.ts";
import { ChatAccessError, JoinRequiredError, SwitchAccountAccessError } from "#www/chats/model/chat-access-errors.ts";
import { getCurrentPathname } from "#www/chats/navigation/current-location.ts";
import { navigateToChat, navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { ChangeAccountErrorScreen } from "./change-account-error-screen.tsx";
import { JoinWall } from "./join-wall.tsx";

/** A chat that has to be joined before one may look into it. */
function JoinWallOpener({ error }: { error: JoinRequiredError }) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const { errorInfo, inviteHash } = error;
    const { chatId } = errorInfo;
    const join = () => {
      tallyxCounter.params({ event: "join_wall_join_requested", chatId });
      modalsManager.closeAllModals();
      // Without an invite hash there is nothing to join with, so the click just closes the modals.
      if (!inviteHash) return;
      const onSuccess = () => navigateToChat({ chatId, redirect: true });
      dispatch(joinChatWithLogin({ chatId, inviteHash, source: "join_wall_join_button", onSuccess }));
    };
    // Taken when the wall opens and compared after it has closed; equal paths mean that the user
    // stayed.
    const wallPath = getCurrentPathname();
    // A closed wall leaves nothing to look at, unless it closed because the user went elsewhere.
    const leave = () => getCurrentPathname() === wallPath && navigateToRoot({ redirect: true });
    modalsManager.open({
      component: JoinWall,
      props: { info: errorInfo, onJoinClick: join },
      options: { fullscreen: false },
      stateless: true,
      // Put off to a later task, so that a navigation made in the same turn as the closing has
      // changed the path before it is compared.
      onClose: () => setTimeout(leave),
    });
  }, [error, dispatch]);
  return null;
}

/** Says why and goes back to the list. */
function ChatUnavailable({ error }: { error: unknown }) {
  useEffect(() => {
    // Errors of other classes, or without a key, get the general text for a failed join.
    const i18nKey = error instanceof ChatAccessError ? error.i18nKey : undefined;
    toastService.showError(error, i18n(i18nKey ?? "error.join_chat"));
    navigateToRoot({ redirect: true });
  }, [error]);
  return null;
}

export function ChatFailure({ error }: { error: unknown }) {
  if (error instanceof SwitchAccountAccessError) return <ChangeAccountErrorScreen error={error} />;
  if (error instanceof JoinRequiredError) return <JoinWallOpener error={error} />;
  return <ChatUnavailable error={error} />;
}
