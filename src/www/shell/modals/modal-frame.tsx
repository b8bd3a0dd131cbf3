/*
 * Draws one dialog of the modal stack: a focus trap around a panel that holds the modal's
 * component. The trap creates the ref, and the panel body uses it both for the dialog element and
 * for measuring its height. The hidden flag runs through all of it, so a covered dialog stays
 * mounted but gives up focus, Escape and its active state.
 */
import { type RefObject, useMemo } from "react";
import { PartErrorBoundary } from "#www/shell/errors/part-error-boundary.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls, ViewControlsProvider } from "#www/uikit/contexts/view-controls.tsx";
import { FocusTrap } from "#www/uikit/services/focus/focus-trap.tsx";
import { dialogTabIndexBase } from "#www/uikit/services/focus/keyboard-order.ts";
import { HotkeyScope } from "#www/uikit/services/hotkeys/hotkey-scopes.tsx";
import { useLayer } from "#www/uikit/services/layers/use-layer.ts";
import type { ModalEntry } from "#www/uikit/services/modals/modals-manager.ts";
import { useModalHeight } from "./use-modal-height.ts";

const block = appBlock("modal");

export interface ModalFrameProps {
  modal: ModalEntry;
  hidden: boolean;
  canBack: boolean;
  onBack: () => void;
  onClose: () => void;
  measuredHeight?: RefObject<number | undefined> | undefined;
  handover?: RefObject<{ initial?: number | undefined; reveal?: number | undefined }> | undefined;
}

/**
 * The body is a component of its own because its hooks need the ref, which exists only inside the
 * trap's render function.
 */
export function ModalFrame(props: ModalFrameProps) {
  const { modal, hidden } = props;
  return (
    <FocusTrap
      baseTabIndex={dialogTabIndexBase}
      enabled={!hidden}
      sourceAutofocusScope={modal.options?.sourceAutofocusScope}
    >
      {ref => <ModalPanelBody {...props} focusRef={ref} />}
    </FocusTrap>
  );
}

function ModalPanelBody(props: ModalFrameProps & { focusRef: RefObject<HTMLDivElement | null> }) {
  const { modal, hidden, canBack, onBack, onClose, focusRef } = props;
  const { component: Component, props: componentProps, options } = modal;
  // These three come from the controls around the modal and are passed on below, since the new
  // provider replaces the outer values for everything inside.
  const { hideClose, embedButton, newHeader } = useViewControls();
  useModalHeight({ panelRef: focusRef, hidden, measuredHeight: props.measuredHeight, handover: props.handover });
  // A hidden modal is no open layer, so Escape and the scroll block belong to the one on show.
  useLayer({ isOpen: !hidden, onEscape: onClose, blocksScroll: true });
  // Memoised so that the controls change only with their inputs. An isolated modal never offers
  // back, even when the stack below it would allow it, but it can still be closed.
  const controls = useMemo(
    () => ({
      canBack: canBack && !modal.isolated,
      canClose: true,
      back: onBack,
      close: onClose,
      hideClose,
      embedButton,
      newHeader,
      isViewActive: !hidden,
    }),
    [canBack, modal.isolated, onBack, onClose, hideClose, embedButton, newHeader, hidden],
  );
  // Defaults differ: a modal with no options set is fullscreen and responsive, and each has to be
  // turned off explicitly, with fullscreen false or notResponsive true.
  const modifiers = {
    hidden,
    narrowed: options.narrowed,
    fullscreen: options.fullscreen ?? true,
    responsive: !options.notResponsive,
    sidebar: options.sidebar,
  };
  return (
    <div
      ref={focusRef}
      className={block(modifiers)}
      role="dialog"
      aria-modal="true"
      tabIndex={dialogTabIndexBase}
      data-is-not-focusable=""
    >
      <HotkeyScope isolated>
        <ViewControlsProvider {...controls}>
          <PartErrorBoundary name="modal">
            <Component {...componentProps} />
          </PartErrorBoundary>
        </ViewControlsProvider>
      </HotkeyScope>
    </div>
  );
}
