/*
 * Sets up what a client needs to run under test, with a virtual display, local services and a
 * temporary folder, and makes clients that live in it. Each client made is remembered, so that
 * both an orderly close and a sudden exit can end them. A search through /proc finds processes
 * that are still alive.
 */
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { openVirtualDisplay, serviceSwitches, startService } from "../scripts/launch.mjs";
import { Client } from "../scripts/tour/client.mjs";

const noAgreement = { MESSENGER_SKIP_LICENSE_AGREEMENT: "1" };

export interface Surroundings {
  folder: string;
  display: string;
  service: Awaited<ReturnType<typeof startService>>;
  newClient(name: string, env?: Record<string, string>, switches?: string[], entry?: string): Client;
  close(): Promise<void>;
}

/** A screen, the local services and a folder for the clients of one test file. */
export async function openSurroundings(serviceArgs = ["--memory"]): Promise<Surroundings> {
  const folder = mkdtempSync(join(tmpdir(), "messenger-test-"));
  const [screen, service] = await Promise.all([openVirtualDisplay(), startService(serviceArgs)]);
  const clients: Client[] = [];
  // Benchmarks end without closing anything.
  process.once("exit", () => {
    // Signalling a process that is gone would throw and skip the closing below, hence the look
    // into /proc.
    for (const { pid } of clients) if (pid && existsSync(`/proc/${pid}`)) process.kill(pid);
    service.close();
    screen.close();
  });
  return {
    folder,
    display: screen.display,
    service,
    newClient(name, env = {}, switches = serviceSwitches(service), entry?: string) {
      // The given environment comes last, so a test can override the agreement setting.
      const options = { display: screen.display, switches, env: { ...noAgreement, ...env }, entry };
      const client = new Client(join(folder, name), options);
      // Noted before it is started, so a client that fails halfway is still stopped.
      clients.push(client);
      return client;
    },
    async close() {
      // Clients stop first, as they still use the services, the screen and the folder.
      await Promise.all(clients.map(client => client.stop()));
      service.close();
      screen.close();
      // Retries cover files that are still busy when the deletion begins.
      rmSync(folder, { recursive: true, force: true, maxRetries: 10, retryDelay: 100 });
    },
  };
}

/** Living processes that were started for the folder, or whose command line or environment holds the text. */
export function processesWith(text: string): number[] {
  const read = (pid: string, file: string) => {
    // A process can end between the listing and the reading, or belong to someone else. It then
    // reads as empty and matches no text.
    try {
      return readFileSync(`/proc/${pid}/${file}`, "latin1");
    } catch {
      return "";
    }
  };
  // Numeric names are processes. This one is left out, and so are zombies, which have ended but
  // are not yet collected and would keep a wait for the end from finishing.
  return readdirSync("/proc")
    .filter(name => /^\d+$/.test(name) && Number(name) !== process.pid)
    .filter(pid => !/^State:\s+Z/m.test(read(pid, "status")))
    .filter(pid => read(pid, "cmdline").includes(text) || read(pid, "environ").includes(text))
    .map(Number);
}
