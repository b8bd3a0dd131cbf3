import { join } from "node:path";
import { chromium } from "playwright";
import { createServer } from "vite";

/** Frames come as fast as they can be made, so that what is timed is work and not the screen's clock. */
const args = [
  "--disable-frame-rate-limit",
  "--disable-gpu-vsync",
  "--enable-precise-memory-info",
  "--js-flags=--expose-gc",
];

/** Serves the sources to a real page, which times them there. */
export async function openBenchPage(root) {
  const server = await createServer({
    configFile: join(root, "vite.config.ts"),
    cacheDir: join(root, ".cache/bench"),
    mode: "production",
    logLevel: "error",
    server: { port: 0, hmr: false, watch: null, fs: { strict: false } },
    // A new bench brings libraries that an older run did not prepare.
    optimizeDeps: { entries: ["**/*.bench.tsx"], force: true },
  });
  await server.listen();
  const browser = await chromium.launch({ executablePath: "/usr/bin/chromium", args });
  const [address] = server.resolvedUrls.local;
  return {
    async measure(file) {
      const page = await browser.newPage({ viewport: { width: 1000, height: 700 } });
      await page.route(`${address}bench`, route =>
        route.fulfill({ contentType: "text/html", body: "<!doctype html><body></body>" }),
      );
      await page.goto(`${address}bench`);
      const result = await page.evaluate(
        async ([setup, bench, timing]) => {
          await import(setup);
          const [module, { compare }] = [await import(bench), await import(timing)];
          return compare(module);
        },
        ["tests/page.setup.ts", file, "scripts/bench/compare.ts"].map(path => `/@fs${join(root, path)}`),
      );
      await page.close();
      return result;
    },
  };
}
