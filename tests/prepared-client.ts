/*
 * Opens the surroundings and a session bus, signs one client in and hands all of it back still
 * running.
 */
import { join } from "node:path";
import { openSurroundings } from "./running-client.ts";
import { openSessionBus } from "./session-bus.ts";

/** Somebody who has signed in before, for measurements of the next start. */
export async function prepareClient(serviceArgs?: string[]) {
  const world = await openSurroundings(serviceArgs);
  const bus = await openSessionBus(join(world.folder, "desktop"));
  const client = world.newClient("anna", bus.env);
  client.start();
  await client.signIn(/Anna Lindqvist/);
  const page = await client.mainWindow();
  // The first list entry shows that the signed-in page has content, not just a window.
  await page.getByRole("navigation").getByRole("listitem").first().waitFor();
  return { world, bus, client, page };
}
