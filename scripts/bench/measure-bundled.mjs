// Measures one bench file in a process of its own and sends the result to the parent: what ran before would have
// prepared the engine's compiler for other data, to the favour of one side.
import { fileURLToPath } from "node:url";
import { runnerImport } from "vite";
import { importBundled } from "./import-bundled.mjs";

const [root, file] = process.argv.slice(2);
const { module: timing } = await runnerImport(fileURLToPath(new URL("compare.ts", import.meta.url)));
process.send(await timing.compare(await importBundled(root, file)), () => process.exit());
