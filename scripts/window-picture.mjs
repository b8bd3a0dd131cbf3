// Keeps a picture of the client's latest window, for machines on which nobody can see it.
import { existsSync, mkdirSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";

const profiles = ["Browser", "Partitions/oauth"];
const interval = 1000;

async function listWindows(folder) {
  const found = [];
  for (const profile of profiles) {
    const file = join(folder, profile, "DevToolsActivePort");
    if (!existsSync(file)) continue;
    const port = readFileSync(file, "utf8").split("\n")[0];
    // The port file can outlast its browser. A refused connection then counts as a browser without
    // windows, and the next round asks again.
    const answer = await fetch(`http://127.0.0.1:${port}/json/list`).catch(() => undefined);
    const targets = answer ? await answer.json() : [];
    for (const { id, type, url } of targets) {
      if (type === "page" && !url.includes("/.host/window-")) found.push({ id, url, port });
    }
  }
  return found;
}

async function takePicture({ url, port }, path) {
  // Loaded on first use, because start.mjs imports this module before it has installed the
  // packages; an import at the top would fail on a fresh machine.
  const { chromium } = await import("playwright");
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
  const page = browser
    .contexts()
    .flatMap(context => context.pages())
    .find(candidate => candidate.url() === url);
  await page?.waitForLoadState("load");
  await page?.screenshot({ path });
  await browser.close();
}

/** Takes a new picture whenever another window has come; tells of the first one. */
export async function keepPicture(folder, path, onFirst) {
  mkdirSync(dirname(path), { recursive: true });
  let last;
  for (;;) {
    // Windows of the sign-in profile are listed after those of Browser, so they win when both have
    // one.
    const newest = (await listWindows(folder)).at(-1);
    // Id and address together: a window that moves to another address is pictured again.
    const name = newest && `${newest.id} ${newest.url}`;
    if (name && name !== last) {
      const isTaken = await takePicture(newest, path).then(
        () => true,
        () => false,
      );
      if (isTaken && !last) onFirst();
      // A failed attempt leaves last as it was, so the same window is tried again after the
      // interval.
      if (isTaken) last = name;
    }
    await sleep(interval);
  }
}
