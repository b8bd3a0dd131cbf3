import { existsSync, readFileSync, rmSync } from "node:fs";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { chromium } from "playwright";
import { startClient } from "../launch.mjs";

const patience = 30_000;

export async function until(what, find) {
  for (const end = Date.now() + patience; ; await sleep(50)) {
    const found = await find();
    if (found) return found;
    if (Date.now() > end) throw new Error(`Waited in vain for ${what}`);
  }
}

/** One running client of one person, driven through the DevTools port that each of its browsers writes down. */
export class Client {
  #options;
  #process;
  /** Everything that the client keeps on disk. */
  userData;
  page;

  constructor(userData, options) {
    this.userData = userData;
    this.#options = options;
  }

  start() {
    for (const profile of ["Browser", "Partitions/oauth"]) {
      rmSync(join(this.userData, profile, "DevToolsActivePort"), { force: true });
    }
    const { display, switches, env = {} } = this.#options;
    const args = [`--user-data-dir=${this.userData}`, "--remote-debugging-port=0", ...switches];
    this.#process = startClient(args, { env: { DISPLAY: display, ...env }, stdio: "ignore" });
  }

  async agree() {
    const dialog = await this.#pageAt("Browser", /files\/\.host\//);
    await dialog.getByRole("button", { name: "Agree" }).click();
  }

  async signIn(name) {
    const page = await this.signInPage();
    await page.getByRole("button", { name }).click();
  }

  signInPage() {
    return this.#pageAt("Partitions/oauth", /^https:\/\/account\.messenger\.test/);
  }

  async mainWindow() {
    this.page = await this.#pageAt("Browser", /files\/www\/index\.html/);
    this.page.setDefaultTimeout(patience);
    return this.page;
  }

  async stop() {
    const ended = new Promise(resolve => this.#process.once("exit", resolve));
    this.#process.kill("SIGTERM");
    await ended;
  }

  async #connect(profile) {
    const portFile = join(this.userData, profile, "DevToolsActivePort");
    return until(`a window of ${profile}`, async () => {
      if (!existsSync(portFile)) return undefined;
      const [port] = readFileSync(portFile, "utf8").split("\n");
      return chromium.connectOverCDP(`http://127.0.0.1:${port}`).catch(() => undefined);
    });
  }

  /** A browser may end and begin anew, so every page is looked for in a fresh connection. */
  async #pageAt(profile, address) {
    return until(`a page at ${address}`, async () => {
      const browser = await this.#connect(profile);
      const pages = browser.contexts().flatMap(context => context.pages());
      const page = pages.find(candidate => address.test(candidate.url()));
      if (!page) await browser.close();
      return page;
    });
  }
}
