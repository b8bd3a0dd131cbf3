/*
 * Decides where a press on a link preview leads. openPreviewTarget goes through the user, the
 * message and the chat of the answer and hands the rest to openLink; openMessage takes over for
 * messages and tells threads from other chats. writeToPreviewedUser is a second way in, which goes
 * to the chat with a user instead of their card.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { openThread } from "#www/chats/commands/open-thread.ts";
import { decodeThreadId } from "#www/chats/model/chat-id.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { openLink } from "#www/chats/navigation/open-link.ts";
import { canCreateChats, canReachUser } from "#www/chats/selectors/chat-permissions.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { isNavigationDisabled } from "#www/foundations/flags/experiment-switches.ts";
import { canNavigateInApp } from "#www/foundations/page/environment.ts";
import { openUserCard } from "#www/shell/openers/open-contact-card.ts";
import type { AppThunk } from "#www/state/types.ts";
import type { UrlPreviewAnswer } from "#www/transport/registry/url-preview-answer.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

const openMessage =
  ({ chat, timestamp }: NonNullable<UrlPreviewAnswer["message"]>): AppThunk =>
  (dispatch, getState) => {
    const { chat_id: chatId, invite_hash: hash } = chat;
    const threadData = decodeThreadId(chatId);
    if (threadData) {
      // The invitation carries the timestamp from the thread's id, while the one passed beside it
      // is that of the linked message.
      const inviteHash = hash ? { hash, timestamp: threadData.timestamp } : undefined;
      dispatch(openThread({ threadData, timestamp, inviteHash }));
      return;
    }
    // The invitation lets those in who do not know the chat yet.
    const target = !hash || getChat(getState(), chatId) ? { chatId } : { inviteHash: hash };
    navigateToChat({ ...target, anchorTimestamp: timestamp, logParams: { source: "message_url_preview" } });
  };

/** Opens here what lies in the messenger, and everything else as any link. */
export const openPreviewTarget =
  (url: string, { chat, user, message }: UrlPreviewAnswer): AppThunk =>
  (dispatch, getState) => {
    // The order matters: an answer with both a message and a chat leads to the message, not just
    // to the chat. Where the app cannot navigate, even a known user is left to openLink.
    if (!canNavigateInApp(isNavigationDisabled(getState()))) openLink(url);
    else if (user) dispatch(openUserCard({ guid: user.guid }));
    else if (message) dispatch(openMessage(message));
    else if (chat) {
      // An invitation goes before the id here, whether or not the chat is known.
      const target = chat.invite_hash ? { inviteHash: chat.invite_hash } : { chatId: chat.chat_id };
      navigateToChat({ ...target, logParams: { source: "chat_url_preview" } });
    } else openLink(url);
  };

export const writeToPreviewedUser =
  (guid: string): AppThunk =>
  (_, getState) => {
    const state = getState();
    if (isNavigationDisabled(state)) return;
    // Either is enough: whoever may not create chats still gets to a user that canReachUser
    // allows. The toast appears only when both fail.
    if (canCreateChats(state) || canReachUser(state, guid)) {
      navigateToChat({ guid, logParams: { source: "user_url_preview" } });
    } else {
      toastService.show(i18n("error.can_not_create_chat"));
    }
  };
