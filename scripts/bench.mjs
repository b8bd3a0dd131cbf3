// Times every *.bench.ts beside its code against the yardstick that it brings, and prints one table.
// A file exports `name`, `ours` and `yardstick`; the two functions do the same work, and may be asynchronous.
import { fork } from "node:child_process";
import { once } from "node:events";
import { readdirSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { runnerImport } from "vite";
import { openBenchPage } from "./bench/bench-page.mjs";

// Libraries run as they are shipped: in development React and Redux check and log at every step.
process.env.NODE_ENV = "production";

const { module: timing } = await runnerImport(fileURLToPath(new URL("bench/compare.ts", import.meta.url)));
const { compare } = timing;
const root = fileURLToPath(new URL("..", import.meta.url));
const measureBundled = fileURLToPath(new URL("bench/measure-bundled.mjs", import.meta.url));
const wanted = process.argv.slice(2).filter(argument => !argument.startsWith("--"));
const isForMachines = process.argv.includes("--json");
const files = ["src", "tests"].flatMap(folder =>
  readdirSync(`${root}${folder}`, { recursive: true }).map(file => `${folder}/${file}`),
);

const results = [];
let page;
for (const file of files.filter(path => /\.bench\.tsx?$/.test(path))) {
  if (wanted.length > 0 && !wanted.some(part => file.includes(part))) continue;
  if (file.endsWith(".tsx")) {
    page ??= await openBenchPage(root);
    results.push(await page.measure(file));
  } else if (file.startsWith("src")) {
    const [result] = await once(fork(measureBundled, [root, file]), "message");
    results.push(result);
  } else {
    const { module } = await runnerImport(`${root}${file}`, { configFile: false, root });
    results.push(await compare(module));
  }
}
results.sort((a, b) => a.name.localeCompare(b.name));

if (isForMachines) {
  console.log(JSON.stringify(results));
} else {
  for (const { name, unit, ours, yardstick, ratio } of results) {
    console.log(`${name}: ${ours.toFixed(3)} ${unit}, ${yardstick.toFixed(3)} ${unit}, ${ratio.toFixed(2)}`);
  }
}
// Some benches leave servers and sockets behind that would keep the process.
process.exit();
