import { useEffect, useState } from "react";
import { navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { Screen } from "#www/shell/lazy/screen.tsx";
import { ModalStackContainer } from "#www/shell/modals/modal-stack-container.tsx";
import { PopupRoot } from "#www/shell/popups/popup-container.tsx";
import { RoutesContainer } from "#www/shell/routing/routes-container.tsx";
import { ConnectionContainer } from "#www/shell/status/connection-container.tsx";
import { ToastsContainer } from "#www/shell/status/toasts-container.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { AsideLayers } from "./aside-layers.tsx";
import { MainLayout } from "./main-layout.tsx";

function useModalShown(): boolean {
  const [isShown, setShown] = useState(modalsManager.visible);
  useEffect(() => {
    const follow = () => setShown(modalsManager.visible);
    modalsManager.onChange.addListener(follow);
    return () => void modalsManager.onChange.removeListener(follow);
  }, []);
  return isShown;
}

/** The window: list, screen and side layer, and over them what floats. */
export function AppRootView() {
  const isModalShown = useModalShown();
  return (
    <>
      <MainLayout
        ARIAHidden={isModalShown}
        onEsc={() => navigateToRoot()}
        connectionStatus={<ConnectionContainer />}
        topContent={<ToastsContainer />}
      >
        <Screen name="sidebar" />
        <div className={appBlock("main-layout")("screen")}>
          <RoutesContainer />
        </div>
        <AsideLayers />
      </MainLayout>
      <ModalStackContainer />
      <PopupRoot />
    </>
  );
}
