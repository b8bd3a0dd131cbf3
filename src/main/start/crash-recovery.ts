/*
 * Decides what follows a crash. A page that dies is reloaded, and one that dies again within ten
 * seconds leads to a relaunch, as does any uncaught exception in the main process. Once the
 * relaunch policy refuses, a message is shown and the process exits with code 1. Unhandled
 * rejections are only logged.
 */
import { release, totalmem } from "node:os";
import { app, type BrowserWindow, dialog } from "electron";
import { HardRelaunchPolicy } from "#main/environment/relaunch-policy.ts";
import { mainI18n } from "#main/i18n.ts";
import { mainLog } from "#main/log.ts";
import { cpuArch } from "#main/platform.ts";
import { BaseAppError } from "#shared/errors/base-app-error.ts";

/** A page that crashes again this soon would go on doing so. */
const quickCrash = 10_000;
/**
 * Page and main process draw on the same policy, so their relaunches count together.
 */
const relaunchPolicy = new HardRelaunchPolicy(3, 300_000);
/**
 * Kept outside the listener, so a newly made window still knows of the last crash. At 0 the first
 * crash can't be a quick one.
 */
let lastPageCrash = 0;

function logCrash(sourceMethod: string, reason: string, exitCode: number, stack?: string): void {
  const systemInfo = { platform: process.platform, release: release(), cpuArch, memory: totalmem() };
  const additional = { reason, exitCode, systemInfo };
  mainLog.error(new BaseAppError("Application has crashed", { sourceMethod, additional }, stack));
}

async function startAnew(): Promise<void> {
  if (relaunchPolicy.shouldRetry()) return relaunchPolicy.retry();
  // A dialog that fails must not hold back the exit.
  await dialog.showMessageBox({ type: "error", message: mainI18n("common.keeps_crashing") }).catch(() => {});
  app.exit(1);
}

/** One crash costs a reload, which brings back the drafts; one upon the other a new process. */
export function recoverFromCrashes(window: BrowserWindow): void {
  window.webContents.on("render-process-gone", (_event, { reason, exitCode }) => {
    if (reason === "clean-exit" || window.isDestroyed()) return;
    logCrash("render-process-gone", reason, exitCode);
    // Compared before the time is overwritten. Crashes at second 100 and second 112 each cost a
    // reload; a third at 115 comes 3 seconds after the last and starts a new process.
    const isQuick = Date.now() - lastPageCrash < quickCrash;
    lastPageCrash = Date.now();
    if (isQuick) void startAnew();
    else window.webContents.reload();
  });
}

export function recoverMainProcess(): void {
  process.on("unhandledRejection", reason => mainLog.error("Unhandled rejection", reason));
  // With a listener in place the process no longer ends by itself, so startAnew has to see to it.
  process.on("uncaughtException", ({ message, stack }) => {
    logCrash("uncaughtException", message, 0, stack);
    void startAnew();
  });
}
