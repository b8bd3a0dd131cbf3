/*
 * Breaks a running client from three sides: the page crashes, the client's own process is killed,
 * and the engine is killed. Each test uses a folder of its own, and that path is how the remaining
 * processes are found.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { until } from "../scripts/tour/client.mjs";
import { openSurroundings, processesWith, type Surroundings } from "./running-client.ts";

let world: Surroundings;
beforeAll(async () => {
  world = await openSurroundings();
});
afterAll(() => world.close());

test("a page that crashes comes back with what was typed", async () => {
  const client = world.newClient("typing");
  client.start();
  await client.signIn(/Anna Lindqvist/);
  const page = await client.mainWindow();
  await page.getByRole("link", { name: /^Reading room fit-out/ }).click();
  const composer = page.getByRole("textbox", { name: /message/i });
  await composer.click();
  await composer.pressSequentially("half a thought");
  const engine = await page.context().newCDPSession(page);
  // The wait is set up before the crash is ordered, or the event could pass unheard.
  const crashed = page.waitForEvent("crash");
  // A crashed page may never answer, so the command is not awaited and its failure is swallowed.
  engine.send("Page.crash").catch(() => {});
  await crashed;
  // The window is asked for again after the crash, and the typed text must be in it without typing
  // it again.
  const again = await client.mainWindow();
  await again.getByText("half a thought").first().waitFor();

  // SIGKILL cannot be caught, so the client has no chance to end its engine itself.
  process.kill(client.pid as number, "SIGKILL");
  await until("the engine to end", () => processesWith(`${world.folder}/typing`).length === 0);
});

test("when one side dies, the other does not stay", async () => {
  const folder = `${world.folder}/dying`;
  const client = world.newClient("dying");
  client.start();
  await client.signInPage();
  process.kill(client.pid, "SIGKILL");
  await client.ended;
  await until("the engine to end", () => processesWith(folder).length === 0);

  // The same client starts again in the same folder, now for the opposite case.
  client.start();
  await client.signInPage();
  // The oauth partition's folder on the command line tells this engine from the client's other
  // processes.
  const [engine] = processesWith(`--user-data-dir=${folder}/Partitions/oauth`);
  process.kill(engine as number, "SIGKILL");
  // The client must notice the loss and exit by itself with code 1.
  expect(await client.ended).toBe(1);
  await until("everything to end", () => processesWith(folder).length === 0);
});
