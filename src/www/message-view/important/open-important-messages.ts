import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { getScreenComponent } from "#www/shell/lazy/screen.tsx";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";

/** What was marked as important in a chat; `source` tells where the user asked for it. */
export function openImportantMessages(chatId: string, source: string): void {
  if (!chatId) return;
  tallyxCounter.params({ event: "important_screen_show", source, chatId });
  modalsManager.open({
    component: getScreenComponent("importantMessages"),
    props: { chatId },
    push: "top",
    options: { autofocus: true, uiLoggerScope: "important_messages" },
  });
}
