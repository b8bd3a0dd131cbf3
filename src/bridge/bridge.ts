/*
 * Prepares the page's globals before its own scripts run. The environment and three further values
 * are fetched synchronously from the main process, merged into one set of parameters and exposed
 * name by name on window. The IPC object follows separately, and old storage is taken over last,
 * if that is due.
 */
import { contextBridge, ipcRenderer, webFrame } from "electron";
import { buildGlobalParams } from "#shared/build-global-params.ts";
import { AppChannel, LogChannel } from "#shared/ipc.ts";
import { toAppLogRecord } from "#shared/logging/app-log-record.ts";
import type { PageEnvironment } from "#shared/page-environment.ts";
import type { WindowBridge } from "#shared/window-bridge.ts";
import { exposeIpcBridge } from "./ipc-object.ts";
import { takeOverStorage } from "./take-over-storage.ts";

const environment = ipcRenderer.sendSync(AppChannel.PAGE_ENVIRONMENT) as PageEnvironment;
const lang = ipcRenderer.sendSync(AppChannel.LANG) as string | undefined;
const isTeam = ipcRenderer.sendSync(AppChannel.IS_TEAM) as boolean | undefined;
const rokkelUrl = ipcRenderer.sendSync(AppChannel.ROKKEL_URL) as string | undefined;

webFrame.setVisualZoomLevelLimits(1, 1);

const { flagsInfo, ...values } = environment;
const bridge: Omit<WindowBridge, "ipcBridge"> = {
  bridgeGlobalParams: buildGlobalParams({ ...values, ...flagsInfo, lang, isTeam, rokkelUrl }),
  platform: process.platform,
  ...(lang !== undefined && { lang }),
  deviceId: environment.deviceId,
  ...(environment.debugMode && {
    debugPackage:
      (namespace: string) =>
      (...args: unknown[]) =>
        ipcRenderer.send(LogChannel.DEBUG, toAppLogRecord({ namespace, args })),
  }),
  flags: flagsInfo.oldFlags,
};

// Each key becomes a global of its own; without a language, lang is not defined at all.
for (const [name, value] of Object.entries(bridge)) contextBridge.exposeInMainWorld(name, value);
exposeIpcBridge();
if (environment.isStorageMoveDue) takeOverStorage();
