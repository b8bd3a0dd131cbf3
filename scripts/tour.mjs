// Walks the main road as two people would, and leaves a picture of each screen in artifacts/tour.
import { mkdirSync, mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build, openVirtualDisplay, root, serviceSwitches, startService } from "./launch.mjs";
import { Client } from "./tour/client.mjs";
import { steps } from "./tour/steps.mjs";

const pictures = join(root, "artifacts/tour");
rmSync(pictures, { recursive: true, force: true });
mkdirSync(pictures, { recursive: true });
build();

const folder = mkdtempSync(join(tmpdir(), "messenger-tour-"));
const screen = await openVirtualDisplay();
const service = await startService(["--memory"]);
/**
 * Filled by newClient, so that a failure can picture the clients and the end can stop them.
 */
const clients = [];
let taken = 0;

const tour = {
  service,
  newClient(name, env) {
    const client = new Client(join(folder, name), { display: screen.display, switches: serviceSwitches(service), env });
    clients.push(client);
    return client;
  },
  async picture(page, name) {
    taken += 1;
    // Two digits keep the files in walking order: the third picture, named chats, would become
    // 03-chats.png.
    await page.screenshot({ path: join(pictures, `${String(taken).padStart(2, "0")}-${name}.png`) });
  },
};

let failed = false;
for (const [name, walk] of Object.entries(steps)) {
  const start = performance.now();
  const report = result =>
    console.log(`${result} ${String(Math.round(performance.now() - start)).padStart(6)} ms  ${name}`);
  try {
    await walk(tour);
    report("ok    ");
  } catch (error) {
    failed = true;
    report("FAILED");
    console.log(error.message);
    // A client that has not reached its main window has no page yet. The call then rejects, and
    // the catch passes over it, so the other clients still get their picture.
    for (const { page } of clients) await tour.picture(page, "failed").catch(() => {});
    break;
  }
}

// The clients end first: they use the services and the display closed below, and write into the
// folder that is removed last.
await Promise.all(clients.map(client => client.stop()));
service.close();
screen.close();
rmSync(folder, { recursive: true, force: true, maxRetries: 10, retryDelay: 100 });
process.exit(failed ? 1 : 0);
