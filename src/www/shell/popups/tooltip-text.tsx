/*
 * Draws a tooltip that stays open while the pointer moves between it and its target, as long as
 * the crossing takes less than the 300 ms closing delay.
 */
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useHoverPopupClose } from "./use-hover-popup-close.ts";

export const tooltipPopup = "tooltip";

export function TooltipText({ text, target }: { text: string; target: Element }) {
  const { handlePopupMouseEnter, handlePopupMouseLeave } = useHoverPopupClose({ target, popupId: tooltipPopup });
  return (
    <div
      className={appBlock("tooltip")()}
      role="tooltip"
      onMouseEnter={handlePopupMouseEnter}
      onMouseLeave={handlePopupMouseLeave}
    >
      {text}
    </div>
  );
}
