// Times every *.bench.ts beside its code against the yardstick that it brings, and prints one table.
// A file exports `name`, `ours` and `yardstick`; the two functions do the same work, and may be asynchronous.
import { readdirSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { runnerImport } from "vite";

const root = fileURLToPath(new URL("..", import.meta.url));
const wanted = process.argv.slice(2).filter(argument => !argument.startsWith("--"));
const isForMachines = process.argv.includes("--json");
const rounds = 9;
const roundTime = 60;

async function timeOnce(run) {
  const start = performance.now();
  let calls = 0;
  let elapsed = 0;
  while (elapsed < roundTime) {
    await run();
    calls += 1;
    elapsed = performance.now() - start;
  }
  return elapsed / calls;
}

const median = values => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/** Both take turns, so that a busy moment of the machine hits them alike. */
async function compare({ ours, yardstick }) {
  const times = { ours: [], yardstick: [] };
  for (let round = 0; round <= rounds; round++) {
    const [first, second] = [await timeOnce(ours), await timeOnce(yardstick)];
    if (round === 0) continue;
    times.ours.push(first);
    times.yardstick.push(second);
  }
  return { ours: median(times.ours), yardstick: median(times.yardstick) };
}

const files = ["src", "tests"].flatMap(folder =>
  readdirSync(`${root}${folder}`, { recursive: true }).map(file => `${folder}/${file}`),
);

const results = [];
for (const file of files.filter(path => path.endsWith(".bench.ts"))) {
  if (wanted.length > 0 && !wanted.some(part => file.includes(part))) continue;
  const { module } = await runnerImport(`${root}${file}`, { configFile: false, root });
  const { ours, yardstick } = await compare(module);
  results.push({ name: module.name, ours, yardstick, ratio: ours / yardstick });
}
results.sort((a, b) => a.name.localeCompare(b.name));

if (isForMachines) {
  console.log(JSON.stringify(results));
} else {
  for (const { name, ours, yardstick, ratio } of results) {
    console.log(`${name}: ${ours.toFixed(3)} ms, ${yardstick.toFixed(3)} ms, ${ratio.toFixed(2)}`);
  }
}
// Some benches leave servers and sockets behind that would keep the process.
process.exit();
