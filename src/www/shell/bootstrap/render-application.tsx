/*
 * Creates the React root on the given node, locks the root focus trap and renders the application
 * inside its providers. The order of nesting decides what each provider can use: those inside
 * StoreProvider can read the store, while UiLoggerProvider and ResponsiveProvider stand outside
 * it.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import type { ReactNode } from "react";
import { createRoot, type Root } from "react-dom/client";
import { Provider as StoreProvider } from "react-redux";
import { sendUiEvent } from "#www/foundations/telemetry/send-ui-event.ts";
import { UiLoggerProvider } from "#www/foundations/ui-logger/ui-logger.tsx";
import { ErrorHandlerContainer } from "#www/shell/errors/error-handler-container.tsx";
import { AppThemeProvider } from "#www/shell/theme/app-theme-provider.tsx";
import { FontScaleProvider } from "#www/shell/theme/font-scale-provider.tsx";
import type { AppStore } from "#www/state/types.ts";
import { rootFocusTrap } from "#www/uikit/services/focus/manager.ts";
import { HotkeyScopesProvider } from "#www/uikit/services/hotkeys/hotkey-scopes.tsx";
import { ResponsiveProvider } from "#www/uikit/services/layout/responsive.tsx";
import { queryClient } from "#www/uikit/services/queries/query-client.ts";
import { AppImageSource } from "./app-image-source.tsx";

interface ApplicationParts {
  store: AppStore;
  mountNode: HTMLElement;
  /**
   * Drawn innermost, so it can use every provider below.
   */
  app: ReactNode;
}

/** Draws the application with everything that its components expect around them. */
export function renderApplication({ store, mountNode, app }: ApplicationParts): Root {
  // React expects one root for a container, so this is to be called once for a given node.
  const root = createRoot(mountNode);
  // The page itself keeps the focus while no dialog does; without that no screen could take it.
  rootFocusTrap.lock();
  // ErrorHandlerContainer stands inside all the providers and can use the store, the theme and the
  // queries; a provider that fails lies outside its reach. React schedules this work, so the tree
  // need not be in the page yet when the function returns.
  root.render(
    <UiLoggerProvider send={sendUiEvent}>
      <ResponsiveProvider>
        <StoreProvider store={store}>
          <AppImageSource>
            <HotkeyScopesProvider>
              <AppThemeProvider>
                <FontScaleProvider>
                  <QueryClientProvider client={queryClient}>
                    <ErrorHandlerContainer>{app}</ErrorHandlerContainer>
                  </QueryClientProvider>
                </FontScaleProvider>
              </AppThemeProvider>
            </HotkeyScopesProvider>
          </AppImageSource>
        </StoreProvider>
      </ResponsiveProvider>
    </UiLoggerProvider>,
  );
  return root;
}
