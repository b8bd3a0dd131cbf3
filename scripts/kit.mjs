// Serves the page with every component. `npm run kit -- --picture` saves pictures of it instead.
import { execFileSync } from "node:child_process";
import { mkdirSync } from "node:fs";
import { createServer } from "vite";

const isPicture = process.argv.includes("--picture");
const server = await createServer({ server: { port: 5180, fs: { strict: false } } });
await server.listen();
/**
 * The address is known only once the server listens, so this must follow `listen`.
 */
const url = new URL("/uikit/component-page/index.html", server.resolvedUrls?.local[0]).href;

if (!isPicture) {
  console.log(url);
} else {
  // Loaded here so that plain serving works without Playwright.
  const { chromium } = await import("playwright");
  const browser = await chromium.launch({
    executablePath: execFileSync("which", ["chromium"], { encoding: "utf8" }).trim(),
  });
  const page = await browser.newPage({ viewport: { width: 1600, height: 900 } });
  page.on("pageerror", error => console.error(error));
  // Waits until the network is quiet, so that late modules and images are in the picture.
  await page.goto(url, { waitUntil: "networkidle" });
  mkdirSync("artifacts", { recursive: true });
  await page.screenshot({ path: "artifacts/components.png", fullPage: true });
  console.log("artifacts/components.png");
  // An open browser or server would keep the process alive; in serving mode that is just what
  // keeps the page up.
  await browser.close();
  await server.close();
}
