import { navigateToChat, navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { isChatListTarget, type NavigationTarget } from "#www/chats/navigation/navigation-target.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { ChatTaskStage, chatTaskScheduler } from "#www/state/controllers/chat-task-scheduler.ts";
import { draftCommitController } from "#www/state/persistence/draft-commit-controller.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import type { AppThunk } from "#www/state/types.ts";

/** `force` replaces what the user has begun to write; otherwise that stays and the text is dropped. */
export const pasteIntoCompose =
  (chatId: string, text: string, force = false): AppThunk =>
  (dispatch, getState) => {
    // The last words may still be in the field alone.
    void draftCommitController.saveDrafts();
    if (force || !getCompose(getState(), chatId).text) {
      dispatch(composeActions.update({ chatId, text, mentions: undefined }));
      appEmitter.emit("pasteForce", { text, chatId });
    }
  };

/** Goes where a link or a notification points, and puts its text into the composer there. */
export const openChatTarget =
  (target: NavigationTarget, extra: Partial<NavigationTarget> = {}): AppThunk =>
  dispatch => {
    if (isChatListTarget(target)) {
      navigateToRoot();
      return;
    }
    const { pasteText, pasteForce, ...navigation } = { ...target, ...extra };
    navigateToChat(navigation);
    if (pasteText !== undefined) {
      chatTaskScheduler.addTask({
        params: target,
        stage: ChatTaskStage.CHAT_ENTERED,
        tag: "pasteMessage",
        removeOld: true,
        callback: chatId => void dispatch(pasteIntoCompose(chatId, pasteText, pasteForce)),
      });
    }
  };
