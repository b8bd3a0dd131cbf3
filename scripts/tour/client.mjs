import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { chromium } from "playwright";
import { startClient } from "../launch.mjs";

const patience = 20_000;

async function until(what, find) {
  for (const end = Date.now() + patience; ; await sleep(50)) {
    const found = await find();
    if (found) return found;
    if (Date.now() > end) throw new Error(`Waited in vain for ${what}`);
  }
}

/** The browser of each session writes its port into its own folder. */
function connect(profile) {
  const portFile = join(profile, "DevToolsActivePort");
  return until(`the window of ${profile}`, async () => {
    if (!existsSync(portFile)) return undefined;
    const [port] = readFileSync(portFile, "utf8").split("\n");
    return chromium.connectOverCDP(`http://127.0.0.1:${port}`).catch(() => undefined);
  });
}

const pageAt = (browser, address) =>
  until(`a page at ${address}`, () =>
    browser
      .contexts()
      .flatMap(context => context.pages())
      .find(page => address.test(page.url())),
  );

export async function openClient({ name, userData, display, switches }) {
  const process = startClient([`--user-data-dir=${userData}`, "--remote-debugging-port=0", ...switches], {
    env: { DISPLAY: display, MESSENGER_SKIP_LICENSE_AGREEMENT: "1" },
    stdio: "ignore",
  });
  const account = await connect(join(userData, "Partitions/oauth"));
  const signIn = await pageAt(account, /^https:\/\/account\.messenger\.test/);
  await signIn.getByRole("button", { name: new RegExp(name) }).click();
  const main = await connect(join(userData, "Browser"));
  const page = await pageAt(main, /files\/www\/index\.html/);
  page.setDefaultTimeout(patience);
  return {
    page,
    process,
    async close() {
      const ended = new Promise(resolve => process.once("exit", resolve));
      process.kill("SIGTERM");
      await ended;
    },
  };
}
