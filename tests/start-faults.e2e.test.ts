/*
 * Starts the client under bad conditions: faults that must end it with code 1 and a single line of
 * output, damaged files it must replace, and an account service that is not up yet. All tests
 * share one set of surroundings, and what a test prepares on disk has to be there before its
 * client starts.
 */
import { once } from "node:events";
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { serviceSwitches, startClient, startService } from "../scripts/launch.mjs";
import { openSurroundings, type Surroundings } from "./running-client.ts";

let world: Surroundings;
beforeAll(async () => {
  world = await openSurroundings();
});
afterAll(() => world.close());

test.each<[string, { folder?: string; env?: Record<string, string> }, RegExp]>([
  ["a folder that cannot be written", { folder: "file/below" }, /cannot write to its folder.*file\/below/],
  ["no display", { env: { DISPLAY: ":9999" } }, /No display answers/],
  ["no Chromium", { env: { PATH: "/nowhere" } }, /Chromium is missing/],
])("%s ends the start with one sentence", async (_name, { folder = "plain", env = {} }, sentence) => {
  // A plain file in the place of a parent directory makes "file/below" impossible to create,
  // whatever rights the user running the tests has.
  writeFileSync(join(world.folder, "file"), "");
  const client = world.newClient(folder, env);
  client.start();
  expect(await client.ended).toBe(1);
  expect(client.output.trim()).toMatch(sentence);
  expect(client.output.trim().split("\n")).toHaveLength(1);
});

test("damaged files are put aside and the client starts", async () => {
  const folder = join(world.folder, "damaged");
  mkdirSync(folder);
  // The JSON breaks off in the middle of an object, so it cannot be parsed.
  writeFileSync(join(folder, "settings.json"), '{ "size": { "width": 9');
  writeFileSync(join(folder, ".deviceId"), "rubbish");
  const client = world.newClient("damaged");
  client.start();
  await client.signInPage();
  expect(readdirSync(folder).filter(name => name.startsWith("settings.json.corrupt."))).toHaveLength(1);
  // Accepts 17 to 20 digits without a leading zero, so "rubbish" must have been replaced by a new
  // value.
  expect(readFileSync(join(folder, ".deviceId"), "utf8")).toMatch(/^[1-9]\d{16,19}$/);
  await client.stop();
});

test("waits for the account service, and takes no token that it did not ask for", async () => {
  // Both starts of the service use this folder, so the switches made from the first one still fit
  // the certificate of the second.
  const keepsCertificate = `--user-data-dir=${join(world.folder, "service")}`;
  const known = await startService([keepsCertificate]);
  // The first service runs only to settle its port and certificate; once it is closed, the client
  // starts with nothing answering there.
  known.close();
  const client = world.newClient("waiting", {}, serviceSwitches(known));
  client.start();
  const loader = await client.pageAt(/files\/www\/loader\.html/);
  await loader.getByRole("progressbar").waitFor();

  const link = "zwchat://open-url#access_token=foreign&state=guessed";
  // Uses the data folder of the waiting client, so this second process is expected to end by
  // itself, with code 0 and no signal.
  const intruder = startClient([`--user-data-dir=${join(world.folder, "waiting")}`, link], { stdio: "ignore" });
  expect(await once(intruder, "exit")).toEqual([0, null]);

  const service = await startService([keepsCertificate, `--port=${known.port}`]);
  // The sign-in still has to be gone through here, which shows that the token in the link did not
  // count as one.
  await client.signIn(/Anna Lindqvist/);
  await client.mainWindow();
  await client.stop();
  service.close();
});
