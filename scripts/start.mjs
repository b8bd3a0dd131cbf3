import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { join } from "node:path";
import { build, openVirtualDisplay, root, serviceSwitches, startClient, startService } from "./launch.mjs";

const args = process.argv.slice(2);
const run = (command, ...values) => {
  if (spawnSync(command, values, { cwd: root, stdio: "inherit" }).status !== 0) process.exit(1);
};
if (!existsSync(join(root, "node_modules"))) run("npm", "ci", "--no-audit", "--no-fund");
run("node", join(root, "scripts/setup.mjs"));
build();

const hasDisplay = Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY);
const screen = hasDisplay ? undefined : await openVirtualDisplay();
const folder = args.filter(value => value.startsWith("--user-data-dir="));
const service = await startService([...folder, ...args.filter(value => value === "--large")]);
const client = startClient([...serviceSwitches(service), ...args], { env: screen && { DISPLAY: screen.display } });
if (screen) console.log(`There is no display here: the window opened on the virtual display ${screen.display}.`);

const end = code => {
  service.close();
  screen?.close();
  process.exit(code ?? 0);
};
client.once("exit", end);
for (const signal of ["SIGINT", "SIGTERM"]) process.once(signal, () => client.kill(signal));
