/*
 * Puts together the whole window: the main layout with sidebar, routed screen and side layer, then
 * modals, lightbox, popups and toasts as its siblings. Modal and lightbox state flows in here and
 * decides whether the layout is hidden from assistive technology. Escape in the layout is turned
 * into a thunk that steps back by one level.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { navigateToRoot } from "#www/chats/navigation/navigate.ts";
import { getProductTitleKey } from "#www/foundations/page/environment.ts";
import { useSignalValue } from "#www/foundations/react/signal-hooks.ts";
import { Screen } from "#www/shell/lazy/screen.tsx";
import { ModalStackContainer } from "#www/shell/modals/modal-stack-container.tsx";
import { PhoneChangedPopover } from "#www/shell/notices/phone-changed-popover.tsx";
import { UpdateBanner } from "#www/shell/notices/update-banner.tsx";
import { PopupRoot } from "#www/shell/popups/popup-container.tsx";
import { RoutesContainer } from "#www/shell/routing/routes-container.tsx";
import { ConnectionContainer } from "#www/shell/status/connection-container.tsx";
import { ToastsContainer } from "#www/shell/status/toasts-container.tsx";
import { asideActions } from "#www/state/slices/aside.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { srOnlyBlock } from "#www/uikit/kit/layout/layout-blocks.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { AsideLayers } from "./aside-layers.tsx";
import { MainLayout } from "./main-layout.tsx";

/** What came last goes first: a layer beside the chat, then the chat. */
const leaveInnermost = (): AppThunk => (dispatch, getState) => {
  // The state is read when the key is pressed, not when the view was drawn. With two layers open,
  // the first two presses close them one by one and the third goes to the root.
  if (getState().aside.layers.length > 0) dispatch(asideActions.closeLast());
  else navigateToRoot();
};

/** The window: list, screen and side layer, and over them what floats. */
export function AppRootView() {
  const dispatch = useAppDispatch();
  // The manager lives outside the store, so its change signal is what brings this view to read
  // visible again.
  const isModalShown = useSignalValue(modalsManager.onChange, () => modalsManager.visible, []);
  // Two flags, since closing has two stages: visible gives the layout back to assistive
  // technology, while a gallery that still has pictures keeps the lightbox mounted.
  const isLightboxShown = useAppSelector(state => state.lightbox.visible);
  // The picture that closes is still there.
  const isLightboxUsed = useAppSelector(state => state.lightbox.gallery.length > 0);
  // The floating parts have to stay outside MainLayout. It gets aria-hidden while a modal or the
  // lightbox is shown, and anything inside it would be hidden along with the chat.
  return (
    <>
      <MainLayout
        ARIAHidden={isModalShown || isLightboxShown}
        onEsc={() => dispatch(leaveInnermost())}
        connectionStatus={<ConnectionContainer />}
        topContent={
          <>
            <UpdateBanner />
            <PhoneChangedPopover />
          </>
        }
      >
        <header className={srOnlyBlock()}>
          <h1>{i18n(getProductTitleKey())}</h1>
        </header>
        <Screen name="sidebar" />
        <main className={appBlock("main-layout")("screen")}>
          <RoutesContainer />
        </main>
        <AsideLayers />
      </MainLayout>
      <ModalStackContainer />
      {isLightboxUsed && <Screen name="lightbox" />}
      <PopupRoot />
      <ToastsContainer />
    </>
  );
}
