/*
 * Sets up three test projects: "node" for unit tests beside the sources, "application" for
 * end-to-end tests of the client, and "browser" for components in a real Chromium. The port,
 * switches and context options worked out first serve only the browser project, yet they are
 * computed whenever this configuration loads. The file name patterns do not overlap, so a test's
 * name and folder decide which project runs it.
 */
import { execFileSync } from "node:child_process";
import { fileURLToPath } from "node:url";
import { playwright } from "@vitest/browser-playwright";
import { defineConfig } from "vitest/config";
import { catalogues } from "./scripts/catalogue-plugin.ts";

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));
/**
 * A missing chromium makes which fail and execFileSync throw, so no project can run without it,
 * not even "node".
 */
const chromium = execFileSync("which", ["chromium"], { encoding: "utf8" }).trim();
// The port must be known before the browser starts; tests/local-service.setup.ts listens on it.
process.env.TEST_SERVICE_PORT ??= String(20000 + (process.pid % 20000));
/**
 * Requests to the test host names go to the local port, whatever port their address has. With
 * process id 43210 the port is 20000 + 3210 = 23210, unless the variable was set beforehand.
 */
const args = [
  `--host-resolver-rules=MAP *.messenger.test 127.0.0.1:${process.env.TEST_SERVICE_PORT}`,
  "--disable-features=LocalNetworkAccessChecks",
];
/**
 * The header goes out with every request of the browser context, so page tests need no sign-in
 * step of their own.
 */
const contextOptions = { ignoreHTTPSErrors: true, extraHTTPHeaders: { authorization: "OAuth test-anna" } };
const plugins = [catalogues(at("src/www/catalogues/texts"))];
const setupFiles = ["tests/page.setup.ts"];
/**
 * In "node" the alias sends imports of electron to the host's source, so these tests need no
 * build. The other two projects run their files one at a time, as the files of each share what its
 * global setup prepares.
 */
export default defineConfig({
  cacheDir: at(".cache/vitest"),
  // A second work tree links node_modules from the first.
  server: { fs: { strict: false } },
  test: {
    projects: [
      {
        plugins,
        resolve: { alias: { electron: at("desktop-host/index.ts") } },
        test: {
          name: "node",
          include: ["{src,desktop-host,local-service,scripts}/**/*.test.ts"],
          setupFiles,
          testTimeout: 20_000,
        },
      },
      {
        test: {
          name: "application",
          include: ["tests/**/*.e2e.test.ts"],
          globalSetup: "tests/build.setup.ts",
          fileParallelism: false,
          testTimeout: 180_000,
          hookTimeout: 60_000,
        },
      },
      {
        plugins,
        optimizeDeps: { entries: ["src/www/**/*.browser.{ts,tsx}"] }, // without it, or with one import that does not resolve: two Reacts
        test: {
          name: "browser",
          setupFiles,
          include: ["src/**/*.browser.{ts,tsx}"],
          fileParallelism: false,
          testTimeout: 60_000,
          // A busy machine shows late what it shows at all.
          expect: { poll: { timeout: 10_000 } },
          globalSetup: "tests/local-service.setup.ts",
          browser: {
            enabled: true,
            headless: true,
            provider: playwright({ launchOptions: { executablePath: chromium, args }, contextOptions }),
            instances: [{ browser: "chromium" }],
          },
        },
      },
    ],
  },
});
