/*
 * Builds the application menu and the details that accompany a support request. Clicks either send
 * the main window a target to open or open a support form outside the client. Labels are read
 * while the menu is being built, so the texts have to be loaded first, and another language needs
 * a new menu.
 */
import { type as osType, totalmem } from "node:os";
import { app, BrowserWindow, Menu, type MenuItemConstructorOptions, screen } from "electron";
import { mainI18n } from "#main/i18n.ts";
import { mainConfig } from "#main/main-config.ts";
import { cpuArch } from "#main/platform.ts";
import { openExternal } from "#main/windows/external-protocol.ts";
import { getMainWindow } from "#main/windows/main-window.ts";
import { CommonChannel } from "#shared/ipc.ts";
import { buildSupportFormUrl } from "#shared/url/support-form-url.ts";

export function getFeedbackReportParams(deviceId: string): Record<string, string> {
  // Electron's screen module can be used only after the app is ready.
  const { rotation, scaleFactor, size, touchSupport, workAreaSize } = screen.getPrimaryDisplay();
  // The page is the address of the first window, or empty if there is none. The window field holds
  // the display's work area, not the size of a window: 1920 by 1040 gives "1920×1040".
  return {
    client: "Desktop",
    app_version: app.getVersion(),
    page: BrowserWindow.getAllWindows()[0]?.webContents.getURL() ?? "",
    browser: [process.platform, osType(), cpuArch, totalmem()].join("/"),
    screen: JSON.stringify({ rotation, scaleFactor, size, touchSupport, workAreaSize }),
    window: `${workAreaSize.width}×${workAreaSize.height}`,
    "u-uid": deviceId,
    device_id: deviceId,
  };
}

export function buildApplicationMenu(deviceId: string): Menu {
  // The window is looked up at the click, so the menu keeps working when the main window is
  // replaced; without one the click does nothing.
  const open = (target: string) => () => getMainWindow()?.webContents.send(CommonChannel.OPEN, { target });
  // The parameters are gathered at the click as well, so they describe the display and page of
  // that moment.
  const openForm = (key: "feedback_url" | "support_url") => () =>
    openExternal(
      buildSupportFormUrl(getFeedbackReportParams(deviceId), { baseUrl: mainConfig.default.get(key), prefix: "form" }),
    );
  const separator: MenuItemConstructorOptions = { type: "separator" };
  const template: MenuItemConstructorOptions[] = [
    {
      label: app.name,
      submenu: [
        { label: mainI18n("common.about"), click: open("about") },
        separator,
        { role: "services", submenu: [] },
        separator,
        { role: "hide" },
        { role: "hideOthers" },
        { role: "unhide" },
        separator,
        { role: "quit" },
      ],
    },
    { role: "editMenu" },
    {
      role: "window",
      submenu: [
        { role: "minimize" },
        { role: "close" },
        separator,
        { label: mainI18n("common.new_group_chat"), click: open("create-chat") },
        separator,
        { role: "front" },
      ],
    },
    {
      role: "help",
      submenu: [
        { label: mainI18n("common.report_issue"), click: openForm("feedback_url") },
        { label: mainI18n("common.learn_more"), click: openForm("support_url") },
      ],
    },
  ];
  if (mainConfig.isDebug) {
    // Index 1 puts the view menu right after the application's own and before the edit menu.
    template.splice(1, 0, {
      label: mainI18n("common.view"),
      submenu: [
        { role: "reload" },
        { role: "forceReload" },
        { role: "toggleDevTools" },
        separator,
        { role: "togglefullscreen" },
      ],
    });
  }
  const menu = Menu.buildFromTemplate(template);
  // The template names the edit menu by its role alone; its items exist only after the build, so
  // the shortcut has to be set here. Roles are compared in lower case, so their spelling does not
  // matter.
  for (const item of menu.items.flatMap(entry => entry.submenu?.items ?? [])) {
    if (item.role?.toLowerCase() === "pasteandmatchstyle") item.accelerator = "Shift+CmdOrCtrl+V";
  }
  return menu;
}
