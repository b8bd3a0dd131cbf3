import { Socket } from "node:net";
import { readOptions } from "./options.ts";
import { findRunning } from "./running.ts";
import { startService } from "./service.ts";

const options = readOptions(process.argv.slice(2), process.env);
const running = options.folder ? await findRunning(options.folder) : undefined;
const service = running ? undefined : await startService(options);
export const server = service?.server;

const end = () => {
  service?.close();
  process.exit(0);
};
for (const signal of ["SIGINT", "SIGTERM"] as const) process.once(signal, end);

// The first line is for the program that started this one. It waits with this process, also when another one serves.
const { port, spkiHash } = running ?? service ?? {};
console.log(JSON.stringify({ port, spkiHash }));
const isRead = process.stdout instanceof Socket && !process.stdout.isTTY;
const parent = process.ppid;
setInterval(() => {
  // A program that was killed ends nothing by itself.
  if (isRead && process.ppid !== parent) end();
}, 1000);
