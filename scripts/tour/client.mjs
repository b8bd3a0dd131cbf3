import { existsSync, readFileSync, rmSync } from "node:fs";
import { join } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import { chromium } from "playwright";
import { startClient } from "../launch.mjs";

// Far more than it takes: a busy machine must not look like a fault.
const patience = 90_000;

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
  /** What it printed, for when it ends by itself. */
  output = "";

  constructor(userData, options) {
    this.userData = userData;
    this.#options = options;
  }

  start() {
    for (const profile of ["Browser", "Partitions/oauth"]) {
      const portFile = join(this.userData, profile, "DevToolsActivePort");
      if (existsSync(portFile)) rmSync(portFile);
    }
    const { display, switches, env = {}, entry } = this.#options;
    const args = [`--user-data-dir=${this.userData}`, "--remote-debugging-port=0", ...switches];
    this.#process = startClient(args, {
      env: { DISPLAY: display, ...env },
      stdio: ["ignore", "pipe", "pipe"],
      entry,
    });
    this.output = "";
    for (const stream of [this.#process.stdout, this.#process.stderr]) {
      stream.setEncoding("utf8").on("data", text => {
        this.output += text;
      });
    }
    this.ended = new Promise(resolve => this.#process.once("close", (code, signal) => resolve(code ?? signal)));
  }

  get pid() {
    return this.#process?.pid;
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

  /** Waits until a page at the address is there. */
  pageAt(address, profile = "Browser") {
    return this.#pageAt(profile, address);
  }

  async mainWindow() {
    this.page = await this.#pageAt("Browser", /files\/www\/index\.html/);
    this.page.setDefaultTimeout(patience);
    return this.page;
  }

  async stop() {
    this.#process?.kill("SIGTERM");
    await this.ended;
  }

  /**
   * Looks without connecting, which would hold up what it waits for. A browser may end and begin anew, so each look
   * asks again where it is.
   */
  async #pageAt(profile, address) {
    const portFile = join(this.userData, profile, "DevToolsActivePort");
    return until(`a page at ${address}`, async () => {
      if (!existsSync(portFile)) return undefined;
      const browserAddress = `http://127.0.0.1:${readFileSync(portFile, "utf8").split("\n")[0]}`;
      try {
        const targets = await (await fetch(`${browserAddress}/json/list`)).json();
        if (!targets.some(({ type, url }) => type === "page" && address.test(url))) return undefined;
        const browser = await chromium.connectOverCDP(browserAddress);
        const pages = browser.contexts().flatMap(context => context.pages());
        return pages.find(candidate => address.test(candidate.url())) ?? (await browser.close());
      } catch {
        return undefined;
      }
    });
  }
}
