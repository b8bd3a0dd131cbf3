/*
 * Draws the popup chain from the store by recursion: each level renders its frame and then, beside
 * it, the container of its subpopup one depth further. A level turns what its frame reports into
 * actions of the popup slice. Closing has two stages: a close action first, then a clear action
 * once the frame says that the popup has gone.
 */
import { useCallback } from "react";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { popupActions } from "#www/state/slices/popup.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { ScopedTheme } from "#www/uikit/design/theme/scoped-theme.tsx";
import { HotkeyScope } from "#www/uikit/services/hotkeys/hotkey-scopes.tsx";
import { useLayer } from "#www/uikit/services/layers/use-layer.ts";
import { PopupFrame } from "./popup-frame.tsx";
import { selectPopupState } from "./popup-selectors.ts";
import type { PopupLevel, PopupTheme } from "./popup-types.ts";

/** The window's one popup chain. */
export const PopupRoot = () => <PopupContainer popup={useShallowSelector(selectPopupState)} />;

interface PopupContainerProps {
  popup: PopupLevel;
  depth?: number;
  inheritedTheme?: PopupTheme | undefined;
}

export function PopupContainer({ popup, depth = 0, inheritedTheme }: PopupContainerProps) {
  const dispatch = useAppDispatch();
  const { component: Component, props, onBeforeClose, onAfterClose, isSubpopup, subpopup } = popup;
  // A submenu is drawn outside its parent's ScopedTheme, so the theme has to be handed down as a
  // prop.
  const scopedTheme = popup.scopedTheme ?? inheritedTheme;

  const handleClose = useCallback(
    (thisLevelOnly = false) => {
      onBeforeClose?.();
      // A subpopup is addressed by its parent's depth: the level at depth 2 closes with 1. Without
      // thisLevelOnly the whole chain closes.
      dispatch(isSubpopup && thisLevelOnly ? popupActions.closeSubpopup(depth - 1) : popupActions.close());
    },
    [dispatch, depth, isSubpopup, onBeforeClose],
  );
  // The clear action is dispatched before onAfterClose, so a popup opened by that callback is not
  // hit by it.
  const handleClosed = useCallback(() => {
    dispatch(isSubpopup ? popupActions.clearSubpopup(depth - 1) : popupActions.clear());
    onAfterClose?.();
  }, [dispatch, depth, isSubpopup, onAfterClose]);
  const handleCloseSubpopup = useCallback(() => dispatch(popupActions.closeSubpopup(depth)), [dispatch, depth]);

  // The whole chain is one layer: Escape closes it from any level.
  useLayer({ isOpen: popup.visible && depth === 0, onEscape: () => handleClose() });

  // The key on Component makes React mount fresh content for a new openId, while the frame around
  // it stays and measures again.
  const frame = (
    <PopupFrame
      popup={popup}
      depth={depth}
      onClose={handleClose}
      onClosed={handleClosed}
      onCloseSubpopup={handleCloseSubpopup}
    >
      {Component && (
        <HotkeyScope isolated>
          <UiLoggerScope name={popup.uiLoggerScope ?? "popup"} {...popup.uiLoggerScopeParams}>
            <Component key={popup.openId} {...props} />
          </UiLoggerScope>
        </HotkeyScope>
      )}
    </PopupFrame>
  );
  return (
    <>
      {scopedTheme ? (
        <ScopedTheme {...scopedTheme} force>
          {frame}
        </ScopedTheme>
      ) : (
        frame
      )}
      {subpopup && <PopupContainer popup={subpopup} depth={depth + 1} inheritedTheme={scopedTheme} />}
    </>
  );
}
