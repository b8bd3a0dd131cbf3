import { useEffect } from "react";
import { useMessageHighlight, useMessageListController } from "#www/message-view/context/message-list-controller.tsx";

/** Milliseconds. The colour then fades slowly, so that the eye finds the place after a long way too. */
const highlightDuration = 600;

/** Marks a message that was jumped to. */
export function useHighlighted(timestamp: number): boolean {
  const controller = useMessageListController();
  const isHighlighted = useMessageHighlight(timestamp) !== undefined;
  useEffect(() => {
    if (!isHighlighted) return;
    const timer = setTimeout(() => controller.clearHighlight(), highlightDuration);
    return () => clearTimeout(timer);
  }, [isHighlighted, controller]);
  return isHighlighted;
}
