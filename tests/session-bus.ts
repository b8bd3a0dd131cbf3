/*
 * Starts a D-Bus session bus and a key ring daemon on it, and returns the environment that leads
 * clients to both. The bus has to print its address before the key ring is spawned, because that
 * address is part of the key ring's own environment.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdirSync } from "node:fs";
import { createInterface } from "node:readline";

/** A session bus of the test's own with an open key ring; clients that get `env` find both. */
export async function openSessionBus(folder: string) {
  mkdirSync(folder, { recursive: true });
  const bus = spawn("dbus-daemon", ["--session", "--nofork", "--print-address"], {
    stdio: ["ignore", "pipe", "ignore"],
    env: { ...process.env, XDG_DATA_HOME: folder },
  });
  const [address] = (await once(createInterface({ input: bus.stdout }), "line")) as [string];
  const env = { DBUS_SESSION_BUS_ADDRESS: address, XDG_DATA_HOME: folder, XDG_RUNTIME_DIR: folder };
  const keyRing = spawn("gnome-keyring-daemon", ["--foreground", "--unlock", "--components=secrets"], {
    stdio: ["pipe", "ignore", "ignore"],
    env: { ...process.env, ...env },
  });
  // With --unlock the daemon reads the password from standard input up to its end, so the pipe
  // must be closed and not only written to.
  keyRing.stdin.end("\n");
  const close = () => {
    keyRing.kill();
    bus.kill();
  };
  // Covers a run that ends before the caller gets to close(); killing a child that is already gone
  // does no harm.
  process.once("exit", close);
  return { env, close };
}
