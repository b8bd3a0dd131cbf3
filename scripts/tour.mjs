// Walks the main road as two people would, and leaves a picture of each screen in artifacts/tour.
import { mkdirSync, mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build, openVirtualDisplay, root, serviceSwitches, startService } from "./launch.mjs";
import { openClient } from "./tour/client.mjs";
import { steps } from "./tour/steps.mjs";

const pictures = join(root, "artifacts/tour");
rmSync(pictures, { recursive: true, force: true });
mkdirSync(pictures, { recursive: true });
build();

const folder = mkdtempSync(join(tmpdir(), "messenger-tour-"));
const screen = await openVirtualDisplay();
const service = await startService(["--memory"]);
const clients = new Map();

/** The client of a person, started and signed in when it is first asked for. */
async function clientOf(name) {
  if (!clients.has(name)) {
    const userData = join(folder, name.toLowerCase());
    clients.set(
      name,
      await openClient({ name, userData, display: screen.display, switches: serviceSwitches(service) }),
    );
  }
  return clients.get(name);
}

let taken = 0;
const picture = async (page, name) => {
  taken += 1;
  const path = join(pictures, `${String(taken).padStart(2, "0")}-${name}.png`);
  await page.screenshot({ path });
};

let failed = false;
for (const [name, walk] of Object.entries(steps)) {
  const start = performance.now();
  try {
    await walk({ clientOf, picture, service });
    console.log(`ok    ${String(Math.round(performance.now() - start)).padStart(6)} ms  ${name}`);
  } catch (error) {
    failed = true;
    console.log(`FAILED${String(Math.round(performance.now() - start)).padStart(6)} ms  ${name}\n${error.message}`);
    for (const client of clients.values()) await picture(client.page, "failed").catch(() => {});
    break;
  }
}

for (const client of clients.values()) await client.close();
service.close();
screen.close();
rmSync(folder, { recursive: true, force: true, maxRetries: 10, retryDelay: 100 });
process.exit(failed ? 1 : 0);
