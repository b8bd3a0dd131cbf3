import { type ChildProcess, spawn } from "node:child_process";
import { once } from "node:events";
import { createInterface } from "node:readline";
import { fileURLToPath } from "node:url";

/** The services in a process of their own, as `npm start` runs them. */
export async function startProcess(...args: string[]): Promise<{ child: ChildProcess; port: number }> {
  const script = fileURLToPath(new URL("run-source.mjs", import.meta.url));
  const child = spawn(process.execPath, [script, "--port", "0", ...args], { stdio: ["ignore", "pipe", "inherit"] });
  const [line] = await once(createInterface(child.stdout), "line");
  return { child, port: (JSON.parse(String(line)) as { port: number }).port };
}
