import { spawnSync } from "node:child_process";
import { openKeyRing } from "./session-bus/key-ring.ts";
import { sessionBus } from "./session-bus/session-bus.ts";
import { openDisplay } from "./x11/current-display.ts";

/** What a person can do about it, in one sentence; a stack trace would help nobody. */
function giveUp(sentence: string): never {
  console.error(sentence);
  process.exit(1);
}

/** What answers at once later on must be known before the application is ready. */
async function openDesktopServices(): Promise<void> {
  await sessionBus.open();
  await openKeyRing();
}

export async function checkRequirements(): Promise<void> {
  const services = openDesktopServices();
  if (spawnSync("chromium", ["--version"], { stdio: "ignore" }).error) {
    giveUp("Chromium is missing: install your system's package `chromium`.");
  }
  try {
    await openDisplay();
  } catch {
    giveUp("No display answers: start from a desktop session, or with `npm start`, which opens a virtual one.");
  }
  await services;
}
