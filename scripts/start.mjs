// Opens the client with its local services. Whatever a fresh machine lacks is installed first.
import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";
import { build, openVirtualDisplay, root, serviceSwitches, startClient, startService } from "./launch.mjs";
import { keepPicture } from "./window-picture.mjs";

const args = process.argv.slice(2);
const run = (command, ...values) => {
  if (spawnSync(command, values, { cwd: root, stdio: "inherit" }).status !== 0) process.exit(1);
};
if (!existsSync(join(root, "node_modules"))) run("npm", "ci", "--no-audit", "--no-fund");
run("node", join(root, "scripts/setup.mjs"));
build();

const folderSwitch = args.find(value => value.startsWith("--user-data-dir="));
// Clients in folders of their own meet in the same services: that is how one person writes to another here.
const serviceArgs = args.filter(value => value === "--large");
const [screen, service] = await Promise.all([
  process.env.DISPLAY ? undefined : openVirtualDisplay(),
  startService(serviceArgs),
]);
const client = startClient(
  [...serviceSwitches(service), ...(screen ? ["--remote-debugging-port=0"] : []), ...args],
  screen && { env: { DISPLAY: screen.display } },
);
client.once("exit", code => {
  service.close();
  screen?.close();
  process.exit(code ?? 0);
});
for (const signal of ["SIGINT", "SIGTERM"]) process.on(signal, () => client.kill(signal));

if (screen) {
  const settings = process.env.XDG_CONFIG_HOME ?? join(homedir(), ".config");
  const folder = folderSwitch?.slice("--user-data-dir=".length) ?? join(settings, "messenger-desktop");
  const picture = join(root, "artifacts/window.png");
  await keepPicture(folder, picture, () =>
    console.log(
      `There is no display here, so the window opened on the virtual display ${screen.display}. See it in ${picture}`,
    ),
  );
}
