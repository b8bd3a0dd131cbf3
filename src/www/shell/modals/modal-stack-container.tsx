import { useEffect, useRef, useState } from "react";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { ScopedTheme } from "#www/uikit/design/theme/scoped-theme.tsx";
import { type ModalEntry, modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { ModalFrame } from "./modal-frame.tsx";
import "./modal-stack.css";

const overlayBlock = appBlock("modal-overlay");

/** Heights that travel from one panel to the next when the stack changes. */
interface HeightHandover {
  initial?: number | undefined;
  reveal?: number | undefined;
}

/** Draws the stack: the top entry, and under it those that ask to stay mounted. */
export function ModalStackContainer() {
  const [modals, setModals] = useState(() => modalsManager.modals);
  const handover = useRef<HeightHandover>({});
  const measuredHeight = useRef<number>(undefined);

  useEffect(() => {
    let length = modalsManager.modals.length;
    const follow = ({ modals: next }: { modals: readonly ModalEntry[] }) => {
      const last = measuredHeight.current;
      if (next.length > length) handover.current = { initial: last };
      else if (next.length < length) {
        handover.current = { initial: last, reveal: last };
        measuredHeight.current = undefined;
      } else handover.current = {};
      length = next.length;
      setModals([...next]);
    };
    // One may have been opened since this was drawn.
    setModals([...modalsManager.modals]);
    return modalsManager.onChange.subscribe(follow);
  }, []);

  const top = modals.at(-1);
  if (!top) return null;
  const { doNotCloseOnClickToOverlay, position, fullscreen, sidebar } = top.options;
  return (
    // The keyboard closes the entry by Escape; the overlay only serves the pointer.
    <div
      className={overlayBlock({ position, fullscreen, sidebar })}
      onPointerDown={event => {
        if (event.target === event.currentTarget && !doNotCloseOnClickToOverlay) closeEntry(top);
      }}
    >
      {modals.map(modal => {
        const isTop = modal === top;
        if (!isTop && !modal.keepMounted) return null;
        return (
          <ModalScopes key={modal.id} modal={modal}>
            <ModalFrame
              modal={modal}
              hidden={!isTop}
              canBack={modals.length > 1}
              onBack={() => modalsManager.close()}
              onClose={() => closeEntry(modal)}
              measuredHeight={isTop ? measuredHeight : undefined}
              handover={isTop ? handover : undefined}
            />
          </ModalScopes>
        );
      })}
    </div>
  );
}

/** An isolated entry stands alone; any other takes the whole stack with it. */
function closeEntry(modal: ModalEntry): void {
  if (modal.isolated) modalsManager.close();
  else modalsManager.closeAllModals();
}

function ModalScopes({ modal, children }: { modal: ModalEntry; children: React.ReactNode }) {
  const { scopedTheme, uiLoggerScope, uiLoggerScopeParams } = modal.options;
  const themed = scopedTheme ? (
    <ScopedTheme {...scopedTheme} force>
      {children}
    </ScopedTheme>
  ) : (
    children
  );
  return uiLoggerScope ? (
    <UiLoggerScope name={uiLoggerScope} {...uiLoggerScopeParams}>
      {themed}
    </UiLoggerScope>
  ) : (
    themed
  );
}
