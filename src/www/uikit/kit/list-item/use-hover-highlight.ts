import { type RefObject, useEffect, useState } from "react";
import { hoverHighlight } from "#www/uikit/services/hover-highlight.ts";

/** Whether a context menu is open on the element or on something inside it. */
export function useHoverHighlight(element: RefObject<Element | null>): boolean {
  const [isActive, setActive] = useState(false);
  useEffect(() => {
    const update = () => setActive(hoverHighlight.isActive(element.current));
    update();
    return hoverHighlight.onChange.subscribe(update);
  }, [element]);
  return isActive;
}
