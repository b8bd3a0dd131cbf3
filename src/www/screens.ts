/*
 * Maps the name of each screen to an async function that resolves to its component. Callers await
 * a promise in either case, so a screen can move between static and lazy loading without a change
 * on their side.
 */
import { HomeScreen } from "./home-hub/views/home-screen.tsx";
import type { ScreenTable } from "./shell/built-screens.ts";
import { SidebarContainer } from "./sidebar/views/sidebar-container.tsx";
import { UserStatusButton } from "./user-status/user-status-button.tsx";

/**
 * Every screen that exists. What the window shows first comes with the page, all else on first use. What is not listed
 * here is drawn nowhere.
 */
export const screens: ScreenTable = {
  sidebar: async () => SidebarContainer,
  home: async () => HomeScreen,
  userStatusButton: async () => UserStatusButton,
  // From here on the module is loaded when the function is first called; later calls get the same
  // module from the module cache. A static import of one of these paths at the top would pull the
  // screen into the first load and undo the split.
  chatRoute: async () => (await import("./chat-screen/window/chat-route.tsx")).ChatRoute,
  threads: async () => (await import("./threads/thread-list-container.tsx")).ThreadListContainer,
  thread: async () => (await import("./chat-screen/thread/thread-container.tsx")).ThreadContainer,
  settings: async () => (await import("./settings/navigation/settings-route.tsx")).SettingsRoute,
  quickAccessPanel: async () => (await import("./quick-access-panel/quick-access-panel.tsx")).QuickAccessPanel,
  chatMenu: async () => (await import("./dialogs/chat-menu/chat-context-menu.tsx")).ChatContextMenu,
  userInfo: async () => (await import("./dialogs/info/user-info.tsx")).UserInfo,
  chatInfo: async () => (await import("./dialogs/info/chat-info.tsx")).ChatInfo,
  importantMessages: async () =>
    (await import("./message-view/important/important-list-container.tsx")).ImportantListContainer,
  lightbox: async () => (await import("./lightbox/views/lightbox-container.tsx")).LightboxContainer,
  createChat: async () => (await import("./dialogs/create-chat/create-chat-wizard.tsx")).CreateChatWizard,
};
