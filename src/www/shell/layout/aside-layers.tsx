/*
 * Shows the top layer of the aside stack in a frame at the side of the window. The stack lives in
 * the store; the last entry is drawn, and the view controls given to it dispatch back to the same
 * slice. The frame adds theme, tab order and logging scope, and has the window layout measured
 * again when it comes and goes.
 */
import { type ComponentType, type ReactNode, useEffect, useMemo } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { PartErrorBoundary } from "#www/shell/errors/part-error-boundary.tsx";
import { asideActions } from "#www/state/slices/aside.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { ViewControlsProvider } from "#www/uikit/contexts/view-controls.tsx";
import { ScopedTheme } from "#www/uikit/design/theme/scoped-theme.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { TabIndexProvider } from "#www/uikit/services/focus/tab-index-provider.tsx";
import { windowSize } from "#www/uikit/services/layout/window-size.ts";
import "./aside-layers.css";

const block = appBlock("aside");

/** One pane of the stack at the end side of the window. */
export interface AsideLayerRecord {
  id: string;
  component: ComponentType<object>;
  props?: object;
  theme?: string;
  canBack?: boolean;
  canClose?: boolean;
}

/**
 * The store's type for layers is replaced by the record above without a check at run time, so
 * whoever opens a layer must supply at least id and component.
 */
const selectLayers = (state: RootState) => state.aside.layers as unknown as readonly AsideLayerRecord[];

export function AsideLayers() {
  const layers = useShallowSelector(selectLayers);
  const dispatch = useAppDispatch();
  // Only the top one is mounted. A layer that gets covered loses its local state and starts afresh
  // when it is on top again.
  const layer = layers.at(-1);
  const controls = useMemo(
    () => ({
      canBack: layer?.canBack ?? true,
      canClose: layer?.canClose ?? false,
      // Back removes one layer and close removes the whole stack. A layer that says nothing gets a
      // back button and no close button.
      back: () => dispatch(asideActions.closeLast()),
      close: () => dispatch(asideActions.closeAll()),
      isViewActive: true,
    }),
    [layer, dispatch],
  );
  // This return has to come after the hooks above, which must run in the same order with or
  // without a layer.
  if (!layer) return null;
  const { id, component: Component, props, theme } = layer;
  return (
    <ViewControlsProvider {...controls}>
      <AsideFrame theme={theme}>
        <PartErrorBoundary name="aside" resetKey={id}>
          <Component key={id} {...props} />
        </PartErrorBoundary>
      </AsideFrame>
    </ViewControlsProvider>
  );
}

export function AsideFrame({ theme, children }: { theme?: string | undefined; children: ReactNode }) {
  useEffect(() => {
    // Runs once the frame is in the document, and again when it is removed. Going from one layer
    // to another keeps the frame mounted, so it does not run then.
    windowSize.get().updateLayout();
    return () => windowSize.get().updateLayout();
  }, []);
  const aside = (
    <aside className={block({ "dark-in-light": theme === "dark" })} aria-label={i18n("a11y.sidebar")}>
      <UiLoggerScope name="aside">
        <TabIndexProvider baseIndex={TabIndexSlot.THREAD_BASE_INDEX}>{children}</TabIndexProvider>
      </UiLoggerScope>
    </aside>
  );
  // Going between a dark layer and another one changes the element at the root, so React mounts
  // the content anew.
  return theme === "dark" ? (
    <ScopedTheme theme="dark" brand="halvora" force>
      {aside}
    </ScopedTheme>
  ) : (
    aside
  );
}
