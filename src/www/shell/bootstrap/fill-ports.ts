import { handleIncomingMessage } from "#www/chats/commands/incoming-message.ts";
import { fetchMessages } from "#www/chats/commands/load-history.ts";
import { getMainChatListItems } from "#www/chats/list/chat-list-items.ts";
import { getCurrentChatId, navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { setChatsPorts } from "#www/chats/ports.ts";
import { getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { liveAnnouncer } from "#www/foundations/a11y/live-announcer.ts";
import { closePopup, openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { appController } from "#www/state/controllers/app-controller.ts";
import { setStatePorts } from "#www/state/ports.ts";
import { setTransportPorts } from "#www/transport/ports.ts";
import { uikitPorts } from "#www/uikit/ports.ts";
import { reloadOnUserChanged } from "./reload-on-user-changed.ts";

/** Gives the lower modules what they need of the higher ones. */
export function fillPorts(): void {
  uikitPorts.navigateToRoot = () => navigateToRoot();
  setTransportPorts({
    getKnownUser: () => appController.user,
    setUser: user => appController.setUser(user),
  });
  setChatsPorts({ openConfirmPopup, closePopup });
  setStatePorts({
    handleIncomingMessage,
    getCurrentChatId,
    leaveCurrentChat: () => navigateToRoot({ redirect: true }),
    announce: (...texts) => liveAnnouncer.add(...texts),
    reloadOnUserChanged,
    getChatTitle,
    fetchMessages,
    getFirstChatIds: (state, count) =>
      getMainChatListItems(state, { selectedChatId: getCurrentChatId() })
        .filter(({ isSeparator }) => !isSeparator)
        .slice(0, count)
        .map(({ id }) => id),
  });
}
