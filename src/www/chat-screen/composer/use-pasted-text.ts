/*
 * Listens on the app emitter for text meant for one chat and hands it to the composer, as a
 * replacement or as an insertion. The listeners are removed on cleanup.
 */
import { useEffect } from "react";
import { type AppEvents, appEmitter } from "#www/foundations/events/app-emitter.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";

interface PasteHandlers {
  readonly onReplace: (text: string) => void;
  readonly onInsert: (text: string) => void;
}

/** Text that other parts of the window put into the chat's composer. */
export function usePastedText(chatId: string, uploadMode: boolean, { onReplace, onInsert }: PasteHandlers): void {
  // A replacement is taken only outside upload mode, while an insertion needs equal modes. A
  // message field and a file caption of the same chat therefore don't both take one insertion.
  const replace = useEventCallback((paste: AppEvents["pasteForce"][0]) => {
    if (paste.chatId === chatId && !uploadMode) onReplace(paste.text);
  });
  const insert = useEventCallback((paste: AppEvents["pasteInto"][0]) => {
    if (paste.chatId === chatId && paste.uploadMode === uploadMode) onInsert(paste.text);
  });
  useEffect(() => {
    appEmitter.addListener("pasteForce", replace);
    appEmitter.addListener("pasteInto", insert);
    return () => {
      appEmitter.removeListener("pasteForce", replace);
      appEmitter.removeListener("pasteInto", insert);
    };
  }, [replace, insert]);
}
