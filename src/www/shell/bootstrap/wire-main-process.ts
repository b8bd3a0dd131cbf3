/*
 * Connects the ipc events of the main process with the store, the navigation and the modals.
 * connectAppEmitter ties the bridge to appEmitter, and one listener then sorts the events by type.
 * Requests to open a chat, from the tray or a notification, meet in openChat.
 */
import { AppChannel, CommonChannel, IframeChannel, type NativeContextMenu } from "#shared/ipc.ts";
import type { WindowBridge } from "#shared/window-bridge.ts";
import { openThreadById } from "#www/chats/commands/open-thread.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { connectAppEmitter } from "#www/foundations/ipc/connect-app-emitter.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { createHostSettingsStore, setHostSettings } from "#www/foundations/settings/host-settings.ts";
import { handleNativeContextMenu } from "#www/shell/context-menu/handle-native-context-menu.ts";
import { openDeepLink } from "#www/shell/routing/open-deep-link.ts";
import { lightboxActions } from "#www/state/slices/lightbox.ts";
import { popupActions } from "#www/state/slices/popup.ts";
import { updateActions } from "#www/state/slices/update.ts";
import { windowActions } from "#www/state/slices/window.ts";
import type { AppStore } from "#www/state/types.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";

interface OpenRequest {
  target?: string;
  params?: { chatId?: string };
  navigationLogParams?: { source?: string };
}

/** What the tray, notifications and the updater ask of the window. */
export function wireMainProcess({ dispatch }: AppStore): void {
  // A request without a chat id is ignored. Threads open through their own command, other chats
  // through navigation, which also gets the log parameters if there are any.
  const openChat = ({ params, navigationLogParams: logParams }: OpenRequest) => {
    const chatId = params?.chatId;
    if (!chatId) return;
    // The lightbox fills the window and would otherwise stay in front of the chat that the
    // notification leads to.
    if (logParams?.source === "notification") dispatch(lightboxActions.close());
    if (isThreadId(chatId)) dispatch(openThreadById(chatId));
    else navigateToChat({ chatId, ...(logParams && { logParams }) });
  };

  // The bridge may be absent; the listener below is registered all the same.
  const { ipcBridge } = window as Partial<WindowBridge>;
  if (ipcBridge) connectAppEmitter(ipcBridge);
  setHostSettings(createHostSettingsStore());
  // Events that the window itself emits, such as the unread counter, arrive here too and fall
  // through to the empty default. The type of the event alone tells the shape of its data: the
  // casts below check nothing at run time.
  appEmitter.addListener("ipc", ({ type, data }) => {
    switch (type) {
      case CommonChannel.OPEN: {
        const request = data as OpenRequest;
        if (request.target === "chat") openChat(request);
        break;
      }
      case CommonChannel.NOTIFICATION_CLICK:
        // This event carries the bare chat id, so it is wrapped into the form that openChat takes,
        // with the source that makes it close the lightbox.
        openChat({ params: { chatId: data as string }, navigationLogParams: { source: "notification" } });
        break;
      case CommonChannel.DEEPLINK:
        dispatch(openDeepLink((data as { url: string }).url));
        break;
      case AppChannel.CONTEXT_MENU:
        dispatch(handleNativeContextMenu(data as NativeContextMenu));
        break;
      case AppChannel.UPDATE_AVAILABLE:
        dispatch(updateActions.available(data as Parameters<typeof updateActions.available>[0]));
        break;
      case IframeChannel.CLOSE:
        modalsManager.closeAllModals();
        break;
      case CommonChannel.CLOSE:
        // Without this parameter the event has no effect.
        if (getGlobalParam("protocolVersion")) dispatch(windowActions.setVisibility(false));
        break;
      default:
    }
  });
  // A dialog never opens under a menu.
  modalsManager.onOpen.addListener(() => void dispatch(popupActions.forceClose()));
}
