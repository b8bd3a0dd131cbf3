import { getScreenComponent } from "#www/shell/lazy/screen.tsx";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";

/** Looks for messages of one chat or thread; whatever dialog was open makes room. */
export const openChatSearch = (chatId: string): void =>
  void modalsManager.open({
    component: getScreenComponent("quickAccessPanel"),
    props: { chatId },
    options: {
      position: "top",
      narrowed: true,
      sourceAutofocusScope: chatId,
      uiLoggerScope: "quick_access_panel",
      uiLoggerScopeParams: { searchType: "chat_search" },
    },
  });
