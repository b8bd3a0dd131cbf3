import type { ScreenTable } from "./shell/built-screens.ts";

/** Every screen that exists, loaded on first use. What is not listed here is drawn nowhere. */
export const screens: ScreenTable = {
  sidebar: async () => (await import("./sidebar/views/sidebar-container.tsx")).SidebarContainer,
  home: async () => (await import("./home-hub/views/home-screen.tsx")).HomeScreen,
  chatRoute: async () => (await import("./chat-screen/window/chat-route.tsx")).ChatRoute,
  thread: async () => (await import("./chat-screen/thread/thread-container.tsx")).ThreadContainer,
  settings: async () => (await import("./settings/navigation/settings-route.tsx")).SettingsRoute,
  quickAccessPanel: async () => (await import("./quick-access-panel/quick-access-panel.tsx")).QuickAccessPanel,
  chatMenu: async () => (await import("./dialogs/chat-menu/chat-context-menu.tsx")).ChatContextMenu,
  userStatusButton: async () => (await import("./user-status/user-status-button.tsx")).UserStatusButton,
  userInfo: async () => (await import("./dialogs/info/user-info.tsx")).UserInfo,
  chatInfo: async () => (await import("./dialogs/info/chat-info.tsx")).ChatInfo,
  importantMessages: async () =>
    (await import("./message-view/important/important-list-container.tsx")).ImportantListContainer,
  createChat: async () => (await import("./dialogs/create-chat/create-chat.tsx")).CreateChat,
};
