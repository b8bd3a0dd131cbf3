import { spawnSync } from "node:child_process";
import { openDisplay } from "./x11/current-display.ts";

/** What a person can do about it, in one sentence; a stack trace would help nobody. */
function giveUp(sentence: string): never {
  console.error(sentence);
  process.exit(1);
}

export async function checkRequirements(): Promise<void> {
  if (spawnSync("chromium", ["--version"], { stdio: "ignore" }).error) {
    giveUp("Chromium is missing: install your system's package `chromium`.");
  }
  try {
    await openDisplay();
  } catch {
    giveUp("No display answers: start from a desktop session, or with `npm start`, which opens a virtual one.");
  }
}
