import { basename, join } from "node:path";
import { pathToFileURL } from "node:url";
import { build } from "vite";

/**
 * Our code in one file, as it is shipped: module by module, as Vite runs it in development, each call from one file to
 * another costs a look-up, and what is made of many small files seems slow.
 */
export async function importBundled(root, file) {
  const outDir = join(root, ".cache/bench-bundles");
  const entryFileNames = `${basename(file, ".ts")}.mjs`;
  await build({
    root,
    configFile: false,
    logLevel: "error",
    build: {
      ssr: file,
      outDir,
      emptyOutDir: false,
      target: "node20",
      rolldownOptions: { output: { entryFileNames, codeSplitting: false } },
    },
  });
  return import(pathToFileURL(join(outDir, entryFileNames)).href);
}
