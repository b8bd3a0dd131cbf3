/*
 * Times a start of the signed-in client and of a minimal Electron shell, both up to the first
 * contentful paint. The preparation at the top builds the app, signs in once and stops, so the
 * measured starts find an existing profile.
 */
import { writeFileSync } from "node:fs";
import { join } from "node:path";
import type { Page } from "playwright";
import { build, root } from "../scripts/launch.mjs";
import { prepareClient } from "./prepared-client.ts";

export const name = "cold start to the first paint, against the same shell with an empty page";
export const unit = "ms";
export const turns = 3;

build();
const { world, client } = await prepareClient();
await client.stop();

const emptyShell = join(root, "dist/empty-shell.mjs");
// The slice drops the 16 characters of "--user-data-dir=" and leaves the folder.
writeFileSync(
  emptyShell,
  `import { app, BrowserWindow, protocol } from "electron";
  app.setPath("userData", process.argv.find(value => value.startsWith("--user-data-dir=")).slice(16));
  app.whenReady().then(() => {
    const headers = { "content-type": "text/html" };
    protocol.handle("zwchat", () => new Response("<title>Empty</title>.", { headers }));
    new BrowserWindow().loadURL("zwchat://files/www/index.html");
  });`,
);
/**
 * The empty list replaces the default switches for the local services, which this shell does not
 * need.
 */
const empty = world.newClient("empty", {}, [], emptyShell);

async function timeStart(started: typeof client): Promise<number> {
  const start = Date.now();
  started.start();
  const page: Page = await started.mainWindow();
  // timeOrigin plus startTime is a time since the epoch, so it can be set against the Date.now
  // taken before the start.
  const painted = await page.evaluate(async () => {
    const find = () => performance.getEntriesByName("first-contentful-paint")[0];
    // The paint entry may not exist yet, so the page looks again every 20 ms.
    while (!find()) await new Promise(resolve => setTimeout(resolve, 20));
    return performance.timeOrigin + (find()?.startTime ?? 0);
  });
  await started.stop();
  return painted - start;
}

export const ours = () => timeStart(client);
export const yardstick = () => timeStart(empty);
