import { UiChannel } from "#shared/ipc.ts";
import { navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { leaveAfterConfirmation } from "#www/settings/window/leave-confirmation.ts";
import { lazyComponent } from "#www/shell/lazy/lazy-component.tsx";
import { setShellPorts } from "#www/shell/ports.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { type OpenSettingsEvent, openSettings } from "./settings-navigation.ts";
import type { SettingsPageId } from "./settings-page-ids.ts";
import { getRoutePage } from "./settings-route-page.ts";

const SettingsWindow = lazyComponent(
  async () => (await import("#www/settings/window/settings-window-container.tsx")).SettingsWindowContainer,
);

async function showSettings({ byRoute, payload }: OpenSettingsEvent): Promise<void> {
  // The focus looks for its place when the dialog opens, so the content must be there.
  await SettingsWindow.preload();
  modalsManager.open({
    // A request for another page while the window is open leads there.
    id: "settings",
    component: SettingsWindow,
    props: { pageId: byRoute ? getRoutePage() : payload?.pageId, params: payload?.params },
    stateless: byRoute,
    onBeforeClose: (_isNested, proceed) =>
      leaveAfterConfirmation(() => {
        proceed(true);
        if (byRoute) navigateToRoot();
      }),
  });
}

/** Everything that asks for settings, in whatever part of the window, reaches the one dialog. */
export function listenForSettingsRequests(): void {
  appEmitter.addListener("ipc", ({ type, data }) => {
    if (type !== UiChannel.OPEN_SETTINGS) return;
    showSettings(data as OpenSettingsEvent).catch((error: unknown) => toastService.showError(error));
  });
  setShellPorts({ openSettings: (pageId, params) => () => openSettings(pageId as SettingsPageId | undefined, params) });
}
