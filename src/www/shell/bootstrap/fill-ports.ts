/*
 * Hands functions of the chats, content and shell modules, together with access to the store and
 * the app controller, to the ports of uikit, transport, chats and state. Some functions are passed
 * on as they are; others are wrapped so that they look up the store or a query at the moment of
 * the call. The wrapping matters because startMainWindow fills the ports before it creates the
 * store and registers it with setAppStore. Reading the store directly in here would therefore come
 * too early.
 */
import { sendChatOpenAfterSync } from "#www/chats/commands/chat-open-event.ts";
import { handleIncomingMessage } from "#www/chats/commands/incoming-message.ts";
import { fetchMessages } from "#www/chats/commands/load-history.ts";
import { reloadOnUserChanged } from "#www/chats/commands/reload-on-user-changed.ts";
import { getMainChatListItems } from "#www/chats/list/chat-list-items.ts";
import { getCurrentChatId, navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { recommendedContactsQuery } from "#www/chats/phone/recommended-contacts-query.ts";
import { setChatsPorts } from "#www/chats/ports.ts";
import { getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { canEditMessage } from "#www/chats/selectors/message-permissions.ts";
import { describeLastMessage } from "#www/chats/selectors/message-text-selectors.ts";
import { getTranslationLangForChat } from "#www/chats/selectors/translation-selectors.ts";
import { canPlayFile } from "#www/content/files/file-viewers.ts";
import { releaseFiles, retryMessage, sendFiles } from "#www/content/upload/send-files.ts";
import { liveAnnouncer } from "#www/foundations/a11y/live-announcer.ts";
import { isNestedForwardsEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { openThreadView } from "#www/shell/openers/open-thread-view.ts";
import { closePopup, openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { getAppStore } from "#www/state/app-store.ts";
import { appController } from "#www/state/controllers/app-controller.ts";
import { setStatePorts } from "#www/state/ports.ts";
import { setTransportPorts } from "#www/transport/ports.ts";
import { uikitPorts } from "#www/uikit/ports.ts";

/** Gives the lower modules what they need of the higher ones. */
export function fillPorts(): void {
  // The wrapper drops whatever arguments uikit passes, so navigateToRoot runs without options
  // here, unlike in leaveCurrentChat below.
  uikitPorts.navigateToRoot = () => navigateToRoot();
  setTransportPorts({
    getKnownUser: () => appController.user,
    isPageOf: guid => [guid, ""].includes(getAppStore().getState().authId),
    setUser: user => appController.setUser(user),
    // The state is read anew on each call, so the answer follows later changes of the chat's
    // language.
    getTranslationLangCode: chatId => getTranslationLangForChat(getAppStore().getState(), chatId),
    isNestedForwardsEnabled: () => isNestedForwardsEnabled(getAppStore().getState()),
    isWindowActive: () => getAppStore().getState().window.visible,
  });
  setChatsPorts({ openConfirmPopup, closePopup, openThreadView, sendFiles, canPlayFile });
  setStatePorts({
    handleIncomingMessage,
    sendMessage: retryMessage,
    getCurrentChatId,
    leaveCurrentChat: () => navigateToRoot({ redirect: true }),
    announce: (...texts) => liveAnnouncer.add(...texts),
    forgetRecommendedContacts: () => recommendedContactsQuery().invalidate(),
    reloadOnUserChanged,
    describeLastMessage,
    getChatTitle,
    fetchMessages,
    sendChatOpenAfterSync,
    releaseFiles,
    canEditMessage,
    // Separators are removed before the cut, so they take no place in the count: for the rows A,
    // separator, B and a count of 2 the result is A and B, while cutting first would leave A
    // alone. A list shorter than the count gives fewer ids.
    getFirstChatIds: (state, count) =>
      getMainChatListItems(state, { selectedChatId: getCurrentChatId() })
        .filter(({ isSeparator }) => !isSeparator)
        .slice(0, count)
        .map(({ id }) => id),
  });
}
