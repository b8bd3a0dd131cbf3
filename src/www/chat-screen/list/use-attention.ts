/*
 * Turns focus and visibility events of the page into paired calls on the list controller, one for
 * each real change of attention.
 */
import { useEffect } from "react";
import { documentHasFocus, isDocumentVisible } from "#www/foundations/dom/document-state.ts";
import type { MessageListDataSource } from "./source/message-list-data-source.ts";

const isAttended = () => isDocumentVisible() && documentHasFocus();

/** Tells the list when nobody looks at it: another window is in front, or this one is hidden. */
export function useAttention(controller: MessageListDataSource): void {
  useEffect(() => {
    // Starting from true, a chat opened in the background reports itself hidden at once, and an
    // attended one reports nothing.
    let wasAttended = true;
    const update = () => {
      // Switching tabs can fire both blur and visibilitychange; the second finds nothing changed.
      if (isAttended() === wasAttended) return;
      wasAttended = !wasAttended;
      if (wasAttended) controller.onChatVisible();
      else controller.onChatHidden();
    };
    update();
    const listening = new AbortController();
    const { signal } = listening;
    document.addEventListener("visibilitychange", update, { signal });
    window.addEventListener("blur", update, { signal });
    window.addEventListener("focus", update, { signal });
    return () => listening.abort();
  }, [controller]);
}
