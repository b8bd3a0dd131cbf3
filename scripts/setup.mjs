// Installs the system packages that the client and its tests need. Plain Node: it runs before anything else is there.
import { spawnSync } from "node:child_process";

/**
 * Each entry is tested by a command on the path or by a font name, and names the packages that
 * bring it.
 */
const needs = [
  { command: "chromium", packages: ["chromium"] },
  { command: "Xvfb", packages: ["xvfb", "xauth"] },
  { command: "openssl", packages: ["openssl"] },
  { command: "xdg-open", packages: ["xdg-utils"] },
  { command: "dbus-daemon", packages: ["dbus"] },
  { command: "gnome-keyring-daemon", packages: ["gnome-keyring"] },
  { font: "Noto Sans Arabic", packages: ["fonts-noto-core"] },
  { font: "Noto Color Emoji", packages: ["fonts-noto-color-emoji"] },
  { font: "Noto Sans CJK", packages: ["fonts-noto-cjk"] },
];

/**
 * A program that cannot be started has null output, which becomes "" and reads as nothing found.
 * Without `fc-list` all the fonts therefore count as missing.
 */
const answer = (command, ...args) => spawnSync(command, args, { encoding: "utf8" }).stdout ?? "";
const fonts = answer("fc-list");
const missing = needs.filter(need => (need.font ? !fonts.includes(need.font) : !answer("which", need.command).trim()));
if (missing.length > 0) {
  const packages = missing.flatMap(need => need.packages);
  // Root needs no `sudo`; other users get it put before each step.
  const root = process.getuid?.() === 0 ? [] : ["sudo"];
  console.log(`Installing ${packages.join(", ")}`);
  // The package lists are refreshed first, since installing relies on them.
  for (const step of [
    ["apt-get", "update", "-qq"],
    ["apt-get", "install", "-y", "-qq", ...packages],
  ]) {
    const [command, ...args] = [...root, ...step];
    const { status } = spawnSync(command, args, {
      stdio: ["ignore", "ignore", "inherit"],
      env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" },
    });
    // A command that could not start has status null, which also ends here.
    if (status !== 0) {
      console.error(`Could not install them. Install by hand: ${packages.join(" ")}`);
      process.exit(1);
    }
  }
}
