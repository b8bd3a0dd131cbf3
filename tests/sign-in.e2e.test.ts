/*
 * Takes one client through first sign-in, restart, session renewal and sign-out, against a session
 * bus and key ring of its own. The steps build on each other: the token read after the first
 * sign-in is the text then looked for in the page, the processes and the files. The mark left in
 * localStorage at that point later tells a renewal, which keeps it, from a sign-out, which wipes
 * it.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import type { Page, Request } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import { openSurroundings, processesWith, type Surroundings } from "./running-client.ts";
import { openSessionBus } from "./session-bus.ts";

let world: Surroundings;
let bus: Awaited<ReturnType<typeof openSessionBus>>;
beforeAll(async () => {
  world = await openSurroundings();
  // The bus keeps its data inside the surroundings' folder, so the surroundings have to be open
  // first.
  bus = await openSessionBus(join(world.folder, "desktop"));
});
afterAll(async () => {
  await world.close();
  bus.close();
});

/**
 * Files are compared as raw bytes, so databases and other binary files are searched too; a
 * compressed or encrypted copy of the text would not be found.
 */
const filesWith = (folder: string, text: string) =>
  readdirSync(folder, { withFileTypes: true, recursive: true })
    .filter(entry => entry.isFile())
    .map(entry => join(entry.parentPath, entry.name))
    .filter(path => readFileSync(path).includes(text));

/** Only the engine itself sees the header that joins a request on its way out. */
async function readToken(page: Page): Promise<string> {
  const authorizationOf = async (request: Request) => (await request.allHeaders()).authorization ?? "";
  const isSigned = async (request: Request) => Boolean(await authorizationOf(request));
  // The wait is set up before the reload begins, since a signed request sent early in the reload
  // would otherwise be missed.
  const [request] = await Promise.all([page.waitForRequest(isSigned), page.reload()]);
  const authorization = await authorizationOf(request);
  return authorization.replace("OAuth ", "");
}

test("signs in once, keeps the token to itself, keeps all when a session runs out, and forgets it at sign-out", async () => {
  const anna = world.newClient("anna", bus.env);
  anna.start();
  await anna.signIn(/Anna Lindqvist/);
  const window = await anna.mainWindow();
  await window.getByText("Reading room fit-out").first().waitFor();
  const token = await readToken(window);
  expect(token).toMatch(/^[\w-]{8,}$/);
  const known = await window.evaluate(() =>
    JSON.stringify([Reflect.get(window, "globalParams"), { ...localStorage }, document.cookie]),
  );
  expect(known).not.toContain(token);
  expect(processesWith(token)).toEqual([]);
  await window.evaluate(() => localStorage.setItem("left-by", "anna"));
  await anna.stop();
  // Only the client's folder is searched, after the client has stopped; the key ring's data lies
  // beside it in "desktop".
  expect(filesWith(join(world.folder, "anna"), token)).toEqual([]);

  // No signIn follows this start: the main window has to come up from what the first run stored.
  anna.start();
  const again = await anna.mainWindow();
  await again.getByText("Reading room fit-out").first().waitFor();

  // The inner function runs in the page and cannot see variables from here, so name and data
  // travel as its argument.
  const tell = (page: Page, name: string, data?: object) =>
    page.evaluate(
      ([name, data]) =>
        (window as never as { ipcBridge: { send(...args: unknown[]): void } }).ipcBridge.send(name, data),
      [name, data] as const,
    );
  await tell(again, "login", { source: "web_messenger__renew_cookie" });
  await anna.signIn(/Anna Lindqvist/);
  const renewed = await anna.mainWindow();
  expect(await renewed.evaluate(() => localStorage.getItem("left-by"))).toBe("anna");

  await tell(renewed, "logout");
  await anna.signIn(/Tomasz/);
  const other = await anna.mainWindow();
  await other.getByRole("list").first().waitFor();
  expect(await other.evaluate(() => localStorage.getItem("left-by"))).toBeNull();
});
