import { accessSync, constants } from "node:fs";
import { join } from "node:path";
import { session } from "./engine/session.ts";
import { giveUp } from "./give-up.ts";
import { readTheme, watchDesktop, watchSleep } from "./session-bus/desktop-events.ts";
import { openKeyRing } from "./session-bus/key-ring.ts";
import { sessionBus, systemBus } from "./session-bus/session-bus.ts";
import { openDisplay } from "./x11/current-display.ts";

function isInstalled(command: string): boolean {
  return (process.env.PATH ?? "").split(":").some(folder => {
    try {
      accessSync(join(folder, command), constants.X_OK);
      return true;
    } catch {
      return false;
    }
  });
}

/** What answers at once later on must be known before the application is ready. */
async function openDesktopServices(): Promise<void> {
  systemBus.open().then(watchSleep);
  await sessionBus.open();
  await Promise.all([openKeyRing(), readTheme()]);
  watchDesktop();
}

export async function checkRequirements(): Promise<void> {
  const services = openDesktopServices();
  if (!isInstalled("chromium")) giveUp("Chromium is missing: install your system's package `chromium`.");
  try {
    await openDisplay();
  } catch {
    giveUp("No display answers: start from a desktop session, or with `npm start`, which opens a virtual one.");
  }
  // The engine takes longest, and every way from here leads to a window.
  session.defaultSession.start();
  await services;
}
