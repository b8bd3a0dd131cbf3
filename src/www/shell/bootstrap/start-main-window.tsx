import "#www/uikit/styles/uikit.css";
import { catalogueLoader } from "#www/catalogues/catalogue-loader.ts";
import { registerHistory } from "#www/chats/navigation/register-history.ts";
import { createAppHistory } from "#www/foundations/navigation/app-history.ts";
import { AppRootView } from "#www/shell/layout/app-root-view.tsx";
import { preloadScreen } from "#www/shell/lazy/screen.tsx";
import { setAppStore } from "#www/state/app-store.ts";
import { appController } from "#www/state/controllers/app-controller.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { restoreLook } from "#www/state/sync/local-settings.ts";
import { createTransportServices } from "#www/transport/create-transport-services.ts";
import { startAutoReconnect } from "#www/transport/proxy/start-auto-reconnect.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { fillPorts } from "./fill-ports.ts";
import { renderApplication } from "./render-application.tsx";
import { runStartupActions } from "./run-startup-actions.ts";
import { sendUnreadCounter } from "./send-unread-counter.ts";
import { showWindowTitle } from "./show-window-title.ts";
import { wireConnection } from "./wire-connection.ts";
import { wireConnectionErrors } from "./wire-connection-errors.ts";
import { wireMainProcess } from "./wire-main-process.ts";
import { wireRegistryErrors } from "./wire-registry-errors.ts";
import { wireServerEvents } from "./wire-server-events.ts";

const firstScreens = ["sidebar", "userStatusButton", "home"] as const;

/** From an empty page to a connected window. */
export async function startMainWindow(): Promise<void> {
  fillPorts();
  const store = createAppStore();
  setAppStore(store);
  store.dispatch(restoreLook());
  createTransportServices();
  registerHistory(createAppHistory());

  wireServerEvents();
  wireConnection(store);
  wireConnectionErrors(store);
  wireMainProcess(store);
  wireRegistryErrors(store);
  sendUnreadCounter(store);
  runStartupActions(store);
  startAutoReconnect(() => appController.syncTriesCount);
  // The connection takes longer than the texts: both are on their way before anything is drawn.
  void transport.open();

  // What the window shows first comes in one piece, so that nothing moves aside for it.
  await Promise.all([catalogueLoader.wait(), ...firstScreens.map(preloadScreen)]);
  showWindowTitle(store);
  const mountNode = document.getElementById("root");
  if (!mountNode) throw new Error("The page has no root element");
  renderApplication({ store, mountNode, app: <AppRootView /> });
  // While the chats are on their way: the first one that is opened need not wait for its screen.
  requestIdleCallback(() => void preloadScreen("chatRoute"));
}
