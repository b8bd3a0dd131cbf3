// Starts the client and its local services for `npm start`, the tour and the benchmarks.
import { spawn, spawnSync } from "node:child_process";
import { existsSync, readdirSync, statSync } from "node:fs";
import { join } from "node:path";
import { createInterface } from "node:readline";
import { fileURLToPath } from "node:url";

export const root = fileURLToPath(new URL("..", import.meta.url));
const at = path => join(root, path);

function newestChange(folder) {
  let newest = 0;
  for (const entry of readdirSync(folder, { withFileTypes: true, recursive: true })) {
    if (entry.isFile()) newest = Math.max(newest, statSync(join(entry.parentPath, entry.name)).mtimeMs);
  }
  return newest;
}

/** Builds what has changed since the last build. */
export function build() {
  const built = at("dist/static/index.js");
  const sources = ["src", "desktop-host", "local-service"].map(at);
  if (existsSync(built) && Math.max(...sources.map(newestChange)) < statSync(built).mtimeMs) return;
  // The tests build too, under a NODE_ENV of their own, and what they leave is started afterwards.
  const env = { ...process.env, NODE_ENV: "production" };
  const { status, stdout, stderr } = spawnSync("npx", ["vite", "build", "--app"], { cwd: root, env, encoding: "utf8" });
  if (status === 0) return;
  console.error(stdout, stderr);
  process.exit(1);
}

/** A screen for machines without one. Gives the display's name and a way to end it. */
export async function openVirtualDisplay({ width = 1920, height = 1080 } = {}) {
  const server = spawn("Xvfb", ["-displayfd", "3", "-screen", "0", `${width}x${height}x24`, "-nolisten", "tcp"], {
    stdio: ["ignore", "ignore", "ignore", "pipe"],
  });
  const number = await new Promise((resolve, reject) => {
    server.once("error", reject);
    server.once("exit", () => reject(new Error("The virtual display did not start")));
    server.stdio[3].once("data", data => resolve(String(data).trim()));
  });
  return { display: `:${number}`, close: () => server.kill() };
}

export async function startService(args = []) {
  const service = spawn("node", [at("dist/local-service/index.js"), ...args], { stdio: ["ignore", "pipe", "inherit"] });
  const first = new Promise((resolve, reject) => {
    createInterface({ input: service.stdout }).once("line", resolve);
    service.once("exit", code => reject(new Error(`The local services ended with ${code}`)));
  });
  const { port, spkiHash } = JSON.parse(await first);
  return { port, spkiHash, process: service, close: () => service.kill() };
}

/** What leads the test names to the local services and trusts their certificate, and nothing else. */
export const serviceSwitches = ({ port, spkiHash }) => [
  `--host-resolver-rules=MAP *.messenger.test 127.0.0.1:${port}`,
  `--ignore-certificate-errors-spki-list=${spkiHash}`,
];

/** `entry` starts another application on the same shell. */
export function startClient(args, { env = {}, stdio = "inherit", entry } = {}) {
  const electron = at("node_modules/electron/dist/electron");
  const [command, usual] = existsSync(electron) ? [electron, root] : [process.execPath, at("dist/static/index.js")];
  return spawn(command, [entry ?? usual, ...args], { stdio, env: { ...process.env, ...env } });
}
