import { type RefObject, useLayoutEffect } from "react";

/** The dialog around a panel is called what the panel's title says. */
export function useDialogName(panel: RefObject<HTMLElement | null>, titleId: string | undefined): void {
  useLayoutEffect(() => {
    const dialog = panel.current?.closest("[role=dialog]");
    if (!dialog || !titleId || dialog.hasAttribute("aria-label")) return;
    dialog.setAttribute("aria-labelledby", titleId);
    return () => dialog.removeAttribute("aria-labelledby");
  }, [panel, titleId]);
}
