/*
 * Builds the application as five environments: the pages for the browser engine, and the main
 * process, bridge, host and service as one file each for Node. The outputs are laid out to find
 * each other at run time: "electron" stays an import in the bundles, and the host is written to
 * dist/node_modules/electron, where Node's lookup from dist/static arrives.
 */
import { cpSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { defineConfig, type EnvironmentOptions, type Plugin } from "vite";
import { catalogues } from "./scripts/catalogue-plugin.ts";

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const pages = ["index", "loader"].map(name => at(`src/www/${name}.html`));
/**
 * Everything imported is bundled except the two names listed as external, which are resolved when
 * the program runs.
 */
const node: EnvironmentOptions = {
  consumer: "server",
  resolve: { external: ["electron", "libsql"], noExternal: true },
};
/**
 * Main and bridge share dist/static, which also holds the pages in www, so emptying the folder for
 * one bundle would delete the output of others.
 */
const bundle = (input: string, outDir: string, entryFileNames: string, format: "es" | "cjs"): EnvironmentOptions => ({
  ...node,
  build: {
    outDir,
    emptyOutDir: false,
    rolldownOptions: { input, output: { entryFileNames, format, codeSplitting: false } },
  },
});
/** Icons of the application and the tray, which the main process reads as files. */
const assets: Plugin = {
  name: "assets",
  // Plugins run for every environment; this limits the copy to the build of main.
  applyToEnvironment: environment => environment.name === "main",
  writeBundle: () => cpSync(at("src/assets"), at("dist/static/assets"), { recursive: true }),
};

export default defineConfig({
  root: at("src/www"),
  cacheDir: at(".cache/vite"),
  base: "./",
  html: { cspNonce: "NONCE" },
  plugins: [assets, catalogues(at("src/www/catalogues/texts"))],
  worker: { format: "es" },
  builder: {},
  environments: {
    client: {
      build: {
        // The one engine that the pages run in; for older ones ":dir()" would be rewritten into what never matches.
        target: "chrome130",
        outDir: at("dist/static/www"),
        emptyOutDir: true,
        rolldownOptions: { input: pages },
      },
    },
    main: bundle(at("src/main/index.ts"), at("dist/static"), "index.js", "es"),
    bridge: bundle(at("src/bridge/bridge.ts"), at("dist/static"), "bridge.cjs", "cjs"),
    host: bundle(at("desktop-host/index.ts"), at("dist/node_modules/electron"), "index.js", "cjs"),
    service: bundle(at("local-service/server.ts"), at("dist/local-service"), "index.js", "es"),
  },
});
