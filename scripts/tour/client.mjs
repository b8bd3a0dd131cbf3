import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { chromium } from "playwright";
import { startClient } from "../launch.mjs";

const patience = 20_000;

/** The browser of each session writes its port into its own folder. */
async function connect(profile) {
  const portFile = join(profile, "DevToolsActivePort");
  for (const end = Date.now() + patience; !existsSync(portFile); await sleep(50)) {
    if (Date.now() > end) throw new Error(`No window opened in ${profile}`);
  }
  const [port] = readFileSync(portFile, "utf8").split("\n");
  return chromium.connectOverCDP(`http://127.0.0.1:${port}`);
}

async function pageAt(browser, address) {
  for (const end = Date.now() + patience; ; await sleep(50)) {
    const page = browser
      .contexts()
      .flatMap(context => context.pages())
      .find(candidate => address.test(candidate.url()));
    if (page) return page;
    if (Date.now() > end) throw new Error(`No page at ${address}`);
  }
}

export async function openClient({ name, userData, display, switches }) {
  const process = startClient([`--user-data-dir=${userData}`, "--remote-debugging-port=0", ...switches], {
    env: { DISPLAY: display, MESSENGER_SKIP_LICENSE_AGREEMENT: "1" },
    stdio: "ignore",
  });
  const account = await connect(join(userData, "Partitions/oauth"));
  const signIn = await pageAt(account, /account\.messenger\.test/);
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
